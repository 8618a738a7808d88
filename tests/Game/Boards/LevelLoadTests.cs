using Windlings.Engine;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Tests.Game.Boards;

public class LevelLoadTests
{
    const string Corridor = """
        <Level>
          <MazeType>0</MazeType>
          <Maze><Column>00000000</Column><Column>00000000</Column><Column>00000000</Column></Maze>
          <StartPoint>1,1</StartPoint><StartPointOpponent>2,1</StartPointOpponent><EndPoint>3,1</EndPoint>
        </Level>
        """;

    /// <summary>Plays a level that lies in the player's own folder.</summary>
    static Gameplay Play(TestGame game, string file, GameModes mode = GameModes.ClassicMode)
    {
        foreach (string folder in (string[])["Levels/", "Levels-Multiplayer/", ""])     // the last is where a creator's levels lie
            game.World.The<DataFolder>().Write(folder + "Level-300.xml", file);
        return game.Play(300, mode: mode);
    }

    [Theory]
    [InlineData("")]
    [InlineData("<Level><MazeType>0</MazeType><Maze><Column>000")]
    [InlineData("<Level><Maze><Column>00000000,00000000</Column></Maze><StartPoint>1,1</StartPoint></Level>")]                                  // no goal
    [InlineData("<Level><Maze><Column>11111111,11111111</Column></Maze><StartPoint>1,1</StartPoint><EndPoint>1,2</EndPoint></Level>")]          // no way
    public void A_level_that_can_not_be_played_is_replaced_by_one_that_can(string damaged)
    {
        using var game = new TestGame();
        var play = Play(game, damaged);
        Assert.Contains("Level-300.xml", Assert.Single(game.Log));
        game.Log.Clear();
        Assert.NotEmpty(Solver.FindWay(play.Board.Board, play.Player.Token.Cell));
        Assert.True(play.Player.isTouchBoard);
    }

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(720, 1600)]
    [InlineData(1600, 720)]
    [InlineData(1280, 800, true)]
    public void A_level_that_fills_the_screen_is_the_same_in_every_window(int width, int height, bool creator = false)
    {
        using var game = new TestGame(width, height, outside: new() { Creator = creator });
        var board = Play(game, Corridor.Replace("</Level>", "<Fill>true</Fill></Level>")).Board.Board;
        Assert.Equal((3, 3), (board.mazeColumns, board.mazeRows));
    }

    [Fact]
    public void A_hard_level_with_coins_keeps_its_crown()
    {
        using var game = new TestGame();
        game.World.The<DataFolder>().Write("Levels/Level-300-h.xml", Corridor.Replace("</Level>", "<BonusCells>2-1</BonusCells></Level>"));
        var play = game.Play(300);
        Assert.Equal((true, true), (play.isHardLevel, play.isBonusLevel));
    }

    [Theory]
    [InlineData(GameModes.ClassicMode, false, "1-1")]
    [InlineData(GameModes.MultiplayerMode, true, "1-1")]
    [InlineData(GameModes.MultiplayerMode, false, "2-1")]
    public void In_a_match_each_device_shows_its_own_player_at_a_start_of_their_own(GameModes mode, bool first, string start)
    {
        var rooms = new MemoryRooms();
        using TestGame game = new(outside: rooms.Outside), rival = new(outside: rooms.Outside);
        MemoryRooms.Seat(first ? game : rival, first ? rival : game);
        Assert.Equal(start, Play(game, Corridor, mode).Player.Token.Cell.ToString());
    }
}
