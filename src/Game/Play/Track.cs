using System.Numerics;
using System.Runtime.InteropServices;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// The line through a row of cells: round every bend, along every ring. Whatever flies through the maze and whatever is
/// drawn along a way lies on it. Measured in cells from its start, x to the right and y downwards as the board is.
/// </summary>
/// <param name="cutsShort">On rings it doesn't visit the middle of a wide cell only to turn back from there.</param>
public sealed class Track(bool cutsShort = true)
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
            var to = board.Geometry.Centre(way[i]);
            if (!IsJoined(board, way, i))
            {
                pieces.Add(sharp.Count);
                sharp.Add(to);
            }
            else if (board.LevelBoardDesign != BoardDesign.Circle) Line(sharp[^1], to);
            else RingStep(sharp[^1], cutsShort && IsJoined(board, way, i + 1) ? Turning(board, way[i - 1], way[i], way[i + 1]) : to, way[i].X - way[i - 1].X);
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

    /// <summary>Whether a passage leads to a cell of a way from the one before it.</summary>
    static bool IsJoined(Board board, IReadOnlyList<Cell> way, int at) =>
        at > 0 && at < way.Count && board.Leads(way[at - 1], board.GetDirectionOfNextCell(way[at - 1], way[at]));

    /// <summary>Where one crosses a cell of a ring: in its middle, or at the nearer door if both lie to one side of that.</summary>
    static Vector2 Turning(Board board, Cell before, Cell cell, Cell after)
    {
        var middle = board.Geometry.Centre(cell);
        float enters = Aside(before), leaves = Aside(after);
        return enters * leaves > 0 ? Vector2.Transform(middle, Matrix3x2.CreateRotation(MathF.MinMagnitude(enters, leaves))) : middle;

        float Aside(Cell other) => other.X < cell.X ? 0 : Turn(middle, board.Geometry.Centre(other));
    }

    /// <summary>Along the inner ring to the door, which lies before the middle of the outer cell, and straight through it.</summary>
    void RingStep(Vector2 from, Vector2 to, int outwards)
    {
        var door = outwards < 0 ? from * (to.Length() / from.Length()) : to * (from.Length() / to.Length());
        if (outwards < 0) Line(from, door);
        Arc(outwards < 0 ? door : from, outwards > 0 ? door : to);
        if (outwards > 0) Line(door, to);
    }

    /// <summary>The short way round the middle of the board, in radians.</summary>
    static float Turn(Vector2 from, Vector2 to) => MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to));

    void Line(Vector2 from, Vector2 to)
    {
        int count = Math.Max(1, (int)MathF.Round(Vector2.Distance(from, to) * Fine));
        for (int i = 1; i <= count; i++) sharp.Add(Vector2.Lerp(from, to, (float)i / count));
    }

    void Arc(Vector2 from, Vector2 to)
    {
        float angle = MathF.Atan2(from.Y, from.X), turn = Turn(from, to), radius = from.Length();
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
