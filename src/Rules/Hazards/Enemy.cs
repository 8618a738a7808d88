namespace Windlings.Rules;

/// <summary>
/// A creature as its level places it: where it begins, how fast it walks (1 is <see cref="Pace.CellsPerSpeed"/> cells a
/// second, 0 stands still), and how many cells it may stray to each side; -1 is as far as the board goes.
/// </summary>
public sealed record Enemy(Cell cCell, float speed = 1, int limitLeft = -1, int limitRight = -1, int limitUp = -1, int limitDown = -1)
{
    public bool HasLimits => this is not { limitLeft: -1, limitRight: -1, limitUp: -1, limitDown: -1 };

    /// <summary>
    /// The cells it may walk on: those within its limits that it can reach without leaving them. One without any limit has
    /// the whole board.
    /// </summary>
    public IReadOnlyList<Cell> Area(Board board)
    {
        if (!HasLimits) return [.. board.allCells.Where(cell => !board.IsMasked(cell))];
        var within = new bool[board.allCells.Length];
        foreach (var cell in Limits(board)) within[board.IndexOf(cell)] = true;
        within[board.IndexOf(cCell)] = false;
        var area = new List<Cell> { cCell };
        for (int i = 0; i < area.Count; i++)
            foreach (Direction side in Directions.All)
                if (board.Leads(area[i], side) && board.Behind(area[i], side) is var next && within[board.IndexOf(next)])
                {
                    within[board.IndexOf(next)] = false;
                    area.Add(next);
                }
        return area;
    }

    IEnumerable<Cell> Limits(Board board)
    {
        int own = board.GetMazeRow(cCell.X);
        (int left, int right) = Range(cCell.X, limitLeft, limitRight, board.mazeColumns);
        (int down, int up) = Range(cCell.Y, limitDown, limitUp, own);
        for (int x = Math.Max(left, 1); x <= Math.Min(right, board.mazeColumns); x++)
            for (int y = down; y <= up; y++)
                foreach (int place in board.LevelBoardDesign == BoardDesign.Circle ? Grid.Places(y, own, board.GetMazeRow(x)) : [y])
                    if (board.Has(new(x, place))) yield return new(x, place);
    }

    /// <summary>Rings have no end: there the limits may reach past the first and the last place.</summary>
    static (int Low, int High) Range(int at, int before, int after, int size) =>
        (before == -1 ? 0 : at - Math.Clamp(before, 0, size), after == -1 ? size : at + Math.Clamp(after, 0, size));
}
