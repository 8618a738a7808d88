namespace Windlings.Rules;

/// <summary>
/// A cannon on a wall, as its level places it. It waits <paramref name="delay"/> seconds, takes <see cref="Fuse"/> to fire,
/// and waits again when the shot has burst on the first wall. A speed of 1 is <see cref="Pace.CellsPerSpeed"/> cells a second.
/// </summary>
/// <param name="dir">The wall that carries the cannon; the shot flies away from it.</param>
public sealed record Trap(Cell cell, TrapDirection dir, float speed = 1, float delay = 1)
{
    /// <summary>Seconds between the cannon's sign and the shot.</summary>
    public const float Fuse = .3f;

    /// <summary>The cells that a shot crosses, the cannon's own first; none for a cannon that never fires.</summary>
    public IReadOnlyList<Cell> Track(Board board)
    {
        var flight = dir.Flight();
        if (speed <= 0 || !board.Geometry.HasSide(cell, flight)) return [];
        var track = new List<Cell> { cell };
        while (board.Leads(track[^1], flight) && board.Behind(track[^1], flight) is var next && next != cell) track.Add(next);
        return track;
    }
}
