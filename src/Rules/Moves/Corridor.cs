namespace Windlings.Rules;

/// <summary>
/// Where one swipe takes the token: along the corridor and round its bends, to the next choice. Ice carries it straight
/// over a choice, a teleporter sends it on from the other end, the goal always ends the walk.
/// </summary>
public static class Corridor
{
    static readonly SideSet Outwards = default(SideSet).With(Direction.UpRight).With(Direction.LeftUp);

    public static Walk Follow(Board board, Cell from, Direction swipe)
    {
        var steps = new List<Step>();
        Follow(board, from, swipe, steps);
        return new Walk(from, steps);
    }

    /// <summary>
    /// Fills a list that is used again and again, for searches that look at many walks. False when the corridor closes on
    /// itself, so that the walk would never end.
    /// </summary>
    internal static bool Follow(Board board, Cell from, Direction swipe, List<Step> steps)
    {
        steps.Clear();
        if (from == board.lastEndPoint && !board.isBonusLevel) return true;
        Span<SideSet> been = stackalloc SideSet[board.allCells.Length];
        Cell at = from;
        for (var side = swipe; board.Leads(at, side);)
        {
            Cell next = board.Behind(at, side);
            ref var headings = ref been[board.IndexOf(next)];
            if (headings.Has(side)) return false;
            headings = headings.With(side);
            steps.Add(new Step(next, side));
            if (next == board.lastEndPoint) return true;

            if (board.TeleportMatch(next) is { Exists: true } twin)
            {
                steps.Add(new Step(twin, Direction.NotDefined, Jumps: true));
                if (twin == board.lastEndPoint) return true;
                (at, side) = (twin, WayFromGate(board, twin));
            }
            else (at, side) = (next, WayOn(board, next, side, board.WayBack(at, side)));
        }
        return true;
    }

    /// <summary>The only way on beats ice; at a choice, ice carries straight on.</summary>
    static Direction WayOn(Board board, Cell at, Direction heading, Direction back)
    {
        var ways = WithoutPockets(board, at, board.ExitsOf(at).Without(back));
        if (ways.Count == 1 || !board.IsIce(at)) return ways.Only;
        if (board.LevelBoardDesign == BoardDesign.Circle && Outwards.Has(heading)) return ways.And(Outwards).Only;
        return ways.Has(heading) ? heading : Direction.NotDefined;
    }

    /// <summary>A teleporter leads on when its cell has a single way out.</summary>
    static Direction WayFromGate(Board board, Cell gate)
    {
        var ways = board.ExitsOf(gate);
        foreach (Direction side in Directions.All)
            if (ways.Has(side) && (!IsOneStep(board, gate, side) || board.Behind(gate, side) == board.TeleportMatch(gate)))
                ways = ways.Without(side);
        return ways.Only;
    }

    /// <summary>On triangle boards, cells with a single open side are no choice: the token passes them by.</summary>
    static SideSet WithoutPockets(Board board, Cell at, SideSet ways)
    {
        if (board.LevelBoardDesign != BoardDesign.Triangle || ways.Count < 2) return ways;
        foreach (Direction side in Directions.All)
            if (ways.Has(side) && !GoesOn(board, board.Behind(at, side))) ways = ways.Without(side);
        return ways;
    }

    /// <summary>Whether there is a reason to enter a cell: it leads on, or it is the goal or a teleporter.</summary>
    static bool GoesOn(Board board, Cell cell) => board.Exits(cell) > 1 || cell == board.lastEndPoint || board.TeleportMatch(cell).Exists;

    /// <summary>Whether one can step out on this side without being carried on by ice.</summary>
    internal static bool IsOneStep(Board board, Cell cell, Direction side) =>
        board.Leads(cell, side) && board.Behind(cell, side) is var next && (!board.IsIce(next) || next == board.lastEndPoint || !board.Leads(next, side));

    /// <summary>Whether the cell is a junction, where a token that follows the corridor has to choose.</summary>
    public static bool IsChoice(Board board, Cell cell) => WithoutPockets(board, cell, board.ExitsOf(cell)).Count > 2;

    /// <summary>Whether a way out of a cell deserves a marker: it goes on for two steps at least.</summary>
    public static bool GoesFar(Board board, Cell cell, Direction side)
    {
        if (!board.Leads(cell, side)) return false;
        Cell next = board.Behind(cell, side);
        if (!GoesOn(board, next) || next == board.TeleportMatch(cell)) return false;
        foreach (Direction on in Directions.All)
            if (on != board.WayBack(cell, side) && board.Leads(next, on) && GoesOn(board, board.Behind(next, on))) return true;
        return false;
    }
}
