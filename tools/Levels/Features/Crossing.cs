using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>The part of the way home that leads through a danger: from the last rest before it to the first rest behind it.</summary>
/// <param name="Places">Where the token is, every <see cref="Tick"/> seconds.</param>
public sealed record Crossing(IReadOnlyList<Walk> Walks, (double X, double Y)[] Places)
{
    public const double Tick = .04;

    /// <summary>Seconds that a practised player takes between two swipes.</summary>
    public const double Pause = .35;

    /// <summary>So many seconds between two safe places are as much as one can look ahead.</summary>
    const double LongestRun = 3;

    /// <summary>Seconds that a teleporter takes.</summary>
    const double Jump = .4;

    const double Touch = Reach.Token + Reach.Hazard;

    /// <summary>The cells it touches, the two rests included.</summary>
    public IEnumerable<Cell> Cells => Walks.SelectMany(walk => walk.Steps).Select(step => step.Cell).Prepend(Walks[0].From);

    /// <summary>Null when the danger is off the way, or when there is no safe place to wait near it, on both sides.</summary>
    public static Crossing? Through(Draft draft, IReadOnlyList<Walk> home, IReadOnlyCollection<Cell> danger)
    {
        int first = -1, last = -1;
        for (int i = 0; i < home.Count; i++)
            if (home[i].Steps.Any(step => danger.Contains(step.Cell))) (first, last) = (first < 0 ? i : first, i);
        if (first < 0 || danger.Contains(home[first].From) || danger.Contains(home[last].End)) return null;
        Walk[] walks = [.. home.Skip(first).Take(last - first + 1)];
        var places = Travel(draft, walks);
        return places.Length * Tick > LongestRun ? null : new(walks, places);
    }

    static (double, double)[] Travel(Draft draft, Walk[] walks)
    {
        var places = new List<(double, double)>();
        double time = 0;
        foreach (var walk in walks)
        {
            var at = draft.Place(walk.From);
            Go(at, walk == walks[0] ? 0 : Pause);
            foreach (var step in walk.Steps)
            {
                var to = draft.Place(step.Cell);
                if (step.Jumps) at = to;
                Go(to, step.Jumps ? Jump : Draft.Distance(at, to) / Pace.Token);
            }

            void Go((double, double) to, double seconds)
            {
                for (; time < seconds; time += Tick) places.Add(Between(at, to, time / seconds));
                time -= seconds;
                at = to;
            }
        }
        return [.. places];
    }

    public static (double X, double Y) Between((double X, double Y) from, (double X, double Y) to, double part) =>
        (from.X + (to.X - from.X) * part, from.Y + (to.Y - from.Y) * part);

    /// <summary>Whether a thing at a place hits the token that set out so many ticks ago.</summary>
    public bool IsHit((double X, double Y) thing, int tick) =>
        tick >= 0 && tick < Places.Length && Draft.Distance(thing, Places[tick]) < Touch;
}
