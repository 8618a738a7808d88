using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Rewards;

/// <summary>Hearts, gifts, awards, looks and shops.</summary>
sealed class RewardsSubsystem : Subsystem
{
    public override void Services(World world)
    {
        Start<LifeController>();
        Start<DailyRewardManager>();
        Start<LookSignals>();
        world.Offer(new ThemeSamples());
    }

    public override void Windows(StackManager stack, Outside outside)
    {
        stack.Know("CoinShopPopup", () => new CoinShopPopup());
        stack.Know("PowerShopPopup", () => new PowerShopPopup());
        stack.Know("GiftBarRewardPopup", () => new GiftRewardPopup());
        stack.Know("ReviewRewardPopup", () => new ReviewRewardPopup());
        stack.Know("ChestBoxInfoPopup", () => new ChestBoxInfo());
        stack.Know("DailyRewardPopup", () => new DailyRewardPopup());
        stack.Know("AchievementScreen", () => new AchievementScreen());
        stack.Know("AchievementCollectVideo", () => new AchievementCollectVideo());
        stack.Know("CustomizeShopPopup", () => new CustomizeShopPopup());
        stack.Know("CustomizeShopInGame", () => new CustomizeShopInGame(SeparateList: false));
        stack.Know("CustomizeShopInGame_Vemlor", () => new CustomizeShopInGame(SeparateList: true));
        stack.Know("CustomizeGameplay", () => new CustomizeGameplay());
        stack.Know("onboard1", () => new CustomizeOnBoard1());
        stack.Know("PurchaseSuccessfulPopup", () => new PurchaseSuccessfulPopup());
        stack.Know("GiftboxInfoPopup", () => new GiftboxInfoPopup());
        stack.Know("AlreadyClaimedRewardPopup", () => new AlreadyClaimedReward());
        stack.Know("EarnMoreCoins", () => new EarnMoreCoins());
        stack.Know("FreeRewards", () => new FreeRewards());
        stack.Know("LifeRefillPopup", () => new LifeRefillPopup());
        stack.Know("ThanksForLife", () => new ThanksForLife());
    }
}
