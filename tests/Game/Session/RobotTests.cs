using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Tests.Game.Session;

public class RobotTests
{
    /// <summary>The game's log must stay empty, too. "dotnet run --project tools/Robot" plays a thousand levels.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Whatever_a_player_does_the_game_goes_on(int seed)
    {
        using var game = new TestGame();
        if (seed == 4)
        {
            game.MayRace();
            game.RaceComputer();
        }
        new Robot(game, seed).Play(12);
    }

    [Fact]
    public void Minimising_behind_the_cover_opens_no_way_back()
    {
        using var game = new TestGame();
        game.KnowLessons();
        var play = game.Play(3);
        game.Do(() => play.Hits.IndicatorCollided(LevelFailedType.Enemy));
        game.Pass(4);
        Assert.True(game.Press("LevelFailedPopupAB/retry"));
        game.Pass(.1);
        game.Minimise(true);
        game.Pass(5);
        game.Minimise(false);
        game.Press(Key.Back);
        game.Pass(2);
        Assert.Equal("Gameplay", game.Front);
    }

    [Fact]
    public void No_bonus_level_follows_a_daily_maze()
    {
        using var game = new TestGame();
        int level = game.Ask(() => Enumerable.Range(1, 99).First(n => UserProfile.Instance.HaveBonusLevelBeforeThis(n + 1)));
        game.Play(level, mode: GameModes.DailyChallangeMode);
        Assert.Equal((level + 1, LevelType.Regular), game.Ask(() => Journey.Next));
    }
}
