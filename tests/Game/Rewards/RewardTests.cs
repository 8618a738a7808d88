using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Tests.Game.Session;

namespace Windlings.Tests.Game.Rewards;

public class RewardTests
{
    [Fact]
    public void Hearts_grow_while_one_is_away_and_no_minute_counts_twice()
    {
        using var game = new TestGame();
        game.Do(() => LifeController.Instance.ReduceLife(3));
        game.Leave(TimeSpan.FromMinutes(65));
        Assert.Equal((4, 25), Look());
        game.Leave(TimeSpan.FromMinutes(24));
        Assert.Equal((4, 1), Look());
        game.Pass(61);
        Assert.Equal((5, 30), Look());

        (int, int) Look() => game.Ask(() => (LifeController.Instance.livesCount, (LifeController.Instance.RefillTime + 30) / 60));
    }

    [Fact]
    public void Hearts_that_have_grown_meanwhile_are_not_sold()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            UserProfile.Instance.UpdateTotalCoin(500, CoinType.freeCoins, false);
            LifeController.Instance.ReduceLife(1);
        });
        game.Open<LifeRefillPopup>("LifeRefillPopup");
        game.Open<CoinShopPopup>("CoinShopPopup");
        game.Pass(1);
        game.Do(() => LifeController.Instance.OnLifeRefilled(1));
        game.Press("CoinShopPopup/close");
        game.Pass(1);
        game.Press("LifeRefillPopup/coins");
        game.Pass(1);
        Assert.Equal((550, "MainMenu"), (game.Ask(() => UserProfile.Instance.GetTotalCoin()), game.Front));
    }

    [Fact]
    public void A_look_is_bought_with_the_last_coin_and_worn()
    {
        using var game = new TestGame();
        var player = game.Ask(() => UserProfile.Instance);
        game.Do(() => player.UpdateTotalCoin(250 - 1, CoinType.freeCoins, false));
        game.Open<CustomizeShopPopup>("CustomizeShopPopup");
        game.Pass(1);
        game.Press("CustomizeShopPopup/shapeItem_3");
        game.Pass(1);
        Assert.Equal("CoinShopPopup", game.Front);
        game.Press(Key.Back);
        game.Pass(1);

        game.Do(() => player.UpdateTotalCoin(1, CoinType.freeCoins, false));
        game.Press("CustomizeShopPopup/shapeItem_3");
        game.Pass(1);
        Assert.Equal(("PurchaseSuccessfulPopup", 0, 3), (game.Front, player.GetTotalCoin(), player.playerShapeId));
        Assert.Equal(("0", "1"), (game.World.The<Preferences>().GetString("statusShape0"), game.World.The<Preferences>().GetString("statusShape3")));
    }

    [Fact]
    public void The_level_that_fills_the_way_opens_a_gift_and_after_its_video_the_next_level_begins()
    {
        using var game = new TestGame();
        game.Begin(27);
        game.Do(() => GiftBarCalculator.Fill = .95f);
        game.FlyHome();
        game.Pass(14);
        Assert.Equal("GiftBarRewardPopup", game.Front);
        Assert.Equal((155, 5), Goods());
        game.Press("GiftBarRewardPopup/video");
        game.Pass(17);
        game.Press("SimulatedAd/take");
        game.Pass(3);
        Assert.Equal((455, 11), Goods());
        game.Press("ThanksForWatchingPopup/ok");
        game.Pass(5);
        Assert.Equal(("Gameplay", 28, 0), game.Ask(() => (StackManager.Instance.PeekScreenName(), UserProfile.Instance.CurrentLevel, GiftBarCalculator.Fill)));

        (int, int) Goods() => game.Ask(() => (UserProfile.Instance.GetTotalCoin(), UserProfile.Instance.GetPowerCount(GameDataType.HintPower)));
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
        });
    }
}
