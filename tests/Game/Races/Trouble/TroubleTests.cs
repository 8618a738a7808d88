namespace Windlings.Tests.Game.Races.Trouble;

/// <summary>A race has one outcome, whatever happens to the two players and to their lines.</summary>
public sealed class TroubleTests
{
    /// <summary>
    /// A run hangs on its seed alone. The long one is for changes to races and to their rooms: it starts with "-explicit only".
    /// </summary>
    [Theory]
    [InlineData(1, 8)]
    [InlineData(9, 500, Explicit = true)]
    public void Two_results_fit_together(int firstSeed, int lastSeed)
    {
        for (int seed = firstSeed; seed <= lastSeed; seed++)
        {
            using var race = new TroubledRace(seed);
            race.Play();
            Assert.True(race.HasOneOutcome, $"Seed {seed}:\n{race.Diary}");
        }
    }
}
