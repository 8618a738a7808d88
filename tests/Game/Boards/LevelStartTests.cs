using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Tests.Game.Boards;

public class LevelStartTests
{
    static Gameplay Begin(TestGame game, GameModes mode = GameModes.ClassicMode, int level = 2) => game.Play(level, mode: mode, seconds: .25);

    [Fact]
    public void One_sees_home_then_the_whole_board_and_swipes_when_the_windling_is_there()
    {
        using var game = new TestGame();
        var play = Begin(game);
        float near = play.Board.Object.Scale;
        Assert.False(play.Board.Home.Object.Active);
        game.Pass(.6);
        Assert.True(play.Board.Home.Object.Active);
        Assert.Equal(near, play.Board.Object.Scale);

        game.Resize(1280, 800);     // waits until the level has begun
        Assert.False(play.Board.Lying);
        game.Pass(1.4);
        Assert.Equal(near / 2, play.Board.Object.Scale, near / 8);
        Assert.True(play.Start.levelloaded && play.Board.Lying);
        Assert.False(play.Player.Token.Object.Active || play.Player.isTouchBoard || play.NormalGamePlay.Active);

        game.Pass(1);
        Assert.True(play.Player.Token.Object.Active && play.Player.isTouchBoard && play.NormalGamePlay.Active);
    }

    [Theory]
    [InlineData(GameModes.ClassicMode, 1, "", 9)]
    [InlineData(GameModes.ClassicMode, 1, "SquareMazeHelpDone=3", 0)]
    [InlineData(GameModes.ClassicMode, 2, "", 0)]
    [InlineData(GameModes.ClassicMode, 26, "", 1)]                              // a hint before the first hexagons
    [InlineData(GameModes.ClassicMode, 26, "HintPowerHelpDone=1", 10)]
    [InlineData(GameModes.ClassicMode, 16, "HintPowerHelpDone=1", 0)]           // another look is offered instead
    [InlineData(GameModes.TrapMode, 1, "HintPowerHelpDone=1", 7)]
    [InlineData(GameModes.TrapMode, 1, "HintPowerHelpDone=1 TrapHelpDone=1", 0)]
    [InlineData(GameModes.EnemyMode, 1, "HintPowerHelpDone=1", 8)]
    public void The_start_of_a_level_teaches_one_thing_at_most(GameModes mode, int level, string known, int lesson)
    {
        using var game = new TestGame();
        foreach (var what in known.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            game.World.The<Preferences>().SetInt(what.Split('=')[0], int.Parse(what.Split('=')[1]));
        var play = Begin(game, mode, level);
        game.Pass(3);
        Assert.Equal(lesson, play.Help.HelpNumber);
        Assert.Equal(level == 16 ? "16," : "", game.World.The<Preferences>().GetString("ingame_theme_done"));
    }

    [Fact]
    public void In_a_race_the_board_is_ready_behind_the_cover_and_takes_swipes_when_both_may_begin()
    {
        using var game = new TestGame();
        game.Do(() => Constants.Instance.isAIPlayer = true);
        var play = Begin(game, GameModes.MultiplayerMode);
        game.Pass(.5);
        Assert.True(play.Start.levelloaded && play.Player.Token.Object.Active);
        game.Pass(3);
        Assert.False(play.Player.isTouchBoard);
        game.Await(() => play.MultiplayerGameRedy);
        game.Pass(.1);
        Assert.True(play.Player.isTouchBoard);
        Assert.Equal(1, game.World.The<Preferences>().GetInt("multiplayer_isPlayFirstTime"));
    }

    [Fact]
    public void Again_means_the_same_board_with_the_windling_back_at_its_start()
    {
        using var game = new TestGame();
        var play = Begin(game);
        game.Pass(4);
        var board = play.Board.Board;
        game.Do(() => play.Player.Token.Fly(Solver.FindWay(board, board.lastStartPoint)[0]));
        game.Pass(1);
        game.Do(() => play.ResetLevel(fromRescue: false));
        Assert.False(play.Player.isTouchBoard);
        game.Pass(1.1);
        Assert.True(play.Player.isTouchBoard);
        Assert.Equal(board.lastStartPoint, Assert.Single(play.Player.Token.Trail.CurruntTraversedPath));
        Assert.Same(board, play.Board.Board);
    }
}
