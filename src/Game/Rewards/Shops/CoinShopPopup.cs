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

    /// <summary>Whoever opens it may say that the screen is not free to turn. A window on a desktop turns as its player likes.</summary>
    public bool isOrientationUnLocked { get; set; } = true;

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        var video = Primary("video", new("txt_coinCount", Coins), "video", this.ForVideo(AdPlacement.CoinShopPopup, Pay, pause: true));
        video.Note = "txtForVideo";
        return new() { Mood = Moods.Treat, First = [Scene(Themes.Dawn, Scenes.Coins)], Second = [.. Say("txtMoreCoins"), video] };
    }

    void Pay()
    {
        UserProfile.Instance.UpdateTotalCoin(Coins, CoinType.freeCoins, false);
        Analytics.Instance.LogWatchVideoOtherLocationEvent("free_coin_purchasescreen");
        StackManager.Instance.Open<ThanksForWatchingPopup>("ThanksForWatchingPopup")!.coinValue = Coins;
    }
}
