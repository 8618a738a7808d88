namespace Windlings.Tests.Game.Turns;

/// <summary>Progress belongs to its player, whatever happens in whatever order.</summary>
public sealed class TurnsTests
{
    /// <summary>
    /// A run hangs on its seed alone. The long one is for changes to how progress is kept: it starts with "-explicit only".
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(3, 300, Explicit = true)]
    public void Progress_outlasts_everything(int firstSeed, int lastSeed)
    {
        for (int seed = firstSeed; seed <= lastSeed; seed++)
            if (Play(seed, [.. Enumerable.Range(1, 50)]) is { } run) Assert.Fail($"Seed {seed}. {Shorten(seed, run)}");
    }

    /// <summary>The same for a careful player, who misses nothing and has nothing too much after any move from one machine to another.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 100, Explicit = true)]
    public void One_player_has_the_same_on_every_machine(int firstSeed, int lastSeed)
    {
        for (int seed = firstSeed; seed <= lastSeed; seed++)
            foreach (var (staysOpen, isSpotty) in (ReadOnlySpan<(bool, bool)>)[(false, false), (false, true), (true, false), (true, true)])
            {
                using var evenings = new Evenings(seed, staysOpen, isSpotty);
                string? fault = null;
                for (int evening = 0; fault == null && evening < 12; evening++) fault = evenings.Play();
                if ((fault ?? evenings.Settle()) is { } wrong) Assert.Fail($"Seed {seed}, {staysOpen}, {isSpotty}: {wrong}\n{evenings.Diary}");
            }
    }

    sealed record Run(int[] Turns, Fault Fault, string Diary)
    {
        public override string ToString() => $"{Fault.Message}\n{Diary}";
    }

    /// <returns>None if all went well.</returns>
    static Run? Play(int seed, int[] turns)
    {
        using var table = new Table(seed);
        try
        {
            Array.ForEach(turns, table.Play);
            table.Settle();
            return null;
        }
        catch (Fault fault)
        {
            return new(turns[..table.Turns], fault, table.Diary);
        }
    }

    /// <summary>Leaves out what the fault doesn't need. It takes minutes, and saves more to whoever looks for the cause.</summary>
    static Run Shorten(int seed, Run run)
    {
        foreach (int turn in run.Turns.Reverse())
            if (Play(seed, [.. run.Turns.Where(other => other != turn)]) is { } fewer && fewer.Fault.Kind == run.Fault.Kind) run = fewer;
        return run;
    }
}
