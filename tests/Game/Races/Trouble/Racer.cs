using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Tests.Game.Races.Trouble;

/// <summary>Who gives a race up, or never gets back to it, has none.</summary>
enum Outcome { None, Won, Lost, Tied }

/// <summary>Somebody who means to win, but is called away now and then, and whose line is a bad one.</summary>
sealed class Racer : IDisposable
{
    enum Line { Fine, Cut, Silent }

    readonly MemoryRooms rooms;
    readonly Random dice;
    readonly double haste, trouble, relief;
    Line line;
    bool isAway;
    double decidedAt;

    /// <param name="time">Seconds until nobody has won.</param>
    /// <param name="pace">How likely the fastest player makes a move within a quarter of a second.</param>
    public Racer(string name, MemoryRooms rooms, Random dice, int time, double pace)
    {
        (Name, this.rooms, this.dice) = (name, rooms, dice);
        (haste, trouble, relief) = (Math.Pow(dice.NextDouble(), 2) * pace, dice.NextDouble() * .03, Math.Pow(dice.NextDouble(), 3) * .3);
        Game = new(outside: rooms.Outside, seed: dice.Next());
        Game.MayRace(begun: 3);
        Game.Do(() => RemoteConfig.Instance.remoteConfigData.multiplayer_GamePlayTime = time);
    }

    public string Name { get; }
    public TestGame Game { get; }
    public Outcome Outcome { get; private set; }

    /// <summary>The line was dead when the result came, and nobody knew it yet.</summary>
    public bool WasSilent { get; private set; }

    /// <summary>The rival had no line when the result came.</summary>
    public bool WasAlone { get; private set; }

    public bool IsThrough => Game.Front is not ("opponentFindScreen" or "Gameplay" or "PausePopup" or "Loadingbar");

    public bool FinishesWith(Racer rival) => Outcome == Outcome.Won && rival.Outcome == Outcome.Won && Math.Abs(decidedAt - rival.decidedAt) < .2;

    /// <returns>What is new on the screen, if anything is.</returns>
    public string? Look(double now, Racer rival)
    {
        if (Outcome != Outcome.None) return null;
        var record = Game.Ask(() => UserProfile.Instance._UserProfileData);
        Outcome = record._TotalMultiplayerWon > 0 ? Outcome.Won : record._TotalMultiplayerLost > 0 ? Outcome.Lost
            : record._TotalMultiplayerTied > 0 ? Outcome.Tied : Outcome.None;
        if (Outcome == Outcome.None) return null;
        (decidedAt, WasSilent, WasAlone) = (now, line == Line.Silent, rival.line != Line.Fine);
        return $"has {Outcome}";
    }

    /// <returns>What has happened, if anything has.</returns>
    public string? Act(bool isCalm)
    {
        if (line != Line.Fine && (isCalm || Chance(relief)))
        {
            line = Line.Fine;
            rooms.Mend(Game);
            return "has a line again";
        }
        if (isAway && (isCalm || Chance(relief)))
        {
            Game.Minimise(isAway = false);
            return "returns";
        }
        if (!isCalm && line == Line.Fine && Chance(trouble))
        {
            line = Chance(.7) ? Line.Cut : Line.Silent;
            if (line == Line.Cut) rooms.Cut(Game);
            else rooms.Stall(Game);
            return $"has a line that is {line}";
        }
        if (!isCalm && !isAway && Chance(trouble))
        {
            Game.Minimise(isAway = true);
            return "minimises";
        }
        return isAway ? null : Game.Front switch
        {
            "PausePopup" => Game.Press(Chance(.3) ? "PausePopup/levels" : "PausePopup/play") ? "goes on, or leaves" : null,
            "Gameplay" when !Game.Ask(Racing.IsOff) => null,
            "Gameplay" when Chance(trouble / 5) => Game.Press("Gameplay/matchPause") ? "rests" : null,
            "Gameplay" when Chance(haste) => Fly(Game.Ask(() => Gameplay.Instance!)),
            _ => null,
        };
    }

    string? Fly(Gameplay play)
    {
        if (Solver.Search(play.Board.Board, play.Player.Token.Cell) is not [var next, ..]) return null;
        var way = Game.WayTowards(next.Steps[0].Side);
        Game.Do(() => play.Player.Swipe(way));
        return next.End == play.Board.Board.lastEndPoint ? "sets out for home" : "flies on";
    }

    bool Chance(double share) => dice.NextDouble() < share;

    public void Dispose() => Game.Dispose();
}
