namespace Windlings.Rules.Tests;

public class EditingTests
{
    const BoardDesign Square = BoardDesign.Square, Circle = BoardDesign.Circle;

    [Theory]
    [InlineData("1-1 Right Right; 2-1 Up", MazeResult.Single, "1-1 2-1 3-1")]
    [InlineData("1-1 Right Right; 2-1 Up Right Down", MazeResult.Multiple, "1-1 2-1 2-2 3-2 3-1 | 1-1 2-1 3-1")]
    [InlineData("1-1 Right", MazeResult.NoSolution, "")]
    [InlineData("1-1 Right Right; ice 2-1", MazeResult.Recursive, "1-1 2-1 3-1")]
    [InlineData("1-1 Up; 3-2 Down; gates 1-2 3-2", MazeResult.Recursive, "1-1 1-2 3-2 3-1")]
    [InlineData("1-1 Right Right; gates 2-1 2-3", MazeResult.NoSolution, "")]       // a hand on the wall would walk through the whirl
    [InlineData("1-1 Right Up Up; 2-2 Right Down; ice 2-2 2-3; hole 1-2", MazeResult.NoSolution, "")]
    [InlineData("goal 1-1", MazeResult.Recursive, "1-1")]
    public void The_verdict_counts_only_ways_that_can_be_flown(string maze, MazeResult result, string ways)
    {
        var verdict = Verdict.Of(Maze.Of(Square, 3, 3, "goal 3-1; " + maze), new(1, 1));
        Assert.Equal((result, ways), (verdict.Result, string.Join(" | ", verdict.Ways.Select(way => string.Join(' ', way)))));
    }

    [Fact]
    public void A_follower_that_goes_in_circles_leaves_the_verdict_in_doubt()
    {
        // One hand rests on the wall that leads to the goal, the other on an island.
        var board = Maze.Of(Square, 3, 3, "1-1 Right Up Left Down; 2-2 Up; 2-1 Right; goal 3-1");
        var verdict = Verdict.Of(board, new(1, 1));
        Assert.Equal(MazeResult.Multiple, verdict.Result);
        Assert.Single(verdict.Ways, way => way.Count > 0);
        Assert.Equal(4, verdict.extraPath.Count);
    }

    [Theory]
    [InlineData(Square, "3-1", 3, 2, "3-1 3-2 4-1 4-2 5-1 5-2")]
    [InlineData(Square, "4-1", 3, 2, "")]
    [InlineData(Square, "3-1", 1, int.MaxValue, "")]
    [InlineData(Square, "1-1", int.MaxValue, 0, "")]
    [InlineData(Square, "1-4", 2, 2, "")]           // meets the block on 2-5
    [InlineData(Square, "4-4", 1, 1, "")]           // begins in the hole
    [InlineData(Square, "4-3", 1, 2, "4-3 4-4")]
    [InlineData(Circle, "1-1", 3, 1, "1-1 2-1 3-1 3-2")]
    [InlineData(Circle, "1-6", 1, 2, "1-6 1-1")]
    [InlineData(Circle, "2-1", 3, 1, "2-1 3-1 3-2 4-1 4-2")]        // four times as many cells count double, too
    public void A_block_is_placed_whole_or_not_at_all(BoardDesign design, string anchor, int columns, int rows, string cells)
    {
        var dungeons = new Dungeons(Maze.Of(design, 5, 5, "hole 4-4"));
        dungeons.PlaceDngnOnThisCell(new(2, 5), 1, 1);
        Assert.Equal(cells, string.Join(' ', dungeons.PlaceDngnOnThisCell(Maze.Cell(anchor), columns, rows)));
    }

    [Fact]
    public void Walls_that_are_made_again_after_another_block_have_no_loop_within_a_region()
    {
        var plan = new Blueprint(new(new(Square, 6, 6)));
        plan.CloseAll();
        plan.Dungeons.PlaceDngnOnThisCell(new(1, 1), 3, 3);
        plan.CloseAll();
        Carver.MazeGenerateAlgo(plan.Board, plan.Dungeons.Dongeons, 0, new Random(1));
        Assert.Equal(35, plan.Board.AllWalls.Count(wall => plan.Board.Leads(wall.FirstCell, wall.Side)));
    }

    [Fact]
    public void Cells_that_are_put_back_have_the_walls_they_had_and_a_trap_goes_with_its_wall()
    {
        var plan = new Blueprint(new(Maze.Of(Square, 4, 1, "1-1 Right Right")));
        string Open() => string.Concat(plan.Board.AllWalls.Select(wall => plan.Board.Leads(wall.FirstCell, wall.Side) ? ' ' : '|'));
        foreach (int x in (int[])[2, 3, 2]) plan.AddOrRemoveThisCell(new(x, 1));
        Assert.Equal(" ||", Open());

        plan.PlaceTrapOnThisCell(new(2, 1), Direction.Left);
        plan.PlaceTrapOnThisCell(new(2, 1), Direction.Right);
        plan.PlaceTrapOnThisCell(new(4, 1), Direction.Left);
        Assert.Equal(2, plan.Board.trapList.Count);
        plan.AddOrRemoveThisCell(new(3, 1));
        Assert.Equal("  |", Open());
        Assert.True(plan.toggleWallOfCell(new(3, 1), Direction.Right));
        Assert.False(plan.toggleWallOfCell(new(4, 1), Direction.Right));
        Assert.Empty(plan.Board.trapList);
    }

    [Fact]
    public void The_fullest_level_that_can_be_made_can_be_read()
    {
        var plan = new Blueprint(new(new(Square, 1, 1)));
        plan.Clear(BoardDesign.Triangle, 99, 99);
        foreach (var cell in plan.Board.allCells)
        {
            plan.PlaceEnemyOnThisCell(cell);
            plan.PlaceTrapOnThisCell(cell, Direction.Left);
            plan.PlaceTeleportOnThisCell(cell);
            plan.PlaceIceOnThisCell(cell);
            plan.AddOrRemoveCoinOnThisCell(cell);
        }
        using var file = new MemoryStream();
        LevelFile.Write(plan.Level, file);
        file.Position = 0;
        Assert.True(LevelFile.TryRead(file, out var level, out string? fault), fault);
        var board = level.Board;
        Assert.Equal(50 * 50, board.allCells.Length);
        Assert.Equal((100, 100, 100), (board.EnemyCell.Count, board.trapList.Count, board.teleportCells.Count));
        Assert.Equal(TrapDirection.T_Left_Right, board.trapList[0].dir);
    }

    [Fact]
    public void Growth_by_weight_makes_a_maze_without_loops_of_the_cells_it_takes()
    {
        var board = Maze.Of(Square, 8, 8, "hole 4-4");
        var growth = new WeightedGrowth(board, new Random(3));
        growth.SetStart();
        var first = growth.whiteCells[0];
        while (growth.FindNext()) { }

        var beside = Directions.All.ToArray().Select(side => board.Behind(first, side)).Where(cell => cell.Exists && !board.IsMasked(cell));
        Assert.Equal(beside.Min(growth.Weight), growth.Weight(growth.whiteCells[1]));
        Assert.InRange(growth.whiteCells.Count, 30, 62);
        Assert.Equal(growth.whiteCells.Count - 1, board.AllWalls.Count(wall => board.Leads(wall.FirstCell, wall.Side)));
    }

    [Fact]
    public void Wall_pieces_are_named_by_their_lines_and_a_corner_covers_the_ends_beside_it()
    {
        // A corridor that runs round the upper right corner of the closed cell 1-1.
        var board = Maze.Of(Square, 3, 3, "1-2 Right Down");
        var patterns = new WallPatterns(board);
        foreach (var (x, y) in board.allCells) patterns.PatternDesign(x, y, forCorners: false);
        string Names() => string.Join(' ', ((Cell[])[new(1, 1), new(1, 2), new(2, 2), new(2, 1)]).Select(patterns.OriginalName));
        Assert.Equal("Square Three_R_CD Two_UR Three_U_CL", Names());
        Assert.Equal(new("Three_C1", Mirror.Y, -90), WallSprite.GetGenericLineSpriteName("Three_U_CL"));

        patterns.PatternDesign(1, 1, forCorners: true);
        Assert.Equal("Square Three_R Two_UR Three_U", Names());
        Assert.Equal(new("topRightCorner", new(48, 48), new("Corner", Degrees: 180)), Assert.Single(patterns.CornersOf(new(1, 1))));
        Assert.Equal([new(0, -.05f), new(0, .05f)], patterns.MaskPatternDesign(1, 1));
    }
}
