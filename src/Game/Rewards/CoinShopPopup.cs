using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>Coins for a video, as often as one likes. Whoever can't pay for something is led here.</summary>
public sealed class CoinShopPopup : Popup
{
    static int Coins => RemoteConfig.Instance.remoteConfigData.shopscreen_video_coin_value;

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        var video = Primary("video", new("txt_coinCount", Coins), "video", this.ForVideo(AdPlacement.CoinShopPopup, Pay));
        video.Note = "txtForVideo";
        return new() { Mood = Moods.Treat, First = [Scene(Themes.Dawn, Scenes.Coins)], Second = [.. Say("txtMoreCoins"), video] };
    }

    static void Pay()
    {
        UserProfile.Instance.UpdateTotalCoin(Coins, CoinType.freeCoins, false);
        Analytics.Instance.LogWatchVideoOtherLocationEvent("free_coin_purchasescreen");
        StackManager.Instance.Open<ThanksForWatchingPopup>("ThanksForWatchingPopup")!.coinValue = Coins;
    }
}
