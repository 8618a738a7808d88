using System.Collections.Concurrent;
using System.Diagnostics;
using Windlings.Levels;

const string usage = """
    Makes the packaged levels, and proves them.

      levels make [MODE [FROM[-TO]]]    all of them, or some: "enemy 20-40", the pack "enemy-1", all "pictures"
      levels prove                      what is wrong with the levels in content/
      levels measure                    how well the points foretell the swipes that players need
    """;

switch (args)
{
    case ["make", .. var words] when LevelSet.Find(words) is { Length: > 0 } sets:
        foreach (var (name, orders) in sets) Make(name, orders);
        File.WriteAllText(Path.Combine(LevelSet.Content, "LevelTemplate.xml"), "<Level>\n  <Maze />\n</Level>\n");
        return 0;
    case ["prove"]:
        string[] faults = Proof.Faults();
        foreach (string fault in faults) Console.WriteLine(fault);
        return faults.Length > 0 ? 1 : 0;
    case ["measure"]:
        Comparison.Write(Console.Out);
        return 0;
    default:
        Console.Error.WriteLine(usage);
        return 2;
}

static void Make(string name, Order[] orders)
{
    var clock = Stopwatch.StartNew();
    var levels = new Made[orders.Length];
    // One by one, because the last ones take longest.
    Parallel.ForEach(Partitioner.Create(Enumerable.Range(0, orders.Length), EnumerablePartitionerOptions.NoBuffering),
        i => levels[i] = Workshop.Make(orders[i]));
    Array.ForEach(levels, Shelf.Write);
    Console.WriteLine($"{name}: {levels.Length} levels in {clock.Elapsed.TotalSeconds:0} s, "
        + $"{levels.Average(level => Math.Abs(level.Rating.Points - level.Order.Points)):0.0} points beside the curve");
}
