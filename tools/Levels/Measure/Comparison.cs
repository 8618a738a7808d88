namespace Windlings.Levels;

/// <summary>Compares the difficulty points, and simpler measures, with the swipes that the stand-in players need.</summary>
static class Comparison
{
    const int Tries = 24;

    static readonly string[] Measures = ["difficulty points", "fewest swipes", "cells on the way", "cells of the board"];

    public static void Write(TextWriter output)
    {
        var samples = LevelSet.All.SelectMany(set => set.Orders()).Where(order => order.Coins == 0 && !order.MayCatch)
            .AsParallel().AsOrdered().Select(Take).ToArray();
        double[][] players = [.. Enumerable.Range(0, 3).Select(i => Ranks([.. samples.Select(sample => sample.Players[i])]))];
        double[] needed = Ranks([.. samples.Select((_, i) => players.Sum(player => player[i]))]);
        output.WriteLine($"{samples.Length} levels. How well a measure puts them into the order of the swipes needed (1: always right):");
        for (int i = 0; i < Measures.Length; i++)
            output.WriteLine($"{Measures[i],-20}{Correlation(Ranks([.. samples.Select(sample => sample.Measures[i])]), needed):0.00}");
    }

    static (double[] Measures, double[] Players) Take(Order order)
    {
        var draft = new Draft(Proof.Read(order, out _) ?? throw new InvalidOperationException($"{order.File} can't be read."));
        var ways = new Ways(draft.Board, draft.Board.lastStartPoint);
        var rating = Difficulty.Rate(draft, ways);
        var dice = new Dice(1);
        double Mean(Func<int> play) => Enumerable.Range(0, Tries).Average(_ => Math.Log(play()));
        return ([rating.Points, rating.Swipes, rating.Cells, draft.Cells.Length],
            [Mean(() => Players.Wander(ways, dice)), Mean(() => Players.Seek(draft, ways, 1, dice)), Mean(() => Players.Seek(draft, ways, 2, dice))]);
    }

    /// <summary>Spearman's: the correlation of two rows of places.</summary>
    static double Correlation(double[] a, double[] b)
    {
        double middle = (a.Length - 1) / 2.0;
        double Sum(double[] one, double[] other) => one.Zip(other, (x, y) => (x - middle) * (y - middle)).Sum();
        return Sum(a, b) / Math.Sqrt(Sum(a, a) * Sum(b, b));
    }

    /// <summary>The place of each value from the smallest up; equal ones share the mean of their places.</summary>
    static double[] Ranks(double[] values)
    {
        var places = values.Order().Select((value, place) => (value, place)).ToLookup(pair => pair.value, pair => pair.place);
        return [.. values.Select(value => places[value].Average())];
    }
}
