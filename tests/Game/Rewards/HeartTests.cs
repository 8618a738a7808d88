using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;

namespace Windlings.Tests.Game.Rewards;

public class HeartTests
{
    [Fact]
    public void Hearts_grow_while_one_is_away_and_no_minute_counts_twice()
    {
        using var game = new TestGame();
        game.SpendHearts(3);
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

    [Theory]
    [InlineData(1, "1 heart for 200")]
    [InlineData(2, "2 hearts for 200")]
    [InlineData(5, "3 hearts for 200")]
    public void The_offer_names_as_many_hearts_as_there_is_room_for(int spent, string offer)
    {
        using var game = new TestGame();
        game.SpendHearts(spent);
        var window = game.Open<LifeRefillPopup>("LifeRefillPopup");
        game.Pass(1);
        Assert.Equal(offer, game.Ask(() => $"{((Button)window.Find("coins")!).Label}"));
    }

    [Fact]
    public void A_refill_says_how_many_hearts_really_came()
    {
        using var game = new TestGame();
        game.Do(() => UserProfile.Instance.UpdateTotalCoin(150, CoinType.freeCoins, false));
        game.Do(() => LifeController.Instance.ReduceLife(1));
        game.Open<LifeRefillPopup>("LifeRefillPopup");
        game.Pass(1);
        game.Press("LifeRefillPopup/coins");
        game.Pass(1);
        Assert.Equal((1, 5, 0), game.Ask(() =>
            (StackManager.Instance.Find<ThanksForLife>()!.LifeRefillValue, LifeController.Instance.livesCount, game.Goods().Coins)));
        game.Press("ThanksForLife/ok");
        game.Pass(1);
        Assert.Equal("MainMenu", game.Front);
    }

    /// <summary>Times are seconds from now.</summary>
    [Theory]
    [InlineData(-10, 60, 5, "started")]
    [InlineData(-10, -1, 4, "ended")]
    [InlineData(30, 60, 4, "ended")]
    public void Races_are_free_for_a_while_unless_the_clock_was_set_back(int paused, int ends, int hearts, string state)
    {
        using var game = new TestGame();
        var stored = game.World.The<Preferences>();
        long now = game.World.Device.Time.GetUtcNow().ToUnixTimeSeconds();
        stored.SetString("InfinteEnergyTimerState", "started");
        stored.SetString("InfinteEnergyPauseTimer", $"{now + paused}");
        stored.SetString("InfinteEnergyEndTimer", $"{now + ends}");
        Assert.True(game.Ask(() => LifeController.Instance.ReduceLife(1)));
        Assert.Equal((hearts, state), (stored.GetInt("livesCount"), stored.GetString("InfinteEnergyTimerState")));
    }
}
