namespace Windlings.Rules;

/// <summary>
/// The way home on one board, for the hint, the opponent and the lessons. Every way it gives can be swiped, and it remembers
/// them, so that one hint goes on where the last one led.
/// </summary>
public sealed class Solver(Board board)
{
    readonly Dictionary<Cell, ArraySegment<Cell>> given = [];
    Cell[] solution = CellsOf(board, board.lastStartPoint);

    /// <summary>The shortest way from the start that it has come across.</summary>
    public IReadOnlyList<Cell> MazeSolutionForThisLevel => solution;

    /// <summary>Every cell from one to the goal, both included; none when there is no way.</summary>
    public IReadOnlyList<Cell> MazeSolveAlgo(Cell from)
    {
        var way = Splice(CellsOf(board, from));

        // Seen from another cell the walls may lead the other way round. Whoever obeyed each time would go to and fro for ever.
        if (given.TryGetValue(from, out var rest) && rest.Count < way.Length && Corridor.Along(board, rest).Count > 0) return rest;
        for (int i = 0; i < way.Length; i++)
            if (!given.TryGetValue(way[i], out rest) || rest.Count > way.Length - i) given[way[i]] = new(way, i, way.Length - i);
        return way;
    }

    /// <summary>
    /// The way for a hint. One along the wall can lead far round, so the search's is taken where it needs fewer swipes or steps.
    /// </summary>
    public IReadOnlyList<Cell> BestWay(Cell from)
    {
        var usual = MazeSolveAlgo(from);
        var searched = Search(board, from);
        var cells = CellsOf(from, searched);
        bool better = (searched.Count, cells.Length).CompareTo((Corridor.Along(board, usual).Count, usual.Count)) < 0;
        return better && searched.Count > 0 ? cells : usual;
    }

    /// <summary>From where a way meets the solution, the shorter rest serves both, if one can turn into it there.</summary>
    Cell[] Splice(Cell[] way)
    {
        int here = Array.FindIndex(way, solution.ToHashSet().Contains);
        if (here < 0) return way;
        int there = Array.IndexOf(solution, way[here]);
        int longer = way.Length - here - (solution.Length - there);
        if (longer > 0) return Join(way.AsSpan(..here), solution.AsSpan(there..)) ?? way;
        if (longer < 0) solution = Join(solution.AsSpan(..there), way.AsSpan(here..)) ?? solution;
        return way;
    }

    Cell[]? Join(ReadOnlySpan<Cell> beginning, ReadOnlySpan<Cell> rest)
    {
        Cell[] way = [.. beginning, .. rest];
        return Corridor.Along(board, way).Count > 0 ? way : null;
    }

    static Cell[] CellsOf(Board board, Cell from) =>
        FindWay(board, from) is var way && (way.Count > 0 || from == board.lastEndPoint) ? CellsOf(from, way) : [];

    static Cell[] CellsOf(Cell from, IReadOnlyList<Walk> way) => [from, .. way.SelectMany(walk => walk.Steps).Select(step => step.Cell)];

    /// <summary>
    /// The swipes from a cell to the goal, found afresh; none when there is no way. Of the two ways along the wall the
    /// shorter one is taken, the clockwise one in a tie. Where both fail, or meet ice or a teleporter, all stops are searched.
    /// </summary>
    public static IReadOnlyList<Walk> FindWay(Board board, Cell from)
    {
        IReadOnlyList<Cell>[] paths = [WallFollower.ClockWisePath(board, from), WallFollower.AntiClockWisePath(board, from)];
        foreach (var path in paths.OrderBy(path => path.Count))
            if (!path.Any(board.IsIce) && Corridor.Along(board, path) is { Count: > 0 } way) return way;
        return Search(board, from);
    }

    /// <summary>
    /// The fewest swipes from a cell to the goal. For those who ask anew at every stop: on a maze with loops, the ways along the wall
    /// could lead them to and fro for ever.
    /// </summary>
    public static IReadOnlyList<Walk> Search(Board board, Cell from) => new Stops(board, from).WayTo(board.lastEndPoint);
}
