using System.Collections.Immutable;
using System.Numerics;

namespace Windlings.Rules;

/// <summary>
/// A line of the board's picture: straight, or an arc round the board's middle when it has a radius. Degrees run clockwise
/// from three o'clock.
/// </summary>
public readonly record struct Line(Vector2 From, Vector2 To, float Radius = 0, float Start = 0, float Sweep = 0)
{
    public Vector2 Middle => Radius > 0 ? Geometry.Polar(Radius, Start + Sweep / 2) : (From + To) / 2;

    public Line Reversed => new(To, From, Radius, Start + Sweep, -Sweep);
}

/// <summary>
/// Where the cells of a board lie and where their sides run. One unit is the size of a cell: the side of a square, the
/// width of a hexagon or a ring, and about as much for a triangle. x runs to the right, y downwards as on the screen, and
/// the middle of the board is 0.
/// </summary>
public sealed class Geometry(Board board)
{
    /// <summary>The dot in the middle of rings, and the side of a triangle.</summary>
    const float Hub = .45f, TriangleSide = 1 / .62f;
    const float Root3 = 1.7320508f, TriangleHeight = TriangleSide * Root3 / 2, HexaRow = Root3 / 2;

    /// <summary>A cell's corners round its centre, clockwise; each side runs from its corner to the next.</summary>
    sealed record Polygon(ImmutableArray<Direction> Sides, Vector2[] Corners);

    static readonly Polygon Square = new(
        [Direction.Up, Direction.Right, Direction.Down, Direction.Left],
        [new(-.5f, -.5f), new(.5f, -.5f), new(.5f, .5f), new(-.5f, .5f)]);

    static readonly Polygon Hexagon = new(
        [Direction.UpRight, Direction.Right, Direction.RightDown, Direction.DownLeft, Direction.Left, Direction.LeftUp],
        [new(0, -1 / Root3), new(.5f, -.5f / Root3), new(.5f, .5f / Root3), new(0, 1 / Root3), new(-.5f, .5f / Root3), new(-.5f, -.5f / Root3)]);

    static readonly Polygon TriangleUp = new(
        [Direction.Right, Direction.Down, Direction.Left],
        [new(0, -TriangleHeight * 2 / 3), new(TriangleSide / 2, TriangleHeight / 3), new(-TriangleSide / 2, TriangleHeight / 3)]);

    static readonly Polygon TriangleDown = new(
        [Direction.Up, Direction.Right, Direction.Left],
        [new(-TriangleSide / 2, -TriangleHeight / 3), new(TriangleSide / 2, -TriangleHeight / 3), new(0, TriangleHeight * 2 / 3)]);

    static readonly ImmutableArray<Direction> RingSides = [Direction.LeftUp, Direction.Right, Direction.Down, Direction.Left];
    static readonly ImmutableArray<Direction> SplitRingSides = [Direction.LeftUp, Direction.UpRight, Direction.Right, Direction.Down, Direction.Left];

    public static Vector2 Polar(float radius, float degrees)
    {
        (float sin, float cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector2(cos, sin) * radius;
    }

    /// <summary>The sides a cell has, clockwise, whether or not something lies behind them.</summary>
    public ImmutableArray<Direction> Sides(Cell cell) =>
        board.LevelBoardDesign != BoardDesign.Circle ? Shape(cell).Sides
        : board.Behind(cell, Direction.UpRight).Exists ? SplitRingSides : RingSides;

    public bool HasSide(Cell cell, Direction side) => Sides(cell).Contains(side);

    public Vector2 Centre(Cell cell)
    {
        float x = cell.X - (board.mazeColumns + 1) / 2f, y = (board.mazeRows + 1) / 2f - cell.Y;
        switch (board.LevelBoardDesign)
        {
            case BoardDesign.Hexa:
                return new(x + (cell.Y % 2 == 0 ? .25f : -.25f), y * HexaRow);
            case BoardDesign.Triangle:
                // The centre of gravity lies nearer to the flat side.
                return new(x * TriangleSide / 2, (y + (Grid.PointsUp(cell) ? 1 : -1) / 6f) * TriangleHeight);
            case BoardDesign.Circle:
                float width = PlaceWidth(cell);
                return Polar(Hub + cell.X - .5f, PlaceStart(cell) + width / 2);
            default:
                return new(x, y);
        }
    }

    /// <summary>The cell in which a point lies, be it a hole; <see cref="Cell.None"/> beside the board.</summary>
    public Cell CellAt(Vector2 point)
    {
        if (board.LevelBoardDesign != BoardDesign.Circle) return board.allCells.FirstOrDefault(cell => Outline(cell).All(HasOnItsRight));
        int ring = (int)MathF.Ceiling(point.Length() - Hub);
        if (ring < 1 || ring > board.mazeColumns) return Cell.None;
        float turns = MathF.Atan2(point.X, -point.Y) / MathF.Tau + 1;
        return new(ring, (int)(turns * board.GetMazeRow(ring)) % board.GetMazeRow(ring) + 1);

        bool HasOnItsRight(Line side) => Vector2.Cross(side.To - side.From, point - side.From) >= 0;
    }

    /// <summary>Where a side of a cell runs, clockwise round the cell; arcs run clockwise round the board.</summary>
    public Line Side(Cell cell, Direction side)
    {
        if (board.LevelBoardDesign == BoardDesign.Circle) return RingSide(cell, side);
        var shape = Shape(cell);
        int at = shape.Sides.IndexOf(side);
        var centre = Centre(cell);
        return new(centre + shape.Corners[at], centre + shape.Corners[(at + 1) % shape.Corners.Length]);
    }

    /// <summary>A cell's outline: its sides clockwise, each beginning where the last one ended.</summary>
    public IEnumerable<Line> Outline(Cell cell)
    {
        foreach (var side in Sides(cell))
        {
            var line = Side(cell, side);
            yield return line.Radius > 0 && side == Direction.Down ? line.Reversed : line;
        }
    }

    /// <summary>Every wall that stands, once: closed sides, the rim, and the rims of holes.</summary>
    public IEnumerable<Line> Walls()
    {
        foreach (var cell in board.allCells)
        {
            if (board.IsMasked(cell)) continue;
            foreach (var side in Sides(cell))
            {
                var other = board.Behind(cell, side);
                bool drawn = other.Exists && !board.IsMasked(other) && board.IndexOf(other) < board.IndexOf(cell);
                if (!drawn && !board.Leads(cell, side)) yield return Side(cell, side);
            }
        }
    }

    /// <summary>The corners of the smallest box round all cells that are no holes.</summary>
    public (Vector2 Low, Vector2 High) Bounds()
    {
        if (board.LevelBoardDesign == BoardDesign.Circle) return (new(-Hub - board.mazeColumns), new(Hub + board.mazeColumns));
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var cell in board.allCells)
            if (!board.IsMasked(cell))
                foreach (var corner in Shape(cell).Corners)
                    (low, high) = (Vector2.Min(low, Centre(cell) + corner), Vector2.Max(high, Centre(cell) + corner));
        return (low, high);
    }

    /// <summary>How many columns and rows a board has when it has grown to fill an upright window: only one of the two grows.</summary>
    public (int Columns, int Rows) SizeToFill()
    {
        const float room = .82f;        // width by height, the same for every window, so that a level is the same for all who read it
        if (board.LevelBoardDesign == BoardDesign.Circle) return (board.mazeColumns, board.mazeRows);
        (float column, float row, float overlap) = board.LevelBoardDesign switch
        {
            BoardDesign.Hexa => (1f, HexaRow, .5f),
            BoardDesign.Triangle => (TriangleSide / 2, TriangleHeight, 1f),
            _ => (1f, 1f, 0f),
        };
        float width = (board.mazeColumns + overlap) * column, height = board.mazeRows * row;
        return (Math.Clamp(board.mazeColumns + (int)((height * room - width) / column), board.mazeColumns, Board.Longest),
            Math.Clamp(board.mazeRows + (int)((width / room - height) / row), board.mazeRows, Board.Longest));
    }

    Polygon Shape(Cell cell) => board.LevelBoardDesign switch
    {
        BoardDesign.Hexa => Hexagon,
        BoardDesign.Triangle => Grid.PointsUp(cell) ? TriangleUp : TriangleDown,
        _ => Square,
    };

    // ---------- rings: place 1 begins at twelve o'clock ----------

    float PlaceWidth(Cell cell) => 360f / board.GetMazeRow(cell.X);

    float PlaceStart(Cell cell) => (cell.Y - 1) * PlaceWidth(cell) - 90;

    Line RingSide(Cell cell, Direction side)
    {
        float inner = Hub + cell.X - 1, outer = inner + 1, from = PlaceStart(cell), width = PlaceWidth(cell);
        float half = board.Behind(cell, Direction.UpRight).Exists ? width / 2 : width;
        return side switch
        {
            Direction.Left => new(Polar(inner, from), Polar(outer, from)),
            Direction.Right => new(Polar(outer, from + width), Polar(inner, from + width)),
            Direction.Down => Arc(inner, from, width),
            Direction.LeftUp => Arc(outer, from, half),
            _ => Arc(outer, from + half, half),
        };
    }

    static Line Arc(float radius, float start, float sweep) =>
        new(Polar(radius, start), Polar(radius, start + sweep), radius, start, sweep);
}
