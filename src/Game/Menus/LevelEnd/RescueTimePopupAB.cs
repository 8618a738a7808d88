using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Menus;

/// <summary>Offers to go on before a level counts as lost. Closing it means that it does.</summary>
public sealed class RescueTimePopupAB : LevelEndPopup
{
    /// <summary>What is said of the time that one gets.</summary>
    const int secondsValue = 45;

    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;
    static bool IsLate => Play.CurruntLevelFailedType == LevelFailedType.Timer;

    /// <summary>The first time on a level may cost less than all others.</summary>
    readonly int coinValue = ++Play.rescueCall < 2 ? Remote.rescue_time_coin : Remote.rescue_second_time_coin;

    protected override Action Cross => OnCloseButton;

    protected override Sheet Fill()
    {
        var (text, scene) = Reason();
        var hint = Play.CurruntLevelFailedType is LevelFailedType.Enemy or LevelFailedType.Trap ? "txtContinuePlay" : new Words("txtRescueTimeHint", secondsValue);
        bool hasFilm = IsLate && AdsManager.Instance.IsAdAvailable(), coinsFirst = !hasFilm || Remote.Rescue_ABValue is 2 or 4;
        Words time = new("txtSecondsMore", secondsValue), price = new("txtGoOnFor", coinValue);
        Action watch = this.ForVideo(AdPlacement.RescueTimePopup, OnVideoAdCompleted);
        Button[] ways = !hasFilm ? [Primary("tryAgain", price, null, OnTryAgainButton, Treasures.Coin)]
            : coinsFirst ? [Primary("tryAgain", price, null, OnTryAgainButton, Treasures.Coin), Second("tryAgainVideo", time, "video", watch)]
            : [Primary("tryAgainVideo", time, "video", watch), Second("tryAgain", price, null, OnTryAgainButton, Treasures.Coin)];
        return new() { Mood = Moods.Ask, First = [scene], Second = [Title(text.Heading), Note(hint), .. ways] };
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        UIAudioController.Instance.EnableBGSoundForRescue();
    }

    public override bool AllowsBack()
    {
        OnCloseButton();
        return false;
    }

    public static void OnCloseButton()
    {
        Stack.CloseDownTo("Gameplay");
        Stack.SpawnUIScreen("LevelFailedPopupAB");
    }

    void OnVideoAdCompleted()
    {
        Analytics.Instance.LogWatchVideoOtherLocationEvent("rescuepopup");
        Analytics.Instance.LogWatchvideoRescueScreenExtratimeEvent();
        Rescue();
    }

    void OnTryAgainButton()
    {
        if (Pay(coinValue, "rescue")) Rescue();
    }

    static void Rescue()
    {
        bool late = IsLate;
        Continue(fromRescue: true);
        if (late) Play.Hud.OnAddMoreTimeToTimer();
    }
}
