using Windlings.Game.Ads;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Tests.Game.Play;

public class HintTests
{
    const string Way = "1-1 Right Right Right Right Right Right Right Up; 7-1 Up; start 1-1; goal 8-2";

    static int Powers(TestGame game) => game.Ask(() => UserProfile.Instance.GetPowerCount(GameDataType.HintPower));

    [Theory]
    [InlineData(Way, 2, 1, "7-1")]                                              // at least five steps, and on to the next junction
    [InlineData("1-1 Right Right Right; start 1-1; goal 4-1", 2, 1, "4-1")]
    [InlineData("1-1 Right Right Right Right Right Right Right; 7-1 Up; start 1-1; goal 7-2", 2, 1, "7-2")]      // and on home
    [InlineData("1-1 Right Right Right; start 1-1; goal 8-4", 2, 2, "1-1")]      // no way leads home: nothing is charged
    [InlineData(Way, 0, 0, "1-1")]
    public void A_hint_costs_one_when_there_is_a_way_and_nothing_can_touch_the_token_on_it(string maze, int powers, int left, string end)
    {
        using var game = new TestGame();
        game.Do(() => UserProfile.Instance.UpdatePowerCount(GameDataType.HintPower, powers - Powers(game)));
        var play = game.Begin(maze, more: board => board.PlaceEnemyOnThisCell(new Enemy(new(3, 1), speed: 0)));
        game.Press("Gameplay/hint");
        Assert.False(play.Player.isTouchBoard);
        game.Pass(3);
        Assert.Equal(left, Powers(game));
        Assert.Equal(end, play.Player.Token.Cell.ToString());
        Assert.False(play.Hits.IsHit);
        Assert.Equal(play.IsPlaying, play.Player.isTouchBoard);
    }

    [Fact]
    public void Who_hesitates_sees_the_way_once_and_can_swipe_at_any_time()
    {
        using var game = new TestGame();
        var play = game.Begin(Way);
        game.Go(Direction.Right);
        game.Pass(4.8);
        Assert.False(play.Hints.showenInitialHint);
        game.Pass(.5);
        Assert.True(play.Hints.showenInitialHint);
        game.Go(Direction.Left);
        Assert.Equal(new Cell(1, 1), play.Player.Token.Cell);
        Assert.Equal(3, Powers(game));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Combo_hints_run_one_after_another_without_costing_any(bool inFlight)
    {
        using var game = new TestGame();
        var play = game.Begin("1-1 Right Right Right Right Right Right Up Left Left Left Left Left Up Right Right Right Right; "
            + "6-1 Up; 6-2 Up; start 1-1; goal 6-3");
        if (inFlight) game.Swipe(Direction.Right);
        game.Do(() => play.Hints.HintPowerFromCombo(inFlight ? 1 : 2));
        game.Pass(4);
        Assert.Equal(LevelStatus.Completed, play.CurruntLevelStatus);
        Assert.Equal(3, Powers(game));
    }

    [Fact]
    public void A_timed_hint_flies_for_two_seconds_and_gives_the_board_back()
    {
        using var game = new TestGame();
        static string Row(string side) => string.Concat(Enumerable.Repeat(" " + side, 7));
        var play = game.Begin($"1-1{Row("Right")} Up{Row("Left")} Up{Row("Right")} Up{Row("Left")}; start 1-1; goal 1-4");
        play.Hints.hintPowerTimeBase = true;
        game.Press("Gameplay/hint");
        game.Pass(.5 + 2.1);
        Assert.Equal((new Cell(4, 4), true), (play.Player.Token.Cell, play.Player.isTouchBoard));
    }

    [Theory]
    [InlineData(false, 130, 30, 4, "Gameplay")]
    [InlineData(false, 99, 99, 3, "CoinShopPopup")]
    [InlineData(true, 130, 130, 4, "Gameplay")]
    public void A_single_power_is_bought_with_coins_or_a_video(bool video, int coins, int coinsLeft, int powers, string front)
    {
        using var game = new TestGame();
        var play = game.Begin(Way);
        void See()
        {
            game.Pass(16, .1);
            game.Press("SimulatedAd/take");
            game.Pass(1);
        }
        game.Do(() => AdsManager.Instance.Ask(AdPlacement.CoinShopPopup));        // somebody else's video brings no power
        See();
        game.Do(() =>
        {
            UserProfile.Instance.UpdateTotalCoin(coins - UserProfile.Instance.GetTotalCoin(), CoinType.freeCoins, false);
            play.Hud.Hint.watchVideo = video;
            play.Hints.PowerPurchase.Raise(GameDataType.HintPower);
        });
        game.Pass(1);
        if (video) See();
        Assert.Equal((coinsLeft, powers, front), (game.Ask(() => UserProfile.Instance.GetTotalCoin()), Powers(game), game.Front));
    }
}
