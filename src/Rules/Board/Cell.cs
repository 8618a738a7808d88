using System.Globalization;

namespace Windlings.Rules;

/// <summary>
/// One place on a board: column and row, or ring and place in the ring, counted from 1. Columns run to the right, rows
/// upwards, rings outwards, places clockwise from twelve. What lies there is asked of the <see cref="Board"/>.
/// </summary>
public readonly record struct Cell(int X, int Y)
{
    /// <summary>No cell at all.</summary>
    public static Cell None => default;

    public bool Exists => X > 0;

    /// <summary>The cell's name, as matches send it: "3-5".</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X}-{Y}");
}

/// <summary>What two neighbouring cells share. Whether one can pass is asked of the board.</summary>
/// <param name="Side">The side of the first cell on which the second lies.</param>
public readonly record struct Wall(Cell FirstCell, Direction Side, Cell SecondCell);

/// <summary>Two cells that send the token to each other.</summary>
public readonly record struct Teleporter(Cell Cell1, Cell Cell2);
