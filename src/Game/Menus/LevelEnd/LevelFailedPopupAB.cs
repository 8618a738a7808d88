using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Game.Session;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Menus;

/// <summary>A level was lost. One of its two forms offers to go on from here first, the other a new try.</summary>
public sealed class LevelFailedPopupAB : LevelEndPopup
{
    protected override Sheet Fill()
    {
        bool red = RemoteConfig.Instance.remoteConfigData.LevelFailed_ABValue == 1;
        var rescue = this.ForVideo(AdPlacement.LevelFailedRescue, Rescue);
        var skip = Second("skip", "txtSkip", "video", this.ForVideo(AdPlacement.LevelFailedPopup, Skip));
        skip.Visible = Journey.Next != null;
        var levels = Second("levels", "txtLevels", "levels", Leave);
        var (text, scene) = Reason();
        return new()
        {
            Mood = Moods.Lost,
            First = [scene],
            Second =
            [
                Over(new("txt_levelNoCap", Player.CurrentLevel), () => Play.isHardLevel),
                Title(text.Heading, above: 2),
                Note(text.Note),
                .. red
                    ? (IPart[])[Primary("rescue", "txtGoOnHere", "video", rescue), new Side(Second("retry", "txtAgain", "retry", Load), levels), skip]
                    : [Primary("retry", "txtAgain", "retry", Load), Second("rescue", "txtGoOnHere", "video", rescue), new Side(skip, levels)],
            ],
        };
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        Play.rescueCall++;
        AdsAttemptCounter.Instance.IncreaseAttemptCount();
        UIAudioController.Instance.DisableBGSoundForUI(false);
        UIAudioController.Instance.OnPlayAudioOneShot("levelFailedSound");
        Call(InterstitialDisplay, 1.5);
    }

    static void InterstitialDisplay()
    {
        if (Player.isInternetAvailable(false) && Player.gameType == GameType.NormalMode)
            InterstitialAdsManager.Instance.ShowAd(Ads_Location.ClassicLevelComplete, Player.LastUnlockLevel, Player.gameMode);
    }

    static void Report()
    {
        Analytics.Instance.LogWatchVideoOtherLocationEvent("levelfailpopup");
        Analytics.Instance.LogWatchvideoLevelFailedExtratimeEvent();
    }

    void Rescue()
    {
        Report();
        Continue(fromRescue: true);
    }

    void Skip()
    {
        Report();
        Journey.Instance.Skip();
        GoOn();
    }
}
