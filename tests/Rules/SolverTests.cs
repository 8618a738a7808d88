using static Windlings.Rules.BoardDesign;

namespace Windlings.Rules.Tests;

public class SolverTests
{
    const string Rim = "1-1 Right Right Right Up Up Up Left Left Left Down Down Down";

    static string Way(Solver solver, string from) => string.Join(' ', solver.MazeSolveAlgo(Maze.Cell(from)));

    [Theory]
    [InlineData("the shorter way along the wall", Rim + "; goal 1-4", "2-1 1-1 1-2 1-3 1-4")]
    [InlineData("the clockwise sweep wins a tie", Rim + "; goal 3-4", "2-1 3-1 4-1 4-2 4-3 4-4 3-4")]
    [InlineData("dead ends and loops are cut out", "2-1 Right Right; 3-1 Up Up Left Down Right; 2-1 Left; goal 4-1", "2-1 3-1 4-1")]
    [InlineData("the way without ice, though it is longer", Rim + "; ice 3-1; goal 4-4", "2-1 1-1 1-2 1-3 1-4 2-4 3-4 4-4")]
    [InlineData("no way leads over a teleporter", Rim + "; gates 3-1 2-2; goal 4-4", "2-1 1-1 1-2 1-3 1-4 2-4 3-4 4-4")]
    [InlineData("home on an island", Rim + "; 3-1 Up Up Up; goal 3-3", "2-1 3-1 3-2 3-3")]
    [InlineData("ice carries past the near way", "2-1 Right Right Up Left Up; 3-1 Up; ice 3-1; goal 3-3", "2-1 3-1 4-1 4-2 3-2 3-3")]
    [InlineData("through a teleporter", "2-1 Right; 1-3 Right; gates 3-1 1-3; goal 2-3", "2-1 3-1 1-3 2-3")]
    [InlineData("no way", "2-1 Right; goal 2-3", "")]
    [InlineData("walled in", "goal 2-3", "")]
    [InlineData("home already", "2-1 Right; goal 2-1", "2-1")]
    public void The_way_home(string what, string maze, string way)
    {
        string found = Way(new(Maze.Of(Square, 4, 4, maze + "; start 2-1")), "2-1");
        Assert.True(way == found, $"{what}: {found}");
    }

    [Fact]
    public void Where_a_way_meets_the_solution_the_shorter_rest_serves_both()
    {
        // From the start the walls lead round the room; from its door, straight through it. 1-1 lies before the start.
        var solver = new Solver(Maze.Of(Square, 3, 5, "1-1 Right Up Up Up Up; 2-2 Left Up Up Right Right Down Down Left; start 2-1; goal 2-5"));
        Assert.Equal(7, solver.MazeSolutionForThisLevel.Count);
        Assert.Equal("2-2 2-3 2-4 2-5", Way(solver, "2-2"));
        Assert.Equal("2-1 2-2 2-3 2-4 2-5", string.Join(' ', solver.MazeSolutionForThisLevel));
        Assert.Equal("1-1 2-1 2-2 2-3 2-4 2-5", Way(solver, "1-1"));
    }

    [Theory]
    [InlineData(Square), InlineData(Hexa), InlineData(Triangle), InlineData(Circle)]
    public void Who_asks_before_every_swipe_gets_home_on_any_board_with_loops(BoardDesign design)
    {
        var chance = new Random(1);
        for (int i = 0; i < 40; i++)
        {
            var board = new Board(design, 5, 6);
            var cells = board.allCells.ToArray();
            chance.Shuffle(cells);
            (board.lastStartPoint, board.lastEndPoint) = (cells[0], cells[1]);
            foreach (var wall in board.AllWalls.Where(_ => chance.Next(10) < 7)) board.Open(wall.FirstCell, wall.Side);
            foreach (var cell in cells[2..(2 + i % 4)]) board.SetIce(cell, true);
            if (i % 3 == 0) board.teleportCells.AddRange(cells[^2..]);
            foreach (var first in cells.Where(cell => new Stops(board, cell).WayTo(board.lastEndPoint).Count > 0))
            {
                var solver = new Solver(board);
                var at = first;
                for (int swipes = 0; at != board.lastEndPoint; swipes++)
                {
                    Assert.True(swipes < cells.Length, $"board {i}, from {first}");
                    at = Corridor.Along(board, solver.MazeSolveAlgo(at))[0].End;
                }
            }
        }
    }

    [Theory]
    [InlineData("home is nearer", "1-1 Right Right; 1-1 Up; goal 3-1", 5, "3-1")]
    [InlineData("at least so many steps", "1-1 Right Right Right Right Right; 2-1 Up; 3-1 Up; 4-1 Up; goal 6-1", 2, "4-1")]
    [InlineData("on along the corridor to the next junction", "1-1 Right Right Right Right Right; 4-1 Up; goal 6-1", 1, "4-1")]
    [InlineData("and right home from the last junction before it", "1-1 Right Right Right Right Right; 5-1 Up; goal 6-1", 1, "6-1")]
    [InlineData("and over ice", "1-1 Right Right Right Right Right; 3-1 Up; 4-1 Up; ice 3-1; goal 6-1", 1, "4-1")]
    [InlineData("and through a teleporter at a junction", "1-1 Right Right Right; 3-1 Up; 5-2 Right Down; gates 3-1 5-2; goal 6-1", 1, "5-2")]
    [InlineData("whatever number comes from outside", "1-1 Right Right Right; 2-1 Up; goal 4-1", -3, "2-1")]
    public void A_hint_leads(string what, string maze, int least, string end)
    {
        var board = Maze.Of(Square, 6, 2, maze + "; start 1-1");
        Assert.True(Maze.Cell(end) == Hint.Stretch(board, new Solver(board).MazeSolveAlgo(new(1, 1)), least)[^1].Cell, what);
    }
}
