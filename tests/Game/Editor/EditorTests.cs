using Windlings.Engine;
using Windlings.Game.Editor;
using Windlings.Game.Frame;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Tests.Game;

/// <summary>The editor's tools and its test, worked with the mouse.</summary>
public sealed class EditorTests : IDisposable
{
    readonly TestGame game = new(1280, 800, outside: new() { Creator = true });
    readonly Designer designer;

    public EditorTests() => designer = new Designer(game).Open();

    public void Dispose() => game.Dispose();

    MazeGenerator Editor => designer.Editor;
    Board Board => designer.Board;
    int Passages => Board.AllWalls.Count(wall => Board.Leads(wall.FirstCell, wall.Side));

    /// <summary>Five cells in a row, from the start to the goal.</summary>
    void Corridor() => designer.NewBoard(BoardDesign.Square, 5, 2)
        .Click("On the board", "Start", "1-1", "Home", "5-1", "Walls", "side Right", "1-1", "2-1", "3-1", "4-1", "Done");

    [Theory]
    [InlineData(BoardDesign.Square)]
    [InlineData(BoardDesign.Hexa)]
    [InlineData(BoardDesign.Triangle)]
    [InlineData(BoardDesign.Circle)]
    public void Walls_are_made_region_by_region_and_new_cells_get_one_door(BoardDesign design)
    {
        designer.NewBoard(design, 4, 4).Click("New board", "Regions").Type("Columns", "4").Type("Rows", "2");
        designer.Click("Place", "1-1", "Done", "Back");
        designer.Click("On the board", "Start", "1-1", "Home", "4-4", "Burrs", "Place", "2-2", "Done", "Make the walls");
        Assert.Equal((0, 0), (Passages, Board.EnemyCell.Count));
        game.Pass(1);
        Assert.Equal(Editor.Blueprint.Dungeons.Dongeons[0].Length - 1, Passages);
        game.Pass(1);
        Assert.Equal((Board.allCells.Length - 1, MazeResult.Single, 0), (Passages, Editor.Judge.MazeResult, Editor.Level.LevelAlgoType));

        var before = Board;
        designer.Click("New board", design == BoardDesign.Circle ? "Rings plus" : "Columns plus");
        designer.Click(design == BoardDesign.Circle ? "Rings plus" : "Columns plus", "Only the new cells");
        game.Pass(1.1);
        Assert.All(before.AllWalls, wall => Assert.Equal(before.Leads(wall.FirstCell, wall.Side), Board.Leads(wall.FirstCell, wall.Side)));
        Assert.Equal((6, Board.allCells.Length - 1, 1), (Board.mazeColumns, Passages, Editor.Level.LevelAlgoType));
    }

    [Fact]
    public void A_run_of_carving_ends_with_its_board_and_sizes_are_what_a_file_can_hold()
    {
        designer.Click("Make the walls", "New board").Type("Columns", "many").Type("Rows", "99").Type("Rows", "").Click("Build again");
        game.Pass(3);
        Assert.Equal((5, 50, 0), (Board.mazeColumns, Board.mazeRows, Passages));
        Assert.Equal("50", ((Field)Editor.Find("Rows field")!).Value);
    }

    [Fact]
    public void Only_walls_and_end_points_ask_for_a_verdict_and_it_drops_the_tool()
    {
        Corridor();
        Assert.Equal(MazeResult.Single, Editor.Judge.MazeResult);
        designer.Click("On the board", "Cut out", "3-1");
        Assert.Equal((MazeResult.Single, true), (Editor.Judge.MazeResult, Editor.Judge.IsDoubtful));

        designer.Click("Walls", "side Up", "1-1");       // goes before the tool that is still in hand
        Assert.Equal((MazeResult.NoSolution, false), (Editor.Judge.MazeResult, Board.IsMasked(new(1, 1))));
        Assert.Equal(MazeGenerator.PointerOperation.None, Editor.pointerOperation);

        designer.Click("Done", "On the board", "Cut out", "3-1", "Rival's start", "5-2");
        game.Pass(.3);
        Assert.Equal(MazeResult.Single, Editor.Judge.MazeResult);       // the rival is walled in
        Assert.Equal(5, Assert.Single(Editor.Judge.Paths).Path.Count);
    }

    [Fact]
    public void The_keys_of_small_windows_stop_where_typing_goes_on()
    {
        Corridor();
        designer.Click("On the board", "Burrs", "Place", "3-2", "Speed", "3-2", "speed minus", "speed minus");
        Assert.Equal(.5f, Board.EnemyCell[0].speed);
        (string, float)[] speeds = [("0.25", .25f), ("", .25f), ("1e9", 1000), ("Infinity", 0), ("-3", 0), ("2", 2), ("x", 0)];
        foreach (var (typed, speed) in speeds) Assert.Equal(speed, designer.Type("speed", typed).Board.EnemyCell[0].speed);

        designer.Click("close", "Limits", "3-2", "Up minus", "Right plus").Type("Down", "-4").Type("Left", "x");
        Assert.Equal(new(new(3, 2), 0, limitLeft: 0, limitRight: 0, limitUp: -1, limitDown: -4), Board.EnemyCell[0]);

        game.Press(Key.Back);
        designer.Click("Done", "On the board", "Traps", "side Up", "2-2", "side Left", "2-2");
        designer.Click("Delay", "2-2", "Left plus", "Left plus", "close");
        designer.Click("Speed", "2-2").Type("Up", "0.75").Click("Up minus");
        Assert.Equal([new(new(2, 2), TrapDirection.Up, .25f, 1), new(new(2, 2), TrapDirection.Left, 1, 2)], Board.trapList);
    }

    [Theory]
    [InlineData("goal")]
    [InlineData("hit")]
    [InlineData("second press")]
    [InlineData("back key")]
    [InlineData("edit")]
    public void A_test_ends_with_its_hazards_and_unsaved_work_stays(string end)
    {
        Corridor();
        designer.Click("On the board", "Burrs", "Place", end == "hit" ? "4-1" : "4-2", "Done", "On the board", "Ice", "Play here");
        var board = Board;
        Assert.True(Editor.isPlaying);
        if (end == "goal") game.Swipe(600, 400, 700, 400);
        else if (end == "back key") game.Press(Key.Back);
        else if (end != "hit") designer.Click(end == "edit" ? "2-2" : "Play here");
        game.Await(() => !Editor.isPlaying);

        Assert.Equal(end == "goal", Editor.Test.Token.Cell == board.lastEndPoint);
        Assert.Null(Editor.Object.FindNamed("Enemy"));
        Assert.Same(board, Board);
        Assert.Equal((4, 1, "GameEditor"), (Passages, Board.EnemyCell.Count, game.Front));
    }

    [Fact]
    public void A_test_needs_a_start_and_a_home()
    {
        designer.NewBoard(BoardDesign.Hexa, 3, 3).Click("Play here");
        Assert.False(Editor.isPlaying);
        Assert.Contains("needs a start", designer.Message);
    }
}
