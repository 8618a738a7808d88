using Windlings.Game.Profile;

namespace Windlings.Tests.Game.Rewards;

static class Shopping
{
    public static (int Coins, int Hints) Goods(this TestGame game) =>
        game.Ask(() => (UserProfile.Instance.GetTotalCoin(), UserProfile.Instance.GetPowerCount(GameDataType.HintPower)));

    /// <summary>Presses a button that costs a video, sees that to its end, and waits until the game takes taps again.</summary>
    public static void Watch(this TestGame game, string button)
    {
        Assert.True(game.Press(button));
        game.Pass(17);
        game.Press("SimulatedAd/take");
        game.Pass(3);
    }
}
