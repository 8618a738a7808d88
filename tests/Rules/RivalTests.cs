namespace Windlings.Rules.Tests;

public class RivalTests
{
    [Theory]
    [InlineData(0, 0, 0, 0, AILevel.Easy)]
    [InlineData(0, 0, 3, 0, AILevel.NotDefined)]
    [InlineData(0, 0, 2, 0, AILevel.Hard)]
    [InlineData(0, 9, -2, 2, AILevel.Easy)]
    [InlineData(9, 0, 0, 0, AILevel.Easy)]          // too few races for a floor
    [InlineData(5, 5, -2, 0, AILevel.Medium)]
    [InlineData(5, 5, 0, 2, AILevel.Hard)]
    [InlineData(69, 31, 0, 1, AILevel.Medium)]
    [InlineData(7, 3, -2, 0, AILevel.Hard)]
    public void The_computer_is_as_strong_as_the_players_results_ask_for(int won, int lost, int streak, int drawn, AILevel level) =>
        Assert.Equal(level, Strength.Choose(streak, Strength.Floor(won, lost, after: 10, "50_0,70_1"), drawn));

    [Fact]
    public void The_weakest_computer_gets_home_on_every_maze_of_the_races()
    {
        var lost = new List<string>();
        foreach (string path in Content.Levels().Where(path => path.Contains("Multiplayer", StringComparison.Ordinal)))
        {
            using var file = File.OpenRead(path);
            var chance = new Random(1);
            Assert.True(LevelFile.TryLoad(file, chance, out var board, out _));
            var (pilot, at) = (new Pilot(board, new(board)), board.lastStartPoint2);
            for (int tries = 0; tries < 100 && at != board.lastEndPoint; tries++) at = pilot.Choose(at, chance.Next(100) < 70, chance).End;
            if (at != board.lastEndPoint) lost.Add(path);
        }
        Assert.Empty(lost);
    }
}
