using System.Numerics;

namespace Windlings.Rules.Tests;

public class GeometryTests
{
    [Theory]
    [InlineData(BoardDesign.Square, 4, 3)]
    [InlineData(BoardDesign.Hexa, 4, 5)]
    [InlineData(BoardDesign.Triangle, 5, 4)]
    [InlineData(BoardDesign.Circle, 12, 1)]
    public void Cells_fit_together_without_a_gap(BoardDesign design, int columns, int rows)
    {
        var board = new Board(design, columns, rows);
        foreach (var cell in board.allCells)
        {
            var outline = board.Geometry.Outline(cell).ToArray();
            foreach (var side in outline)
                Assert.Equal(cell, board.Geometry.CellAt(Vector2.Lerp(side.Middle, board.Geometry.Centre(cell), .2f)));
            for (int i = 0; i < outline.Length; i++)
                Near(outline[i].To, outline[(i + 1) % outline.Length].From);
        }
        foreach (var (cell, side, other) in board.AllWalls)
            Near(board.Geometry.Side(cell, side).Middle, board.Geometry.Side(other, board.WayBack(cell, side)).Middle);
    }

    [Fact]
    public void Rows_grow_upwards_and_rings_begin_at_twelve_and_run_clockwise()
    {
        var square = new Board(BoardDesign.Square, 3, 3).Geometry;
        Near(new(-1, 1), square.Centre(new(1, 1)));
        var ring = new Board(BoardDesign.Circle, 1, 1).Geometry;
        Assert.True(ring.Centre(new(1, 1)) is { X: > 0, Y: < 0 });
        Assert.True(ring.Centre(new(1, 6)) is { X: < 0, Y: < 0 });
    }

    static void Near(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < .001f, $"{expected} is not {actual}");
}
