namespace Windlings.Rules;

/// <summary>The ribbon behind the token: a string that grows with each new cell and winds back where the token returns.</summary>
public sealed class Trail
{
    readonly List<Cell> _cells = [];

    /// <summary>From the oldest cell to the one the token stands on.</summary>
    public IReadOnlyList<Cell> CurruntTraversedPath => _cells;

    public void TraversedPathProcess(Cell cell)
    {
        int at = _cells.IndexOf(cell);
        if (at < 0) _cells.Add(cell);
        else _cells.RemoveRange(at + 1, _cells.Count - at - 1);
    }

    /// <summary>The loop that a step to a cell would close, from there to there; none for a new cell or a step back.</summary>
    public Cell[] LoopTo(Cell cell) => _cells.IndexOf(cell) is var at and >= 0 && at < _cells.Count - 2 ? [.. _cells[at..], cell] : [];
}
