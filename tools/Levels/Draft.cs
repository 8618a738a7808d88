using System.Numerics;
using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>A board in the making, with what its makers ask again and again: which cells it has and where they lie.</summary>
public sealed class Draft
{
    /// <summary>Places are rounded, so that no machine's sines change a level.</summary>
    const double Grain = 1000;

    readonly Vector2 _middle;
    readonly (double X, double Y)[] _places;

    public Draft(Board board)
    {
        Board = board;
        Cells = [.. board.allCells.Where(cell => !board.IsMasked(cell))];
        var (low, high) = board.Geometry.Bounds();
        _middle = (low + high) / 2;
        _places = [.. board.allCells.Select(cell => Place(board.Geometry.Centre(cell)))];
    }

    Draft(Draft other)
    {
        Board = other.Board.Resized(other.Board.mazeColumns, other.Board.mazeRows);
        (Cells, _middle, _places) = (other.Cells, other._middle, other._places);
    }

    public Board Board { get; }

    /// <summary>All cells but the holes.</summary>
    public Cell[] Cells { get; }

    public Draft Copy() => new(this);

    /// <summary>A cell's place, counted in cells from the board's middle, y upwards.</summary>
    public (double X, double Y) Place(Cell cell) => _places[Board.IndexOf(cell)];

    public (double X, double Y) Place(Vector2 at) => (Round(at.X - _middle.X), -Round(at.Y - _middle.Y));

    public double Distance(Cell a, Cell b) => Distance(Place(a), Place(b));

    public static double Distance((double X, double Y) a, (double X, double Y) b) =>
        Math.Sqrt((a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y));

    public double FromMiddle(Cell cell) => Distance(Place(cell), (0, 0));

    /// <summary>The neighbour on a side, wherever walls stand, if it belongs to the maze.</summary>
    public Cell Beside(Cell cell, Direction side) =>
        Board.Behind(cell, side) is { Exists: true } other && !Board.IsMasked(other) ? other : Cell.None;

    public IEnumerable<Direction> OpenSides(Cell cell)
    {
        for (var side = Direction.Up; side < Direction.NotDefined; side++)
            if (Board.Leads(cell, side)) yield return side;
    }

    /// <summary>The cells behind a cell's open sides.</summary>
    public IEnumerable<Cell> Next(Cell cell) => OpenSides(cell).Select(side => Board.Behind(cell, side));

    /// <summary>Everything that steps lead to, nearest first. Without <paramref name="next"/> they go through open sides.</summary>
    public List<Cell> Spread(Cell from, Func<Cell, IEnumerable<Cell>>? next = null)
    {
        var seen = new HashSet<Cell> { from };
        List<Cell> reached = [from];
        for (int i = 0; i < reached.Count; i++)
            foreach (var cell in (next ?? Next)(reached[i]))
                if (seen.Add(cell)) reached.Add(cell);
        return reached;
    }

    /// <summary>For each cell the cell that lies where <paramref name="move"/> puts it, or <see cref="Cell.None"/>.</summary>
    public Cell[] Twins(Func<double, double, (double X, double Y)> move)
    {
        var places = Cells.ToDictionary(cell => Spot(Place(cell)));
        return [.. Board.allCells.Select(cell => places.GetValueOrDefault(Spot(move(Place(cell).X, Place(cell).Y))))];
    }

    static (int, int) Spot((double X, double Y) at) => ((int)Math.Round(at.X * 8), (int)Math.Round(at.Y * 8));

    static double Round(float at) => Math.Round(at * Grain) / Grain;
}
