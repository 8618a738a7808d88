using static Windlings.Rules.BoardDesign;

namespace Windlings.Rules.Tests;

public class SolverTests
{
    [Theory]
    [InlineData("two ways, and the longer one has fewer choices", Square,
        "1-1 Right Right Right Up Up Up; 1-1 Up Right Up Right Up Right; 1-2 Up; 2-2 Right; goal 4-4", "2-1 3-1 4-1 4-2 4-3 4-4")]
    [InlineData("ice carries past the near way", Square, "1-1 Right Right Right Up Left Left Up; 2-1 Up Up; ice 2-1; goal 2-3", "2-1 3-1 4-1 4-2 3-2 2-2 2-3")]
    [InlineData("through a teleporter", Square, "1-1 Right; 1-3 Right; gates 2-1 1-3; goal 2-3", "2-1 1-3 2-3")]
    [InlineData("no way", Square, "1-1 Right; goal 2-3", "")]
    [InlineData("home already", Square, "1-1 Right; goal 1-1", "")]
    public void The_way_home(string what, BoardDesign design, string maze, string way)
    {
        var board = Maze.Of(design, 4, 4, maze);
        string found = string.Join(' ', Solver.FindWay(board, new(1, 1)).SelectMany(walk => walk.Steps).Select(step => step.Cell));
        Assert.True(way == found, $"{what}: {found}");
    }

    [Theory]
    [InlineData("home is nearer", "1-1 Right Right; 1-1 Up; goal 3-1", 5, 2)]
    [InlineData("at least so many steps", "1-1 Right Right Right Right Right; 2-1 Up; 3-1 Up; 4-1 Up; goal 6-1", 2, 3)]
    [InlineData("on along the corridor to the next junction", "1-1 Right Right Right Right Right; 5-1 Up; goal 6-1", 1, 4)]
    [InlineData("and over ice", "1-1 Right Right Right Right Right; 3-1 Up; 5-1 Up; ice 3-1; goal 6-1", 1, 4)]
    public void A_hint_leads(string what, string maze, int least, int steps)
    {
        var board = Maze.Of(Square, 6, 2, maze);
        Assert.True(steps == Solver.HintStretch(board, Solver.FindWay(board, new(1, 1)), least).Count, what);
    }
}
