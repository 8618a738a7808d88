using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>What the stops of a board say about it: the way home, and what lies behind a wrong turn.</summary>
public sealed class Ways
{
    readonly Board _board;
    readonly Stops _stops;
    readonly Lazy<Dictionary<Stop, int>> _toGoal;

    public Ways(Board board, Cell start)
    {
        _board = board;
        _stops = new Stops(board, start);
        Home = _stops.WayTo(board.lastEndPoint);
        _toGoal = new(CountBack);
        foreach (var stop in _stops.All)
            if (stop.Cell == board.lastEndPoint) Goal = stop;
    }

    public IReadOnlyList<Stop> Stops => _stops.All;

    /// <summary>The walks of the shortest way to the goal; none when there is no way.</summary>
    public IReadOnlyList<Walk> Home { get; }

    public Stop? Goal { get; }

    /// <summary>There is a way home, and no swipe runs in a ring.</summary>
    public bool IsSound => Home.Count > 0 && !_stops.HasRings;

    /// <summary>The stops of the shortest way, start and goal included.</summary>
    public Stop[] StopsHome()
    {
        var onWay = Home.Select(walk => walk.End).Prepend(Stops[0].Cell).ToList();
        var way = new Stop[onWay.Count];
        foreach (var stop in Stops)
            if (onWay.IndexOf(stop.Cell) is var at and >= 0) way[at] = stop;
        return way;
    }

    /// <summary>The fewest swipes from a stop to the goal, or null when it can't be reached from there.</summary>
    public int? ToGoal(Stop stop) => _toGoal.Value.TryGetValue(stop, out int swipes) ? swipes : null;

    /// <summary>The stops that can be reached from one without entering a barred one.</summary>
    public static List<Stop> Behind(Stop first, Func<Stop, bool> isBarred)
    {
        var seen = new HashSet<Stop> { first };
        List<Stop> reached = [first];
        for (int i = 0; i < reached.Count; i++)
            foreach (var passage in reached[i].Passages)
                if (!isBarred(passage.To) && seen.Add(passage.To)) reached.Add(passage.To);
        return reached;
    }

    /// <summary>All walks that a player can make, each from the stop where it begins.</summary>
    public IEnumerable<Walk> Walks() =>
        from stop in Stops from passage in stop.Passages select Corridor.Follow(_board, stop.Cell, passage.Swipe);

    Dictionary<Stop, int> CountBack()
    {
        var before = Stops.SelectMany(stop => stop.Passages.Select(passage => (From: stop, passage.To))).ToLookup(pair => pair.To, pair => pair.From);
        var swipes = new Dictionary<Stop, int>();
        if (Goal == null) return swipes;
        swipes[Goal] = 0;
        var queue = new Queue<Stop>([Goal]);
        while (queue.TryDequeue(out var stop))
            foreach (var from in before[stop])
                if (swipes.TryAdd(from, swipes[stop] + 1)) queue.Enqueue(from);
        return swipes;
    }
}
