using static Windlings.Rules.GameModes;

namespace Windlings.Rules.Tests;

public class LevelChoiceTests
{
    static readonly string[] Packaged =
        ["Levels/Level-12.xml", "Levels/Level-20-h.xml", "Levels/Level-20-b.xml", "Levels/Level-50.xml", "Levels/Level-51.xml",
         "Levels-1/Level-50.xml", "Levels-1/Level-51.xml", "Levels-Multiplayer2/Level-7.xml"];

    static readonly string[] Own = ["Levels-Enemy/Level-140-h.xml", "Levels/Level-20.xml", "Level-3.xml", "Level-3-b.xml"];

    [Theory]
    [InlineData(ClassicMode, 12, LevelType.Regular, "Levels/Level-12.xml", LevelType.Regular)]
    [InlineData(ClassicMode, 20, LevelType.Regular, "Levels/Level-20.xml", LevelType.Regular)]
    [InlineData(ClassicMode, 20, LevelType.Bonus, "Levels/Level-20-b.xml", LevelType.Bonus)]
    [InlineData(ClassicMode, 12, LevelType.Bonus, "DefaultLevel.xml", LevelType.Bonus)]
    [InlineData(EnemyMode, 140, LevelType.Regular, "Levels-Enemy/Level-140-h.xml", LevelType.Hard)]
    [InlineData(MultiplayerMode, 7, LevelType.Regular, "Levels-Multiplayer2/Level-7.xml", LevelType.Regular)]
    [InlineData(HardMode, 1, LevelType.Regular, "DefaultLevel.xml", LevelType.NoLevel)]
    public void A_level_has_one_file(GameModes mode, int number, LevelType asked, string path, LevelType type)
    {
        var found = new LevelChoice(Packaged.Contains, Own.Contains) { Mode = mode, MatchMode = MultiplayerMode2 }.Find(number, asked);
        Assert.Equal((type, path), (found.Type, found.Path));
    }

    [Fact]
    public void The_other_classic_set_replaces_the_first_fifty()
    {
        var choice = new LevelChoice(Packaged.Contains, Own.Contains) { OtherFirstLevels = true };
        Assert.Equal("Levels-1/Level-50.xml", choice.Find(50).Path);
        Assert.Equal("Levels/Level-51.xml", choice.Find(51).Path);
    }

    [Fact]
    public void Authors_play_only_what_they_wrote()
    {
        var choice = new LevelChoice(Packaged.Contains, Own.Contains) { IsCreator = true, LoadPersistant = true };
        Assert.Equal(new LevelSource(LevelType.Regular, "Level-3.xml", false), choice.Find(3));
        Assert.Equal("DefaultLevel.xml", choice.Find(12).Path);
        Assert.True(choice.HasBonusBefore(4));
        Assert.False(choice.HasBonusBefore(5));
    }
}
