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

    /// <summary>The swipes that lead through a row of cells; none if ice or a teleporter would take the token elsewhere.</summary>
    public static IReadOnlyList<Walk> Along(Board board, IReadOnlyList<Cell> way)
    {
        var walks = new List<Walk>();
        for (int at = 0; at + 1 < way.Count;)
        {
            var walk = Follow(board, way[at], board.GetDirectionOfNextCell(way[at], way[at + 1]));
            if (walk.IsEmpty) return [];
            for (int i = 0; i < walk.Steps.Count; i++)
                if (++at == way.Count || way[at] != walk.Steps[i].Cell) return [];
            walks.Add(walk);
        }
        return walks;
    }

    /// <summary>
    /// Fills a list that is used again and again, for searches that look at many walks. False when the corridor closes on
    /// itself, so that the walk would never end.
    /// </summary>
    internal static bool Follow(Board board, Cell from, Direction swipe, List<Step> steps)
    {
        steps.Clear();
        if (!board.Leads(from, swipe) || from == board.lastEndPoint && !board.isBonusLevel) return true;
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
            if (ways.Has(side) && !havePathAhead(board, board.Behind(at, side))) ways = ways.Without(side);
        return ways;
    }

    /// <summary>Whether there is a reason to enter a cell: it leads on, or it is the goal or a teleporter.</summary>
    static bool havePathAhead(Board board, Cell cell) => board.Exits(cell) > 1 || cell == board.lastEndPoint || board.isTeleporterGate(cell);

    /// <summary>Whether one can step out on this side without being carried on by ice.</summary>
    internal static bool IsOneStep(Board board, Cell cell, Direction side) =>
        board.Leads(cell, side) && board.Behind(cell, side) is var next && (!board.IsIce(next) || next == board.lastEndPoint || !board.Leads(next, side));

    /// <summary>Whether the cell is no junction, so that a token that follows the corridor has nothing to choose.</summary>
    public static bool IsSinglePath(Board board, Cell cell) => WithoutPockets(board, cell, board.ExitsOf(cell)).Count < 3;

    /// <summary>Whether a way out of a cell deserves a marker: it leads right home, or goes on for two steps at least.</summary>
    public static bool havePathAheadForTwoSteps(Board board, Cell cell, Direction side)
    {
        if (!board.Leads(cell, side)) return false;
        Cell next = board.Behind(cell, side);
        if (next == board.lastEndPoint) return true;
        if (!havePathAhead(board, next) || next == board.TeleportMatch(cell)) return false;
        foreach (Direction on in Directions.All)
            if (on != board.WayBack(cell, side) && board.Leads(next, on) && havePathAhead(board, board.Behind(next, on))) return true;
        return false;
    }
}
