namespace Windlings.Levels;

/// <summary>How hard the levels of a set are: a climb that grows gentler, with a saw-tooth of ten levels on top.</summary>
/// <param name="Last">The level at which the climb ends. Packs stay at its height.</param>
/// <param name="From">Points where the climb begins.</param>
/// <param name="To">Points where it ends.</param>
public sealed record Curve(int Last, double From, double To)
{
    /// <summary>Rest, climb, idea, joke, picture, rest, climb, surprise, climb, summit.</summary>
    static readonly double[] Tooth = [-5, -2, 0, 2, 0, -7, -2, 1, 4, 8];

    /// <summary>Matches draw their levels at random, and there it doesn't.</summary>
    public bool Climbs => To - From > 5;

    public double Points(int level)
    {
        double done = (Math.Min(level, Last) - 1) / Math.Max(1, Last - 1.0);
        double climb = (1 - Math.Exp(-3 * done)) / (1 - Math.Exp(-3));
        // The first teeth are small.
        return Math.Round(From + (To - From) * climb + Tooth[Beat(level) - 1] * Math.Min(1, .35 + level / 30.0), 1);
    }

    /// <summary>The fourth and the eighth of ten surprise by where the goal lies.</summary>
    public static Ends Ends(int level) => Beat(level) switch { 4 => Levels.Ends.Neighbours, 8 => Levels.Ends.Centre, _ => Levels.Ends.Across };

    /// <summary>The place in the ten, 1 to 10.</summary>
    public static int Beat(int level) => (level - 1) % 10 + 1;
}
