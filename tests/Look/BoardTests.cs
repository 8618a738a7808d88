using System.Numerics;
using SkiaSharp;

namespace Windlings.Look.Tests;

public class BoardTests
{
    /// <summary>Squares with their upper left corners at these places, in cells.</summary>
    static BoardShape Squares(params (int X, int Y, bool Hole)[] cells) => new(BoardPattern.Squares, 1, [.. cells.Select(cell =>
    {
        SKPoint a = new(cell.X, cell.Y), b = new(cell.X + 1, cell.Y), c = new(cell.X + 1, cell.Y + 1), d = new(cell.X, cell.Y + 1);
        return new BoardTile(new(cell.X + .5f, cell.Y + .5f), [new(a, b), new(b, c), new(c, d), new(d, a)], cell.Hole);
    })], []);

    [Fact]
    public void The_outline_runs_round_all_tiles_and_round_holes()
    {
        var board = Squares([.. from y in Enumerable.Range(0, 4) from x in Enumerable.Range(0, 4) select (x, y, x is 1 or 2 && y is 1 or 2)]);
        using var outline = board.Outline();
        Assert.True(outline.Contains(.5f, .5f));
        Assert.True(outline.Contains(3.5f, 1.5f));
        Assert.False(outline.Contains(1.5f, 1.5f));
        Assert.False(outline.Contains(4.5f, 1.5f));
        using var corner = board.Outline([0, 1, 3]);
        Assert.True(corner.Contains(1f, .5f));
        Assert.False(corner.Contains(2.5f, .5f));
    }

    /// <summary>Each board has one hole, at whose "x" one looks.</summary>
    [Theory]
    [InlineData("ooo oxo ooo", true)]
    [InlineData("ooxoo oo.oo ooooo", true)]         // between the two halves of a heart
    [InlineData("ooooo oo.oo o.x.o oo.oo ooooo", true)]
    [InlineData("oooo ox.o o..o oooo", false)]
    [InlineData("ooooooooo ox.....oo ooooooooo", true)]
    [InlineData("ooooooooo ox......o ooooooooo", false)]       // the inside of a zero
    public void The_sheet_covers_holes_that_are_too_small_to_see_a_landscape_in(string rows, bool covered)
    {
        var cells = rows.Split(' ').SelectMany((row, y) => row.Select((letter, x) => (x, y, letter))).ToArray();
        var seen = Array.Find(cells, cell => cell.letter == 'x');
        using var sheet = Squares([.. cells.Select(cell => (cell.x, cell.y, cell.letter != 'o'))]).Outline();
        Assert.Equal(covered, sheet.Contains(seen.x + .5f, seen.y + .5f));
    }

    [Fact]
    public void A_turned_board_lies_a_quarter_to_the_left()
    {
        var board = Squares((-1, 0, false), (0, 0, false)).Placed(new(100, 100), 40, turned: true);
        Assert.Equal([new(120, 120), new(120, 80)], board.Centres);
        Assert.Equal(new SKRect(100, 60, 140, 140), board.Bounds);
    }

    [Fact]
    public void A_picture_lies_whole_on_a_sheet_of_any_shape()
    {
        using var picture = SKSurface.Create(new SKImageInfo(30, 40));
        picture.Canvas.Clear(SKColors.Blue);
        picture.Canvas.DrawRect(0, 0, 30, 8, Paper.Fill(SKColors.Red));
        using var sheet = SKSurface.Create(new SKImageInfo(400, 200));
        var board = Squares((-1, 0, false), (0, 0, false)).Placed(new(200, 50), 100);
        new BoardPainter(board, Themes.Dawn).DrawSheet(sheet.Canvas, picture.Snapshot());
        using var pixels = SKBitmap.FromImage(sheet.Snapshot());
        Assert.True(pixels.GetPixel(200, 30) is var head && head.Red > head.Blue + 40);
        Assert.True(pixels.GetPixel(200, 150) is var body && body.Blue > body.Red + 40);
    }

    [Fact]
    public void A_flying_ribbon_makes_no_garbage_but_its_new_pieces()
    {
        using var surface = SKSurface.Create(new SKImageInfo(800, 200));
        using var ribbon = new Ribbon();
        var line = Enumerable.Range(0, 600).Select(i => new Vector2(20 + i * 1.2f, 100 + 40 * MathF.Sin(i / 20f))).ToArray();
        void Fly(int from, int to)
        {
            for (int head = from; head < to; head++) ribbon.Lay(surface.Canvas, line.AsSpan(0, head), 40, Themes.Dawn);
        }
        Fly(2, 590);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Fly(590, 600);
        for (int i = 0; i < 100; i++) ribbon.Lay(surface.Canvas, line, 40, Themes.Dawn);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 4000);
    }
}
