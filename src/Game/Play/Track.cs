using System.Numerics;
using System.Runtime.InteropServices;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// The line through a row of cells: round every bend, along every ring. Whatever flies through the maze and whatever is
/// drawn along a way lies on it. Measured in cells from its start, x to the right and y downwards as the board is.
/// </summary>
public sealed class Track
{
    /// <summary>Points for each cell of length.</summary>
    const int Fine = 12;

    readonly List<Vector2> sharp = [], points = [];
    readonly List<float> lengths = [];
    readonly List<int> cells = [];

    /// <summary>Where the line breaks off and goes on elsewhere, as at a teleporter: the points that begin a piece.</summary>
    readonly List<int> pieces = [];

    public ReadOnlySpan<Vector2> Points => CollectionsMarshal.AsSpan(points);

    /// <summary>The way from the start to each point.</summary>
    public IReadOnlyList<float> Lengths => lengths;

    /// <summary>Its unbroken pieces, from the first point to the one after the last.</summary>
    public int PieceCount => pieces.Count;
    public Range Piece(int piece) => pieces[piece]..(piece + 1 < pieces.Count ? pieces[piece + 1] : points.Count);
    public float Length => lengths.Count > 0 ? lengths[^1] : 0;

    /// <summary>How far along the line the cell lies that was laid as number <paramref name="cell"/>.</summary>
    public float Mark(int cell) => lengths[cells[cell]];

    /// <summary>Lays the line anew. It reuses its memory, so that it can follow something that moves.</summary>
    public void Lay(Board board, IReadOnlyList<Cell> way)
    {
        sharp.Clear();
        cells.Clear();
        pieces.Clear();
        for (int i = 0; i < way.Count; i++)
        {
            if (i > 0 && board.Leads(way[i - 1], board.GetDirectionOfNextCell(way[i - 1], way[i]))) Step(board, way[i - 1], way[i]);
            else
            {
                pieces.Add(sharp.Count);
                sharp.Add(board.Geometry.Centre(way[i]));
            }
            cells.Add(sharp.Count - 1);
        }
        Round(Bend(board.LevelBoardDesign));
    }

    /// <summary>Where one is after a way, and where one is heading.</summary>
    public (Vector2 At, Vector2 Heading) After(float way)
    {
        int next = Next(way);
        if (next == 0) return (points[0], Heading(0));
        float t = Math.Clamp((way - lengths[next - 1]) / MathF.Max(lengths[next] - lengths[next - 1], 1e-6f), 0, 1);
        return (Vector2.Lerp(points[next - 1], points[next], t), Heading(next - 1));
    }

    /// <summary>The first point that lies farther on than a way, or the last one.</summary>
    public int Next(float way)
    {
        int at = lengths.BinarySearch(way);
        return Math.Clamp(at < 0 ? ~at : at + 1, 0, Math.Max(0, points.Count - 1));
    }

    Vector2 Heading(int at)
    {
        var way = points[Math.Min(at + 1, points.Count - 1)] - points[Math.Max(at - 1, 0)];
        return way == default ? default : Vector2.Normalize(way);
    }

    // ---------- the way from centre to centre ----------

    void Step(Board board, Cell from, Cell to)
    {
        Vector2 a = board.Geometry.Centre(from), b = board.Geometry.Centre(to);
        if (board.LevelBoardDesign != BoardDesign.Circle) { Line(a, b); return; }
        // Along the inner ring to the door, which lies before the middle of the outer cell, and straight through it.
        float inner = MathF.Min(a.Length(), b.Length());
        Vector2 door = a.Length() > b.Length() ? a : b;
        door *= inner / door.Length();
        if (from.X > to.X) Line(a, door);
        Arc(from.X > to.X ? door : a, from.X < to.X ? door : b);
        if (from.X < to.X) Line(door, b);
    }

    void Line(Vector2 from, Vector2 to)
    {
        int count = Math.Max(1, (int)MathF.Round(Vector2.Distance(from, to) * Fine));
        for (int i = 1; i <= count; i++) sharp.Add(Vector2.Lerp(from, to, (float)i / count));
    }

    void Arc(Vector2 from, Vector2 to)
    {
        float angle = MathF.Atan2(from.Y, from.X), turn = MathF.IEEERemainder(MathF.Atan2(to.Y, to.X) - angle, MathF.Tau), radius = from.Length();
        int count = (int)MathF.Round(MathF.Abs(turn) * radius * Fine);
        for (int i = 1; i <= count; i++)
        {
            var (sin, cos) = MathF.SinCos(angle + turn * i / count);
            sharp.Add(new Vector2(cos, sin) * radius);
        }
    }

    // ---------- bends ----------

    /// <summary>How far from a corner its bend begins. Triangles turn in every cell; there it evens out the zigzag.</summary>
    static float Bend(BoardDesign design) => design == BoardDesign.Triangle ? .8f : .42f;

    /// <summary>Every point becomes the mean of its neighbourhood, which turns corners into bends and leaves the ends where they are.</summary>
    void Round(float bend)
    {
        points.Clear();
        lengths.Clear();
        int reach = (int)MathF.Round(bend * Fine);
        for (int piece = 0; piece < pieces.Count; piece++)
        {
            int first = pieces[piece], last = (piece + 1 < pieces.Count ? pieces[piece + 1] : sharp.Count) - 1;
            for (int i = first; i <= last; i++)
            {
                int near = Math.Min(reach, Math.Min(i - first, last - i));
                var sum = Vector2.Zero;
                for (int k = i - near; k <= i + near; k++) sum += sharp[k];
                var point = sum / (2 * near + 1);
                lengths.Add(i == 0 ? 0 : lengths[^1] + (i == first ? 0 : Vector2.Distance(points[^1], point)));
                points.Add(point);
            }
        }
    }
}
