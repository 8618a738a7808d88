using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Services;
using Windlings.Game.Session;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Menus;

/// <summary>Offers to go on before a level counts as lost. Closing it means that it does.</summary>
public sealed class RescueTimePopupAB : LevelEndPopup
{
    const int secondsValue = GamePlayUI.MoreSeconds;

    static bool IsLate => Play.CurruntLevelFailedType == LevelFailedType.Timer;

    readonly int coinValue = CountRescue();

    protected override Action Cross => OnCloseButton;

    protected override Sheet Fill()
    {
        var (text, scene) = Reason();
        var hint = Play.CurruntLevelFailedType is LevelFailedType.Enemy or LevelFailedType.Trap
            ? "txtContinuePlay"
            : new Words("txtRescueTimeHint", secondsValue);
        bool hasFilm = IsLate && AdsManager.Instance.IsAdAvailable();
        Words time = new("txtSecondsMore", secondsValue), price = new("txtGoOnFor", coinValue);
        Action watch = this.ForVideo(AdPlacement.RescueTimePopup, OnVideoAdCompleted);
        Button[] ways = !hasFilm || Remote.Rescue_ABValue is 2 or 4
            ? [Primary("tryAgain", price, null, OnTryAgainButton, Treasures.Coin), Second("tryAgainVideo", time, "video", watch)]
            : [Primary("tryAgainVideo", time, "video", watch), Second("tryAgain", price, null, OnTryAgainButton, Treasures.Coin)];
        Find("tryAgainVideo")!.Visible = hasFilm;
        return new() { Mood = Moods.Ask, First = [scene], Second = [Title(text.Heading), Note(hint), .. ways] };
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        Play.Completion.isGiftAchieved = false;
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

    static void OnVideoAdCompleted()
    {
        Analytics.Instance.LogWatchVideo_Rescue("rescue_time");
        Analytics.Instance.LogWatchvideoRescueScreenExtratimeEvent();
        Analytics.Instance.LogWatchVideoOtherLocationEvent("rescuepopup");
        Rescue();
    }

    void OnTryAgainButton()
    {
        if (Pay(coinValue, IsLate ? "rescue_time" : "rescue")) Rescue();
    }

    static void Rescue()
    {
        bool late = IsLate;
        Continue(fromRescue: true);
        if (late) Play.Hud.OnAddMoreTimeToTimer();
    }

    /// <summary>Passes the level by, for coins or for a video. No form offers it at present.</summary>
    public void OnSkipButtonPressed(bool forCoin)
    {
        if (!forCoin) this.ForVideo(AdPlacement.RescueSkipLevel, Skip).Invoke();
        else if (Journey.Next == null) GoOn();      // says that there is no next level, and takes nothing
        else if (Pay(coinValue, "rescue_time")) Skip();
    }
}
