using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Headless;

/// <summary>
/// A player who never tires. It flies one maze after the other and in between does all that people do, in any order: rests, leaves,
/// gets hit, begins again, turns the screen, speaks another language, and presses whatever can be pressed. What it finds amiss
/// goes into the game's log.
/// </summary>
public sealed partial class Robot
{
    const double Frame = .05;

    /// <summary>So many things tried in vain mean that the game is stuck. They outlast the minute that a race waits for its line.</summary>
    const int Patience = 200;

    /// <summary>A cover that is still there after so many steps won't go any more.</summary>
    const int LongestCover = 40;

    /// <summary>Windows whose openings are counted.</summary>
    static readonly Dictionary<string, string> Sights = new()
    {
        ["SimulatedAd"] = "videos",
        ["SimulatedInterstitial"] = "interstitials",
        ["SettingsPopup"] = "visits to the settings",
    };

    readonly HeadlessGame game;
    readonly Random dice;
    readonly Queue<string> diary = new();
    readonly SortedDictionary<string, int> tally = [];
    readonly Auditor auditor;
    Gameplay? counted;
    int idle, covered;

    public Robot(HeadlessGame game, int seed)
    {
        (this.game, dice, auditor) = (game, new(seed), new(game));
        game.HavePhoto(300, 200);
        game.Do(() => StackManager.Instance.OnScreenStatusChangedEvent.Tell(StackManager.Instance, status =>
        {
            if (!status.isSpawned) return;
            idle = 0;
            Note("opens");
            if (Sights.TryGetValue(status.screenName, out string? sight)) Count(sight);
        }));
        game.World.Device.Browser = address => page = address.Contains("redirect_uri=") ? address : page;
    }

    /// <summary>Mazes of any kind that came to an end.</summary>
    public int Rounds { get; private set; }

    /// <summary>How often it did what.</summary>
    public string Tally => string.Join(", ", tally.Concat(auditor.Payments).Select(done => $"{done.Value} {done.Key}"));

    /// <summary>What it did last, for whoever wants to know how it came to this.</summary>
    public string Diary => string.Join('\n', diary);

    public void Play(int rounds)
    {
        for (int goal = Rounds + rounds; Rounds < goal; Pass(.4))
        {
            if (Server != null) UseServer(Server);
            covered = game.Ask(() => game.World.Lasting.FindShown<LoadingCover>() != null) ? covered + 1 : 0;
            if (covered > LongestCover) throw new InvalidOperationException($"The loading cover stays over {game.Front}:\n{Diary}");
            if (dice.Next(25) == 0) Interrupt();
            else if (Act()) idle = 0;
            else if (++idle > Patience) throw new InvalidOperationException($"Nothing answers in {game.Front} any more:\n{Diary}");
        }
    }

    bool Act() => Pursue()
        || (game.Ask(() => Gameplay.Instance) is { IsPlaying: true } play && game.Front == "Gameplay" && dice.Next(25) > 0
            ? Fly(play)
            : Press());

    /// <summary>All time passes here, so this is where the window can be minimised at any moment, and often when a race is at stake.</summary>
    void Pass(double seconds)
    {
        Live(seconds, Frame);
        if (dice.Next(game.Ask(IsRaceAtStake) ? 20 : 300) == 0) Minimise();
        if (dice.Next(10) == 0) game.Paint();
        if (seconds > Frame && dice.Next(60) == 0) game.Log.AddRange(game.StalePictures().Select(name => $"{name} shows an old picture."));
    }

    void Live(double seconds, double frame)
    {
        for (int frames = (int)Math.Round(seconds / frame); frames > 0; frames--)
        {
            game.Pass(frame, frame);
            Rival?.Pass(frame);
            var play = game.Ask(() => Gameplay.Instance);
            bool over = play is { CurruntLevelStatus: not LevelStatus.NotDefined };
            if (over && counted == null)
            {
                Rounds++;
                Count(game.Ask(KindOfRound));
                Wish();
            }
            if (!over && counted != null) auditor.NextRound();
            counted = over ? play : null;
        }
    }

    /// <summary>A race is about to begin, or one of the two is a swipe from home.</summary>
    static bool IsRaceAtStake() => Race.IsOn && Gameplay.Instance is { IsPlaying: true } play && GamePlayContoller.Instance is { } match
        && (!play.MultiplayerGameRedy
            || Array.Exists([play.Player.Token, match.Rival.Token], token => Solver.Search(play.Board.Board, token.Cell).Count == 1));

    static string KindOfRound() => UserProfile.Instance switch
    {
        _ when Race.IsOn => Constants.Instance.isAIPlayer ? "races with the computer" : "races with a person",
        { gameMode: GameModes.DailyChallangeMode } => "daily mazes",
        { gameMode: GameModes.WeeklyChallengeMode } => "weekly mazes",
        { gameType: GameType.OwnPuzzleMode } => "photo mazes",
        _ => "levels",
    };

    void Count(string what) => tally[what] = tally.GetValueOrDefault(what) + 1;

    bool Note(string what, bool did = true)
    {
        if (!did) return false;
        diary.Enqueue($"  {game.World.RealTime.Now:0.0} s, {game.Front}: {what}");
        if (diary.Count > 60) diary.Dequeue();
        return true;
    }

    // ---------- on the board ----------

    /// <summary>Mostly along the way home, sometimes anywhere, and now and then into a burr.</summary>
    bool Fly(Gameplay play)
    {
        if (!game.Ask(Racing.IsOff)) return false;
        if (dice.Next(25) == 0 && !game.Ask(() => Race.IsOn))
        {
            game.Do(() => play.Hits.IndicatorCollided(dice.Next(2) == 0 ? LevelFailedType.Enemy : LevelFailedType.Trap));
            return Note("hit");
        }
        var board = play.Board.Board;
        Direction[] ways = [.. from way in Enum.GetValues<Direction>() where board.Leads(play.Player.Token.Cell, way) select way];
        var home = Solver.Search(board, play.Player.Token.Cell);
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
        return Press(controls => dice.Next(5) switch
        {
            0 or 1 => Array.Find(controls, IsYellow),
            2 or 3 => Array.Find(controls, control => control.Closes),
            _ => null,
        } ?? controls[dice.Next(controls.Length)]);
    }

    static bool IsYellow(Control control) => control is Button { IsPrimary: true };

    /// <summary>Taps one of the front window's controls, and sometimes twice.</summary>
    bool Press(Func<Control[], Control?> choose)
    {
        string window = game.Front;
        var chosen = game.Ask(() => Controls() is [_, ..] controls ? choose(controls) : null);
        if (chosen == null || !game.Ask(chosen.Tap)) return false;
        Note($"pressed {window}/{chosen.Object.Name}");
        if (chosen.Object.Name == "signOut") Count("sign-outs");
        if (dice.Next(10) > 0) return true;

        Pass(Frame * dice.Next(4));
        Note("and again", game.Ask(() => Controls().Contains(chosen) && chosen.Tap()));
        return true;
    }

    /// <summary>All but the one that ends the game.</summary>
    static Control[] Controls() =>
    [
        .. StackManager.Instance.PeekScreen()!.Below.Where(o => o.IsShown).Select(o => o.Get<Control>()).OfType<Control>()
            .Where(control => control is { Tapped: not null, Enabled: true, Object.Name: not "yes" }),
    ];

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
                game.Do(() => LocaleManager.Instance.ChangeLocale(dice.GetItems([.. LocaleManager.Instance.locales], 1)[0]));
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

    /// <summary>Answers come and races go on meanwhile.</summary>
    void Minimise()
    {
        int seconds = dice.GetItems([1, 1, 5, 15, 90], 1)[0];
        Note($"minimise for {seconds} s");
        Count("times minimised");
        game.Minimise(true);
        Live(seconds, .25);
        game.Minimise(false);
    }
}
