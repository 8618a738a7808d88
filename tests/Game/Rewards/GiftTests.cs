using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Rules;
using Windlings.Tests.Game.Session;

namespace Windlings.Tests.Game.Rewards;

public class GiftTests
{
    [Fact]
    public void The_level_that_fills_the_way_opens_a_gift_and_after_its_video_the_next_level_begins()
    {
        using var game = new TestGame();
        game.Begin(27);
        game.Do(() => GiftBarCalculator.Fill = .95f);
        game.FlyHome();
        game.Pass(14);
        Assert.Equal("GiftBarRewardPopup", game.Front);
        Assert.Equal((155, 5), game.Goods());
        game.Watch("GiftBarRewardPopup/video");
        Assert.Equal((455, 11), game.Goods());
        game.Press("ThanksForWatchingPopup/ok");
        game.Pass(5);
        Assert.Equal(("Gameplay", 28, 0), game.Ask(() => (StackManager.Instance.PeekScreenName(), UserProfile.Instance.CurrentLevel, GiftBarCalculator.Fill)));
    }

    [Theory]
    [InlineData(false, .33f, 0, 0)]
    [InlineData(false, .5f, 100, 2)]
    [InlineData(false, 1.05f, 100, 2)]
    [InlineData(true, .5f, 100, 0)]
    [InlineData(true, .7f, 150, 1)]
    [InlineData(true, 1.05f, 200, 2)]
    public void The_way_pays_its_one_gift_or_the_best_of_three_that_was_reached(bool three, float fill, int coins, int hints)
    {
        using var game = new TestGame();
        game.Do(() => RemoteConfig.Instance.remoteConfigData.abtest_levelcomplete_3_gift_on = three ? 1 : 0);
        game.Do(() => GiftBarCalculator.Fill = fill);
        game.Open<ChestBoxInfo>("ChestBoxInfoPopup");
        game.Pass(1);
        Assert.Equal(coins > 0, game.Press("ChestBoxInfoPopup/claim"));
        game.Pass(4);
        game.Do(() =>
        {
            var player = UserProfile.Instance;
            Assert.Equal((50 + coins, 3 + hints), (player.GetTotalCoin(), player.GetPowerCount(GameDataType.HintPower)));
            Assert.Equal(coins > 0 ? 0 : fill, GiftBarCalculator.Fill);
            Assert.Equal(fill > 1 ? 1 : 0, UserDataManager.Instance.achDetails.Single(award => award.id == "6").Current.currentScore);
        });
    }

    [Fact]
    public void A_race_gift_leaves_the_way_as_it_is_and_its_video_brings_more_of_the_last_coins_alone()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            RemoteConfig.Instance.remoteConfigData.multiplayer_GiftReward = "Coin_200,Energy_1,Gem_10";
            UserProfile.Instance.gameMode = GameModes.MultiplayerMode;
            GiftBarCalculator.Fill = .5f;
        });
        game.SpendHearts(4);
        game.Open<GiftRewardPopup>("GiftBarRewardPopup");
        game.Pass(.6);
        Assert.Equal((260, .5f), (game.Goods().Coins, game.Ask(() => GiftBarCalculator.Fill)));
        game.Pass(4.2);
        Assert.False(game.Press("GiftBarRewardPopup/continue"));
        game.Pass(.3);
        game.Watch("GiftBarRewardPopup/video");
        Assert.Equal((290, 2), (game.Goods().Coins, game.Ask(() => LifeController.Instance.livesCount)));
        Assert.Equal(1, game.Ask(() => UserDataManager.Instance.achDetails.Single(award => award.id == "9").Current.currentScore));
    }

    [Fact]
    public void One_card_is_turned_a_day_and_its_video_makes_it_three_times_as_much()
    {
        using var game = new TestGame();
        game.Open<DailyRewardPopup>("DailyRewardPopup");
        game.Pass(1);
        game.Press("DailyRewardPopup/card1");
        var (coins, hints) = game.Goods();
        Assert.NotEqual((50, 3), (coins, hints));
        game.Pass(3);
        Assert.False(game.Press("DailyRewardPopup/card2"));
        game.Watch("DailyRewardPopup/video");
        Assert.Equal((50 + 3 * (coins - 50), 3 + 3 * (hints - 3)), game.Goods());

        Assert.True(game.World.The<Preferences>().HasKey("NextDailyRewardDate"));
        game.Leave(TimeSpan.FromDays(1));
        Assert.False(game.World.The<Preferences>().HasKey("NextDailyRewardDate"));
        game.Leave(TimeSpan.FromDays(-3));
        Assert.True(game.Ask(() => DailyRewardManager.Instance.isDailyRewardAvailable));
    }

    [Fact]
    public void Of_the_awards_that_wait_the_last_stands_first_and_pays_at_the_tap()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            UserDataManager.Instance.UpdateAchievementsProgress(Award.BurrLevels, 5);
            UserDataManager.Instance.UpdateAchievementsProgress(Award.Cards, 3);
        });
        var screen = game.Open<AchievementScreen>("AchievementScreen");
        game.Pass(1);
        Assert.Equal(["ach-7", "ach-3", "ach-1"], screen.Object.Below.Select(o => o.Name).Where(name => name.StartsWith("ach-")).Take(3));
        game.Press("AchievementScreen/collect");
        Assert.Equal(75, game.Goods().Coins);
        game.Pass(4);
        game.Watch("AchievementCollectVideo/video");
        game.Press("AchievementCollectVideo/ok");
        game.Pass(3);
        Assert.Equal(("AchievementScreen", 125), (game.Front, game.Goods().Coins));
        Assert.True(screen.Find("list")!.Enabled);
    }
}
