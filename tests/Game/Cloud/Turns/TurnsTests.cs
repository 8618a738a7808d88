namespace Windlings.Tests.Game.Turns;

/// <summary>
/// Progress belongs to its player, whatever happens in whatever order. A run is decided by its seed. "SEEDS=1-300" plays many, as is worth it
/// after changes to how progress is kept, and "SHORTEN=1" leaves out what a fault doesn't need.
/// </summary>
public sealed class TurnsTests
{
    const int Turns = 50;

    public static IEnumerable<TheoryDataRow<int>> Seeds()
    {
        int[] range = [.. (Environment.GetEnvironmentVariable("SEEDS") ?? "1-5").Split('-').Select(int.Parse)];
        return Enumerable.Range(range[0], range[^1] - range[0] + 1).Select(seed => new TheoryDataRow<int>(seed));
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Progress_outlasts_everything(int seed)
    {
        List<int> turns = [.. Enumerable.Range(1, Turns)];
        var (fault, diary, last) = Run(seed, turns);
        if (last > 0) turns.RemoveRange(last, turns.Count - last);
        for (int i = turns.Count - 1; i >= 0 && fault != null && Environment.GetEnvironmentVariable("SHORTEN") != null; i--)
        {
            List<int> fewer = [.. turns];
            fewer.RemoveAt(i);
            if (Run(seed, fewer) is ({ } same, var shorter, _) && same.Kind == fault.Kind) (turns, fault, diary) = (fewer, same, shorter);
        }
        Assert.True(fault == null, $"Seed {seed}. {fault?.Kind}: {fault?.Message}\n{diary}");
    }

    static (Fault? Fault, string Diary, int Last) Run(int seed, List<int> turns)
    {
        using var table = new Table(seed);
        try
        {
            turns.ForEach(table.Play);
            table.Settle();
            return (null, table.Diary, 0);
        }
        catch (Fault fault)
        {
            return (fault, table.Diary, table.Turn);
        }
    }
}

/// <param name="kind">Tells the same fault with other numbers from another one.</param>
sealed class Fault(string kind, string what) : Exception(what)
{
    public string Kind => kind;
}
