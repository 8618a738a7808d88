using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Spreads coins over a bonus board so that a brisk player can gather them all in time.</summary>
public static class Coins
{
    public static void Spread(Draft draft, Ways ways, int count, Dice dice)
    {
        var board = draft.Board;
        var free = ways.Walks().SelectMany(walk => walk.Steps).Select(step => step.Cell).ToHashSet();
        free.Remove(board.lastStartPoint);
        free.Remove(board.lastEndPoint);
        while (board.Coins.Count < count && free.Count > 0)
        {
            // The cell farthest from everything that already lies on the board.
            var next = free.MaxBy(cell => board.Coins.Append(board.lastStartPoint).Append(board.lastEndPoint)
                .Min(other => draft.Distance(cell, other)) + dice.NextDouble());
            board.Coins.Add(next);
            free.Remove(next);
        }
    }

    /// <summary>Seconds to gather every coin, always walking to the nearest, and then to reach the goal.</summary>
    public static double Seconds(Board board, Ways ways)
    {
        var left = board.Coins.ToHashSet();
        double seconds = 0;
        var at = ways.Stops[0];
        while (left.Count > 0)
        {
            if (ToNearest(board, at, left) is not var (stop, time)) return double.MaxValue;
            seconds += time;
            at = stop;
        }
        return ways.ToGoal(at) is { } swipes ? seconds + swipes * (Crossing.Pause + .5) : double.MaxValue;
    }

    /// <summary>Walks to the nearest coin and takes all that lie on the way.</summary>
    static (Stop, double)? ToNearest(Board board, Stop from, HashSet<Cell> coins)
    {
        var queue = new PriorityQueue<(Stop Stop, Cell[] Found), double>([((from, []), 0)]);
        var seen = new HashSet<Stop>();
        while (queue.TryDequeue(out var here, out double time))
        {
            if (here.Found.Length > 0)
            {
                coins.ExceptWith(here.Found);
                return (here.Stop, time);
            }
            if (!seen.Add(here.Stop)) continue;
            foreach (var passage in here.Stop.Passages)
            {
                var steps = Corridor.Follow(board, here.Stop.Cell, passage.Swipe).Steps;
                queue.Enqueue((passage.To, [.. steps.Select(step => step.Cell).Where(coins.Contains)]), time + Crossing.Pause + steps.Count / Pace.Token);
            }
        }
        return null;
    }
}
