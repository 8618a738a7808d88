namespace Windlings.Rules.Tests;

public class CarverTests
{
    [Theory]
    [InlineData(BoardDesign.Square, 0)]
    [InlineData(BoardDesign.Hexa, 1)]
    [InlineData(BoardDesign.Triangle, 0)]
    [InlineData(BoardDesign.Circle, 1)]
    public void There_is_exactly_one_way_between_any_two_cells(BoardDesign design, int algorithm)
    {
        var board = Maze.Of(design, 7, 7, "hole 4-4");
        Carver.MazeGenerateAlgo(board, [board.allCells], algorithm, new Random(7));

        List<Cell> reached = [new(1, 1)];
        for (int i = 0; i < reached.Count; i++)
            foreach (var side in Directions.All)
                if (board.Leads(reached[i], side) && !reached.Contains(board.Behind(reached[i], side))) reached.Add(board.Behind(reached[i], side));
        Assert.Equal(board.allCells.Length - 1, reached.Count);
        Assert.Equal(reached.Count - 1, board.AllWalls.Count(wall => board.Leads(wall.FirstCell, wall.Side)));
    }

    [Fact]
    public void Pieces_that_touch_share_one_door()
    {
        // From left to right: a region of two columns, one in two pieces, and the rest with walls of its own.
        var board = Maze.Of(BoardDesign.Square, 4, 5, "hole 3-3");
        Carver.MazeGenerateAlgo(board, [board.allCells.Where(cell => cell.X < 3), board.allCells.Where(cell => cell.X == 3)], 0, new Random(7));

        int Doors(Func<Cell, bool> from, Func<Cell, bool> to) =>
            board.AllWalls.Count(wall => from(wall.FirstCell) && to(wall.SecondCell) && board.Leads(wall.FirstCell, wall.Side));
        Assert.Equal(1, Doors(cell => cell.X == 2, cell => cell is { X: 3, Y: < 3 }));
        Assert.Equal(1, Doors(cell => cell.X == 2, cell => cell is { X: 3, Y: > 3 }));
        Assert.Equal(1, Doors(cell => cell is { X: 3, Y: < 3 }, cell => cell.X == 4));
        Assert.Equal(1, Doors(cell => cell is { X: 3, Y: > 3 }, cell => cell.X == 4));
        Assert.Equal(0, Doors(cell => cell.X == 4, cell => cell.X == 4));
    }
}
