using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

/// <summary>How each window is met. Most open over the menu; the others say what comes before.</summary>
static partial class Situations
{
    static readonly Dictionary<string, Action<HeadlessGame>> Special = new()
    {
        ["MainMenu"] = _ => { },
        ["Gameplay"] = game => Play(game, GameModes.ClassicMode, 12),
        ["Gameplay-flown"] = game =>
        {
            game.Do(() => UserProfile.Instance.LastUnlockLevel = 57);
            Play(game, GameModes.ClassicMode, 57);
            Fly(game, 5);
        },
        ["Gameplay-hexagon"] = game => Play(game, GameModes.ClassicMode, 33),
        ["Gameplay-triangle"] = game => Play(game, GameModes.ClassicMode, 87),
        ["Gameplay-circle"] = game => Play(game, GameModes.ClassicMode, 73),
        ["Gameplay-rings"] = game => Play(game, GameModes.ClassicMode, 51),
        ["Gameplay-ice"] = game => Play(game, GameModes.SlipperyMode, 12, theme: 2, shape: 2),
        ["Gameplay-hard"] = game => Play(game, GameModes.ClassicMode, 80, theme: 4, shape: 4),
        ["Gameplay-bonus"] = game => Play(game, GameModes.ClassicMode, 40, LevelType.Bonus, theme: 5, shape: 5),
        ["Gameplay-burrs"] = game => Timed(game, GameModes.EnemyMode, 31, 60, 47, theme: 1, shape: 1),
        ["Gameplay-gift"] = game => Timed(game, GameModes.ClassicMode, 27, 60, 20),
        ["Gameplay-combo"] = game =>
        {
            game.Do(() => UserProfile.Instance.LastUnlockLevel = 27);
            Play(game, GameModes.ClassicMode, 27);
        },
        ["Gameplay-help"] = game => Play(game, GameModes.ClassicMode, 1, lessons: true),
        ["Gameplay-help-hint"] = game => Play(game, GameModes.ClassicMode, 5, lessons: true),
        ["Gameplay-help-whirls"] = game => Learn(game, GameModes.ClassicMode, 57),
        ["Gameplay-help-pods"] = game => Learn(game, GameModes.TrapMode, 2, theme: 3),
        ["Gameplay-help-burrs"] = game => Learn(game, GameModes.EnemyMode, 2, theme: 5),
        ["Gameplay-help-bonus"] = game => Learn(game, GameModes.ClassicMode, 40, LevelType.Bonus, theme: 5),
        ["Gameplay-help-keys"] = game => Learn(game, GameModes.ClassicMode, 26),
        ["Gameplay-help-ice"] = game =>
        {
            Play(game, GameModes.SlipperyMode, 3);
            game.Do(() => Gameplay.Instance!.Help.FunctionForHelp(6, 0));
        },
        ["Gameplay-bonus-gift"] = game =>
        {
            Play(game, GameModes.ClassicMode, 40, LevelType.Bonus, theme: 5, shape: 5);
            game.Do(() => Gameplay.Instance!.Bonus.BonusChestBoxOpen());
        },
        ["HelpTipsPopup"] = game => game.Do(() =>
        {
            var menu = StackManager.Instance.PeekScreen()!.Get<Window>()!;
            StackManager.Instance.Open<HelpTipsPopup>("HelpTipsPopup")!.OnPlayHelpTip(Tip.OnCustomizeHelpTip, menu.Find("looks") ?? menu.Find("play")!);
        }),
        ["HelpComboPower"] = game =>
        {
            game.Do(() => UserProfile.Instance.LastUnlockLevel = 9);
            Play(game, GameModes.ClassicMode, 9, lessons: true);
            game.Pass(1);
        },
        ["IceStuckPopup"] = game =>
        {
            Play(game, GameModes.SlipperyMode, 14, theme: 2, shape: 2);
            game.Do(() => StackManager.Instance.SpawnUIScreen("IceStuckPopup"));
        },
        ["PausePopup"] = game =>
        {
            Play(game, GameModes.ClassicMode, 27);
            game.Press("Gameplay/pause");
        },
        ["CommonPopup"] = game => game.Do(() => StackManager.Instance.ShowMessage("txtSyncingProgress", "txtTakeFewSeconds", true)),
        ["ResolutionAlert"] = game => game.Do(() => StackManager.Instance.LoadResolutionPauseScreen()),
        ["AchievementNotification-not-saved"] = game => game.Do(SavingWatch.Tell),
        ["AchievementNotification"] = game =>
        {
            Play(game, GameModes.ClassicMode, 12);
            game.Do(() => AchievementNotification.Show(((Words)"txtAward1").Heading, new Words("txtAwardDone", new Words("txtAward1", 25).Note)));
        },
    };

    /// <summary>So many swipes of the way home.</summary>
    public static void Fly(HeadlessGame game, int swipes)
    {
        var play = game.Ask(() => Gameplay.Instance!);
        foreach (var walk in Solver.FindWay(play.Board.Board, play.Player.Token.Cell).Take(swipes))
        {
            game.Swipe(walk.Steps[0].Side);
            game.Await(() => !play.Player.Token.IsMoving);
            game.Pass(.2);
        }
    }

    /// <summary>A level with a clock, some seconds later.</summary>
    static void Timed(HeadlessGame game, GameModes mode, int level, int seconds, int later, int theme = 0, int shape = 0)
    {
        Play(game, mode, level, theme: theme, shape: shape);
        game.Do(() => Gameplay.Instance!.Clock.Begin(seconds));
        game.Pass(2 + later);
    }

    /// <summary>A level that shows something new to those who know how to play.</summary>
    static void Learn(HeadlessGame game, GameModes mode, int level, LevelType type = LevelType.Regular, int theme = 0)
    {
        game.World.The<Preferences>().SetInt("HintPowerHelpDone", 1);
        Play(game, mode, level, type, theme, lessons: true);
    }

    /// <summary>A level that has begun.</summary>
    /// <param name="lessons">The player is new and learns what there is to learn.</param>
    static void Play(HeadlessGame game, GameModes mode, int level, LevelType type = LevelType.Regular, int theme = 0, int shape = 0, bool lessons = false)
    {
        if (!lessons) game.KnowLessons();
        game.Do(() =>
        {
            var player = UserProfile.Instance;
            if (player.playerThemeId == 0) player.playerThemeId = theme;
            player.playerShapeId = shape;
        });
        game.Play(level, type, mode);
    }

    /// <summary>A subsystem's situations, and what the game must be handed for one of them, if that is more than a player gets.</summary>
    sealed record Group(Dictionary<string, Action<HeadlessGame>> Situations, Func<string, Outside>? Outside = null);

    static Group[] Groups => [new(Special), new(Menus), new(Rewards), Cloud, Services, Races, Challenges, Ads, OtherGames, Editor];

    static Group? GroupOf(string name) => Array.Find(Groups, group => group.Situations.ContainsKey(name));

    static readonly Lazy<string[]> names = new(FindNames);

    static string[] FindNames()
    {
        using var game = new HeadlessGame();
        return game.Ask(() => StackManager.Instance.KnownNames.Concat(Groups.SelectMany(group => group.Situations.Keys)).Distinct().Order().ToArray());
    }

    public static string[] Names => names.Value;

    public static Outside? OutsideOf(string name) => GroupOf(name)?.Outside?.Invoke(name);

    public static void Arrange(string name, HeadlessGame game, int theme)
    {
        game.Do(() => UserProfile.Instance.playerThemeId = theme);
        if (GroupOf(name) is { } group) group.Situations[name](game);
        else game.Do(() => StackManager.Instance.SpawnUIScreen(name));
    }
}
