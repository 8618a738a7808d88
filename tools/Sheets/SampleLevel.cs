using System.Numerics;
using SkiaSharp;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Sheets;

/// <summary>A maze with something of everything on it, to see how it looks.</summary>
sealed class SampleLevel
{
    public static readonly BoardShape OneCell = new Board(BoardDesign.Square, 1, 1).Shape();

    readonly Board board;
    readonly List<Cell> way;

    public SampleLevel(BoardDesign design, int columns, int rows, int seed = 4)
    {
        board = new(design, columns, rows);
        Carver.MazeGenerateAlgo(board, [board.allCells], 0, new Random(seed));
        var start = board.allCells[0];
        var home = board.allCells.MaxBy(cell => Way(start, cell).Count);
        way = Way(start, home);
        Shape = board.Shape();
    }

    public BoardShape Shape { get; }

    List<Cell> Way(Cell from, Cell to)
    {
        var back = new Dictionary<Cell, Cell> { [from] = from };
        var queue = new Queue<Cell>([from]);
        while (queue.TryDequeue(out var cell) && cell != to)
            foreach (var side in Directions.All)
                if (board.Leads(cell, side) && back.TryAdd(board.Behind(cell, side), cell)) queue.Enqueue(board.Behind(cell, side));
        List<Cell> way = [to];
        while (way[^1] != from) way.Add(back[way[^1]]);
        way.Reverse();
        return way;
    }

    /// <summary>As large as a room allows, sheet and all.</summary>
    public BoardShape Fitted(SKRect room, bool lying)
    {
        float width = Shape.Bounds.Width + 2 * Shape.Rim, height = Shape.Bounds.Height + 2 * Shape.Rim;
        if (lying) (width, height) = (height, width);
        return Shape.Placed(new(room.MidX, room.MidY), Math.Min(room.Width / width, room.Height / height), lying);
    }

    public int[] Numbers(int from, int to) => [.. way[from..Math.Min(to, way.Count)].Select(board.IndexOf)];

    /// <summary>A line along the first part of the way, its corners cut.</summary>
    public Vector2[] Line(BoardShape shape, int cells)
    {
        var points = new List<Vector2>();
        int[] numbers = Numbers(0, cells);
        for (int i = 1; i < numbers.Length; i++)
            for (int k = 0; k < 12; k++) points.Add(Vector2.Lerp(shape.Centres[numbers[i - 1]], shape.Centres[numbers[i]], k / 12f));
        points.Add(shape.Centres[numbers[^1]]);
        return [.. points.Select((_, i) =>
        {
            int near = Math.Min(5, Math.Min(i, points.Count - 1 - i));
            return points[(i - near)..(i + near + 1)].Aggregate(Vector2.Add) / (2 * near + 1);
        })];
    }

    public void Draw(SKCanvas canvas, SKRect room, Theme t, Shapes.Kind kind = Shapes.Kind.Drop, bool lying = false, float flown = .55f)
    {
        var shape = Fitted(room, lying);
        var painter = new BoardPainter(shape, t);
        int here = (int)((way.Count - 1) * flown);
        SKPoint At(int i) => shape.Centres[board.IndexOf(way[i])];
        painter.DrawStill(canvas, board.IndexOf(way[0]), Numbers(here + 3, here + 7));
        painter.DrawHome(canvas, At(way.Count - 1), kind);
        var ends = board.allCells.Where(cell => board.Exits(cell) == 1 && !way.Contains(cell))
            .Select(cell => shape.Centres[board.IndexOf(cell)]).ToArray();
        for (int i = 0; i < ends.Length && i < 7; i++)
        {
            if (i < 4) painter.DrawWhirl(canvas, ends[i], i / 2, 20);
            else if (i == 4) painter.DrawBurr(canvas, ends[i], 12);
            else if (i == 5) painter.DrawPod(canvas, ends[i], 0, .5f);
            else painter.DrawCoin(canvas, ends[i]);
        }
        painter.DrawHints(canvas, Numbers(here, here + 8));
        using (var ribbon = new Ribbon()) ribbon.Lay(canvas, Line(shape, here + 1), shape.Body, t);
        painter.DrawToken(canvas, At(here), kind);
    }
}
