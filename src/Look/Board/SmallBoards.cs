namespace Windlings.Look;

/// <summary>Boards of a few squares for pictures that explain something or show a theme. Real ones come from the rules.</summary>
static class SmallBoards
{
    /// <summary>Tiles are numbered by rows from the upper left. Between the tiles of a way all walls are open.</summary>
    public static BoardShape Squares(int columns, int rows, params ReadOnlySpan<int[]> ways)
    {
        var open = new HashSet<(int, int)>();
        foreach (var way in ways)
            for (int i = 1; i < way.Length; i++) open.Add((Math.Min(way[i - 1], way[i]), Math.Max(way[i - 1], way[i])));
        var tiles = new List<BoardTile>();
        var walls = new List<BoardLine>();
        for (int i = 0; i < columns * rows; i++)
        {
            int column = i % columns, row = i / columns;
            float x = column - columns / 2f, y = row - rows / 2f;
            SKPoint a = new(x, y), b = new(x + 1, y), c = new(x + 1, y + 1), d = new(x, y + 1);
            tiles.Add(new(new(x + .5f, y + .5f), [new(a, b), new(b, c), new(c, d), new(d, a)]));
            if (row == 0) walls.Add(new(a, b));
            if (column == 0) walls.Add(new(d, a));
            if (column == columns - 1 || !open.Contains((i, i + 1))) walls.Add(new(b, c));
            if (row == rows - 1 || !open.Contains((i, i + columns))) walls.Add(new(c, d));
        }
        return new(BoardPattern.Squares, 1, tiles, walls);
    }

    static readonly int[] SampleWay = [0, 1, 4, 3, 6, 7];
    static readonly BoardShape Nine = Squares(3, 3, SampleWay, [2, 5, 8, 7]);

    /// <summary>Nine tiles with one short way: how a theme and a windling look.</summary>
    public static void Sample(SKCanvas canvas, float x, float y, float size, Theme t, Shape shape = Shape.Drop)
    {
        var board = Nine.Placed(new(x, y), size / 3.8f);
        var painter = new BoardPainter(board, t);
        painter.DrawStill(canvas);
        Fly(canvas, board, t, SampleWay);
        painter.DrawToken(canvas, board.Centres[7], shape);
    }

    /// <summary>Nine tiles without anything on them, as small as a stamp.</summary>
    public static void Stamp(SKCanvas canvas, float x, float y, float size, Theme t) =>
        new BoardPainter(Nine.Placed(new(x, y), size / 3.8f), t).DrawStill(canvas);

    /// <summary>The ribbon of a windling that came by some tiles.</summary>
    public static void Fly(SKCanvas canvas, BoardShape board, Theme t, params ReadOnlySpan<int> way)
    {
        using var line = Way(board, way);
        Ribbon.Draw(canvas, line, board.Body, t);
    }

    /// <summary>From centre to centre, with a round bend at each.</summary>
    public static SKPath Way(BoardShape board, params ReadOnlySpan<int> way)
    {
        const float bend = .42f;
        using var line = new SKPathBuilder();
        line.MoveTo(board.Centres[way[0]]);
        for (int i = 1; i < way.Length - 1; i++)
        {
            SKPoint before = board.Centres[way[i - 1]], here = board.Centres[way[i]], after = board.Centres[way[i + 1]];
            line.LineTo(Between(here, before));
            line.QuadTo(here, Between(here, after));
        }
        line.LineTo(board.Centres[way[^1]]);
        return line.Detach();

        static SKPoint Between(SKPoint a, SKPoint b) => new(a.X + (b.X - a.X) * bend, a.Y + (b.Y - a.Y) * bend);
    }
}
