using System.Collections.Concurrent;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Tests.Game.Play;

public class PackagedLevelTests
{
    const double Slow = .1;     // seconds for a frame

    /// <param name="Match">The kind of match, in matches.</param>
    /// <param name="Load">Which of the two sets of first levels is played.</param>
    sealed record Set(GameModes Mode, LevelType Type = LevelType.Regular, GameModes Match = GameModes.MultiplayerMode, int Load = 0);

    static readonly Set[] Sets =
    [
        new(GameModes.ClassicMode), new(GameModes.ClassicMode, LevelType.Bonus), new(GameModes.EnemyMode), new(GameModes.HardMode),
        new(GameModes.SlipperyMode), new(GameModes.TrapMode), new(GameModes.MultiplayerMode),
        new(GameModes.MultiplayerMode, Match: GameModes.MultiplayerMode2), new(GameModes.MultiplayerMode, Match: GameModes.MultiplayerModeAI),
        new(GameModes.ClassicMode, Load: 1),
    ];

    [Fact]
    public void Every_level_is_won_with_real_swipes_along_the_solvers_way()
    {
        var played = new ConcurrentDictionary<string, string>();
        Parallel.ForEach(from set in Sets from first in Enumerable.Range(0, 8) select (set, first * 25 + 1), part =>
        {
            var (set, first) = part;
            using var game = new TestGame();
            game.KnowLessons();
            for (int level = first; level < first + 25; level++)
                if (Open(game, set, level) is { } file && played.TryAdd(file, "not played"))
                {
                    played[file] = Play(game);
                    game.Do(() => { for (int i = 0; i < 5 && StackManager.Instance.PeekScreenName() != "MainMenu"; i++) StackManager.Instance.RemoveTop(); });
                }
        });
        var lost = played.Where(level => level.Value != "won").ToArray();
        Assert.Empty(lost);
        Assert.Equal(Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "content"), "Level-*.xml", SearchOption.AllDirectories).Length, played.Count);
    }

    static string? Open(TestGame game, Set set, int level) => game.Ask(() =>
    {
        RemoteConfig.Instance.remoteConfigData.abtest_classic_level_load = set.Load;
        var player = UserProfile.Instance;
        (player.gameMode, player.curruntMultiplayerMode) = (set.Mode, set.Match);
        Constants.Instance.isAIPlayer = true;
        player.SetCurrentLevel(level, set.Type);
        var file = player.LevelFiles.Find(level, set.Type);
        return file.Path == "DefaultLevel.xml" ? null : file.Path;
    });

    static string Play(TestGame game)
    {
        game.Do(() => StackManager.Instance.SpawnUIScreen("Gameplay"));
        var play = game.Ask(() => Gameplay.Instance!);
        for (int i = 0; i == 0 || i < 40 && !game.Ask(Racing.IsOff); i++)
        {
            game.Pass(.5, Slow);
            game.Uncover();     // whatever is offered first
        }
        game.Do(play.Hazards.Hide);
        game.Do(() => AIManager.Instance.CancelInvokeOnAIPlayer());
        foreach (var walk in Solver.FindWay(play.Board.Board, play.Player.Token.Cell))
        {
            game.Swipe(walk.Steps[0].Side);
            game.Await(() => !play.Player.Token.IsMoving, Slow);
            if (play.Player.Token.Cell != walk.End) return $"on {play.Player.Token.Cell} instead of {walk.End}";
        }
        return play.Bonus.bonusChestBoxCollected || play.CurruntLevelStatus == LevelStatus.Completed ? "won" : "not won";
    }
}
