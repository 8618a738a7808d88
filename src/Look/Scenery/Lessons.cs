namespace Windlings.Look;

/// <summary>How a way to play works, shown on a board of fifteen tiles in its landscape.</summary>
public static class Lessons
{
    // Tiles are numbered by rows from the upper left, five in a row.
    const int Columns = 5, Rows = 3;
    static readonly int[] Round = [10, 5, 0, 1, 2, 7, 12, 13, 14, 9, 4, 3, 8], Middle = [5, 6, 7, 8, 9], Top = [0, 1, 2], Low = [12, 13, 14], Side = [5, 6, 11];

    /// <summary>One swipe flies round every bend to the next fork.</summary>
    public static void Classic(SKCanvas canvas, SKRect r) => Draw(canvas, r, Themes.Dawn, [Round, Side], 10, 8, above: (c, b, p) => Fly(c, b, p, Round[..8]));

    /// <summary>A hint lights up the next stretch.</summary>
    public static void Hint(SKCanvas canvas, SKRect r) => Draw(canvas, r, Themes.Rainwood, [Round, Side], 10, 8, above: (c, b, p) =>
    {
        p.DrawHints(c, Round.AsSpan(3, 8));
        Fly(c, b, p, Round[..4]);
        Treasures.Lamp(c, b.Bounds.Right + b.Cell * .1f, b.Bounds.Top, b.Cell * .9f);
    });

    /// <summary>A burr walks its beat; the windling waits in a side path.</summary>
    public static void Burrs(SKCanvas canvas, SKRect r) =>
        Draw(canvas, r, Themes.Blossom, [Middle, [10, 11, 6], [8, 3, 4], Top, Low], 10, 4, above: (c, b, p) =>
    {
        using (var beat = SmallBoards.Way(b, 7, 8, 9)) p.DrawBeat(c, beat);
        p.DrawBurr(c, b.Centres[9], 12);
        Fly(c, b, p, [10, 11]);
    });

    /// <summary>Ice carries on until a wall stops the flight.</summary>
    public static void Frost(SKCanvas canvas, SKRect r) =>
        Draw(canvas, r, Themes.Frost, [Middle, [5, 10, 11], [9, 4, 3], Top, Low], 11, 3, [6, 7, 8],
            (c, b, p) => Fly(c, b, p, [11, 10, 5, 6, 7, 8]));

    /// <summary>A pod shoots along the corridor.</summary>
    public static void Traps(SKCanvas canvas, SKRect r) =>
        Draw(canvas, r, Themes.Canyon, [Middle, [10, 11, 6], [8, 3, 4], Top, [7, 12, 13, 14]], 10, 4, above: (c, b, p) =>
    {
        p.DrawPod(c, b.Centres[9], 180, .5f);
        p.DrawSpinner(c, new(b.Centres[7].X + b.Cell * .1f, b.Centres[7].Y), 20);
        Fly(c, b, p, [10, 11]);
    });

    /// <summary>Two windlings, one home.</summary>
    public static void Race(SKCanvas canvas, SKRect r) =>
        Draw(canvas, r, Themes.Tide, [[0, 5, 6, 1, 2, 7], [4, 9, 8, 13, 12, 7], [5, 10, 11], [3, 8], [9, 14]], -1, 7, above: (c, b, p) =>
    {
        Fly(c, b, p, [0, 5, 6]);
        var rival = Themes.Tide with { RibbonHead = Themes.Lanterns.RibbonHead, RibbonTail = Themes.Lanterns.RibbonTail };
        Fly(c, b, new(b, rival), [4, 9, 8, 13], Shape.Star);
    });

    static void Draw(SKCanvas canvas, SKRect r, Theme t, int[][] ways, int start, int home, int[]? ice = null,
        Action<SKCanvas, BoardShape, BoardPainter>? above = null)
    {
        using var window = Paper.Squircle(r, 28);
        canvas.Save();
        canvas.ClipTo(window);
        Backdrops.Draw(canvas, t, r, .5f);
        float cell = Math.Min(r.Width * .78f / Columns, r.Height * .72f / Rows);
        var board = SmallBoards.Squares(Columns, Rows, ways).Placed(new(r.MidX, r.MidY - 2), cell);
        var painter = new BoardPainter(board, t);
        painter.DrawStill(canvas, start, ice);
        painter.DrawHome(canvas, board.Centres[home], Shape.Drop);
        above?.Invoke(canvas, board, painter);
        canvas.Restore();
    }

    static void Fly(SKCanvas canvas, BoardShape board, BoardPainter painter, int[] way, Shape shape = Shape.Drop)
    {
        SmallBoards.Fly(canvas, board, painter.Theme, way);
        painter.DrawToken(canvas, board.Centres[way[^1]], shape);
    }
}
