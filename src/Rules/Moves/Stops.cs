namespace Windlings.Rules;

/// <summary>A place where the token can come to rest, and where swipes take it from there.</summary>
/// <param name="Swipes">How many swipes it takes to get here.</param>
/// <param name="Ways">For each swipe that moves the token: its side, the number of the stop it ends on, its steps.</param>
public sealed record Stop(Cell Cell, int Swipes, IReadOnlyList<(Direction Side, int To, int Steps)> Ways);

/// <summary>
/// Every stop that swipes can reach from a cell, nearest first. The graph on which levels are solved, proved and measured:
/// a way through it is one that a player can really swipe.
/// </summary>
public sealed class Stops
{
    readonly record struct Arrival(int From, Direction Swipe, int Swipes, int Steps);

    readonly Board _board;
    readonly List<Stop> _stops = [];
    readonly int[] _numbers;                // cell to stop, 0 for none yet, else the number and 1
    readonly List<Arrival> _arrivals = [default];

    public Stops(Board board, Cell start)
    {
        _board = board;
        _numbers = new int[board.Cells.Length];
        _numbers[board.IndexOf(start)] = 1;
        var cells = new List<Cell> { start };
        var steps = new List<Step>();
        var ways = new List<(Direction, int, int)>();
        for (int at = 0; at < cells.Count; at++)
        {
            ways.Clear();
            foreach (var side in Clockwise)
            {
                Corridor.Follow(board, cells[at], side, steps);
                if (steps.Count == 0 || steps[^1].Cell == cells[at]) continue;
                ref int number = ref _numbers[board.IndexOf(steps[^1].Cell)];
                var arrival = new Arrival(at, side, _arrivals[at].Swipes + 1, _arrivals[at].Steps + steps.Count);
                if (number == 0)
                {
                    cells.Add(steps[^1].Cell);
                    _arrivals.Add(arrival);
                    number = cells.Count;
                }
                else if (_arrivals[number - 1] is var known && known.Swipes == arrival.Swipes && known.Steps > arrival.Steps)
                    _arrivals[number - 1] = arrival;
                ways.Add((side, number - 1, steps.Count));
            }
            _stops.Add(new Stop(cells[at], _arrivals[at].Swipes, [.. ways]));
        }
    }

    static ReadOnlySpan<Direction> Clockwise =>
        [Direction.Up, Direction.UpRight, Direction.Right, Direction.RightDown, Direction.Down, Direction.DownLeft, Direction.Left, Direction.LeftUp];

    public IReadOnlyList<Stop> All => _stops;

    /// <summary>
    /// The way to a stop with the fewest swipes; of several such ways the shortest, and of those the first clockwise. Empty
    /// when no swipes lead there.
    /// </summary>
    public IReadOnlyList<Walk> WayTo(Cell cell)
    {
        var way = new List<Walk>();
        for (int at = _numbers[_board.IndexOf(cell)] - 1; at > 0; at = _arrivals[at].From)
            way.Add(Corridor.Follow(_board, _stops[_arrivals[at].From].Cell, _arrivals[at].Swipe));
        way.Reverse();
        return way;
    }
}
