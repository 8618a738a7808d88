using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Races;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Headless;

/// <summary>
/// A player who never tires. It flies one level after the other and in between does all that people do, in any order: rests, leaves,
/// gets hit, begins again, turns the screen, speaks another language, races the computer, and presses whatever can be pressed.
/// </summary>
public sealed partial class Robot(HeadlessGame game, int seed)
{
    const double Frame = .05;

    /// <summary>So many things tried in vain mean that the game is stuck.</summary>
    const int Patience = 60;

    /// <summary>In the menu it goes for these more often than for anything else.</summary>
    static readonly string[] Tiles = ["race", "race", "weekly", "weekly", "daily", "photo"];

    readonly Random dice = new(seed);
    readonly Queue<string> diary = new();
    Gameplay? counted;
    int idle;
    bool wantsRace;

    /// <summary>Levels that came to an end.</summary>
    public int Levels { get; private set; }

    /// <summary>Those of them that were races.</summary>
    public int Races { get; private set; }

    /// <summary>What it did last, for whoever wants to know how it came to this.</summary>
    public string Diary => string.Join('\n', diary);

    public void Play(int levels)
    {
        game.HavePhoto(300, 200);
        for (int goal = Levels + levels; Levels < goal; Pass(.4))
        {
            Browse();
            if (dice.Next(25) == 0) Interrupt();
            else if (game.Front is "MainMenu" or "LevelCompletedPopup" && dice.Next(25) == 0 && VisitSettings()) idle = 0;
            else if (game.Front == "Gameplay" && game.Ask(() => Gameplay.Instance) is { IsPlaying: true } play && dice.Next(12) > 0 ? Fly(play) : Press()) idle = 0;
            else if (++idle > Patience) throw new InvalidOperationException($"Nothing answers in {game.Front} any more:\n{Diary}");
        }
    }

    void Pass(double seconds)
    {
        game.Pass(seconds, Frame);
        if (dice.Next(10) == 0) game.Paint();
        if (seconds > Frame && dice.Next(60) == 0) game.Log.AddRange(game.StalePictures().Select(name => $"{name} shows an old picture."));
        var play = game.Ask(() => Gameplay.Instance);
        bool over = play is { CurruntLevelStatus: not LevelStatus.NotDefined };
        if (over && counted == null)
        {
            Levels++;
            if (game.Ask(() => Race.IsOn)) Races++;
            wantsRace = game.Ask(() => RaceGate.IsOpen && !Race.IsOn) && dice.Next(15) == 0;
        }
        counted = over ? play : null;
    }

    bool Note(string what, bool did = true)
    {
        if (!did) return false;
        diary.Enqueue($"{game.Front}: {what}");
        if (diary.Count > 40) diary.Dequeue();
        return true;
    }

    // ---------- on the board ----------

    /// <summary>Mostly along the way home, sometimes anywhere, and now and then into a burr.</summary>
    bool Fly(Gameplay play)
    {
        if (!play.Player.isTouchBoard || !game.Ask(() => InputController.Instance.canInput)) return false;
        if (dice.Next(25) == 0)
        {
            game.Do(() => play.Hits.IndicatorCollided(dice.Next(2) == 0 ? LevelFailedType.Enemy : LevelFailedType.Trap));
            return Note("hit");
        }
        var board = play.Board.Board;
        Direction[] ways = [.. from way in Enum.GetValues<Direction>() where board.Leads(play.Player.Token.Cell, way) select way];
        var home = Solver.FindWay(board, play.Player.Token.Cell);
        if (ways.Length == 0) return false;
        var side = home.Count > 0 && dice.Next(8) > 0 ? home[0].Steps[0].Side : ways[dice.Next(ways.Length)];
        game.Swipe(side);
        while (play.Player.Token is { IsMoving: true, Object.Exists: true } && game.Front == "Gameplay") Pass(Frame);
        return Note($"swipe {side}");
    }

    // ---------- in windows ----------

    /// <summary>The yellow button, the way out, or anything.</summary>
    bool Press()
    {
        if (game.Front == "SimulatedAd" && dice.Next(2) == 0) Pass(15);      // most who ask for a video watch it
        var control = game.Ask(() =>
        {
            var controls = StackManager.Instance.PeekScreen()!.Below.Where(o => o.IsShown).Select(o => o.Get<Control>()).OfType<Control>()
                .Where(c => c is { Tapped: not null, Enabled: true, Object.Name: not "yes" }).ToArray();
            string? tile = Tiles.ElementAtOrDefault(dice.Next(Tiles.Length + 3));
            var chosen = game.Front == "MainMenu" ? Array.Find(controls, c => c.Object.Name == tile) : dice.Next(5) switch
            {
                0 or 1 => Array.Find(controls, c => c is Button { IsPrimary: true }),
                2 or 3 => Array.Find(controls, c => c.Closes),
                _ => null,
            };
            wantsRace &= game.Front != "opponentFindScreen";
            if (wantsRace) chosen = Array.Find(controls, c => c.Object.Name is "levels" or "back" or "race") ?? chosen;
            chosen ??= controls.Length > 0 ? controls[dice.Next(controls.Length)] : null;
            return chosen?.Tap() == true ? chosen.Object.Name : null;
        });
        if (control == "play" && game.Front == "opponentFindScreen" && dice.Next(4) > 0) Pass(5);     // most who search wait for a rival
        return Note($"press {control}", control != null);
    }

    // ---------- round the game ----------

    /// <summary>Turns the screen, speaks another language, leaves for minutes or days, or goes back.</summary>
    void Interrupt()
    {
        switch (dice.Next(4))
        {
            case 0:
                Note("turn");
                game.Resize(game.Size.Height, game.Size.Width);
                break;
            case 1:
                Note("speak");
                game.Do(() => LocaleManager.Instance.ChangeLocale(LocaleManager.Instance.locales[dice.Next(LocaleManager.Instance.locales.Count)]));
                break;
            case 2:
                Note("leave");
                game.Do(() => game.World.Focused.Raise(false));
                if (dice.Next(2) == 0) game.Leave(TimeSpan.FromMinutes(dice.Next(dice.Next(3) == 0 ? 3600 : 5)));
                game.Do(() => game.World.Focused.Raise(true));
                break;
            default:
                Note("back");
                game.Press(Key.Back);
                break;
        }
    }
}
