using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Stand-ins for people, from careless to thoughtful. Each returns the swipes it needed.</summary>
public static class Players
{
    const int GiveUp = 20000, Tries = 24;

    /// <summary>Swipes at random; only never straight back while there is another way.</summary>
    public static int Wander(Ways ways, Dice dice)
    {
        Stop at = ways.Stops[0];
        Stop? before = null;
        int swipes = 0;
        for (; at != ways.Goal && swipes < GiveUp; swipes++)
        {
            Stop[] next = [.. at.Passages.Select(passage => passage.To).Where(stop => stop != before)];
            (before, at) = (at, next.Length > 0 ? dice.Pick(next) : before!);
        }
        return swipes;
    }

    /// <summary>Remembers the ways it took, and prefers the least used one that looks nearest to the goal.</summary>
    /// <param name="foresight">How many swipes ahead it sees: 1 is the next stop only.</param>
    public static int Seek(Draft draft, Ways ways, int foresight, Dice dice)
    {
        var used = new Dictionary<(Stop, Stop), int>();
        var at = ways.Stops[0];
        int swipes = 0;
        for (; at != ways.Goal && swipes < GiveUp; swipes++)
        {
            Stop next = at;
            double best = double.MaxValue;
            foreach (var passage in at.Passages)
            {
                int times = used.GetValueOrDefault((at, passage.To)) + used.GetValueOrDefault((passage.To, at));
                double score = 1000 * times + Outlook(at, passage.To, foresight - 1) + 3 * dice.NextDouble();
                if (score < best) (best, next) = (score, passage.To);
            }
            used[(at, next)] = used.GetValueOrDefault((at, next)) + 1;
            at = next;
        }
        return swipes;

        // The nearest it gets to the goal within the swipes it sees; a dead end looks hopeless.
        double Outlook(Stop from, Stop stop, int depth)
        {
            if (stop == ways.Goal) return -100;
            if (depth == 0) return draft.Distance(stop.Cell, draft.Board.lastEndPoint);
            double best = 500;
            foreach (var passage in stop.Passages)
                if (passage.To != from) best = Math.Min(best, Outlook(stop, passage.To, depth - 1));
            return best;
        }
    }

    /// <summary>What a thoughtful player needs on average.</summary>
    public static double Typical(Draft draft, Ways ways)
    {
        var dice = new Dice(1);
        return Enumerable.Range(0, Tries).Average(_ => Seek(draft, ways, 2, dice));
    }
}
