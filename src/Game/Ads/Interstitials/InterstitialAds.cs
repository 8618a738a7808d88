using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>Keeps one interstitial loaded, and shows it when the rule asks. The layout is held while it is up.</summary>
public sealed class InterstitialAds() : AdUnit(AdKind.Interstitial)
{
    IAd? interstitial;

    /// <summary>It is about to show, or on the screen.</summary>
    bool isUp;

    static InterstitialAdsManager Rule => InterstitialAdsManager.Instance;

    public bool isAdAvailableLocally() => interstitial is { IsLoaded: true };

    /// <summary>Whoever finds none starts exactly one more load.</summary>
    public bool IsAdAvailable()
    {
        if (isAdAvailableLocally()) return true;
        RequestCount = Tries - 1;
        Call(Try, 1);
        return false;
    }

    /// <summary>Shows it in a moment; false if there is none, or it is too soon for another.</summary>
    public bool ShowInterstitial()
    {
        if (isUp) return true;
        if (!isAdAvailableLocally() || !Rule.isInterestitialAvailableForDisplay) return false;
        isUp = true;
        Manager.Note("interstitial_show");
        OrientationDetector.Instance.LockOrientation(true);
        Call(showAdsafterDelay, .5);
        return true;
    }

    /// <summary>A video that the player has asked for goes first, and the interstitial waits for another occasion.</summary>
    void showAdsafterDelay()
    {
        if (Manager.IsVideoRunning || !isAdAvailableLocally())
        {
            End();
            return;
        }
        Rule.BeginInterval();
        interstitial!.Show();
    }

    void End()
    {
        isUp = Rule.ShowingInterestitialAds = false;
        OrientationDetector.Instance.UnlockOrientation(true);
    }

    public void DestroyInterestitialAds()
    {
        if (isAdAvailableLocally()) interstitial!.Destroy();
    }

    protected override void Request()
    {
        if (isUp || isAdAvailableLocally()) return;
        interstitial?.Destroy();
        interstitial = Load();
    }

    protected override void Hear(IAd ad, AdEvent what, string message)
    {
        switch (what)
        {
            case AdEvent.Loaded:
                RequestCount = 0;
                NoteResponse("interstitial_ad_response_id", ad);
                Manager.Note("interstitial_load");
                break;
            case AdEvent.FailedToLoad:
                Manager.Note("interstitial_failtoload");
                OrientationDetector.Instance.UnlockOrientation(true);
                TryAgain(after: 2);
                break;
            case AdEvent.Opening:
                Manager.Note("interstitial_open");
                break;
            case AdEvent.Closed:
                Manager.Note("interstitial_close");
                End();
                BeginChain();
                break;
            case AdEvent.LeavingApplication:
                HandIn(CountClick);
                break;
        }
    }

    void CountClick()
    {
        UserProfile.Instance.UpdateTotalInterestitialAdsClicked(false);
        Manager.Note("interstitial_click");
    }
}
