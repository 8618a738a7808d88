using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>
/// Decides what stands at the lower edge whenever a window opens or closes, the window turns or a load ends: a banner, our other games,
/// or nothing. What must go goes at once, what may come comes a moment later, and a newer event ends the pass of an older one.
/// </summary>
public sealed class BannerAdShowingController : Singleton<BannerAdShowingController>
{
    const double Moment = .5;

    Routine? pass;
    bool localHideforSomeCondition;
    SceneObject? BannerBG, HouseAds;

    /// <summary>Screens keep clear of the lower edge. Once something has shown there the room stays, so that they don't jump.</summary>
    public bool IsShowing
    {
        get;
        set
        {
            field = value;
            OnAdBannerShowing.Raise(value);
        }
    }

    /// <summary>Room is to be made, or given back.</summary>
    public Signal<bool> OnAdBannerShowing { get; } = new();

    static AdsManager Ads => AdsManager.Instance;

    public bool isBannerShowing() => BannerBG is { Exists: true };

    protected override void OnCreated()
    {
        StackManager.Instance.OnScreenStatusChangedEvent.Tell(this, status =>
        {
            localHideforSomeCondition = status.HideInSomeCondition;
            Restart();
        });
        Ads.OnBannerAdRefresh.Tell(this, _ => Restart());
        OrientationDetector.Instance.OnOrientationChanged.Tell(this, _ => ShowBannerAdsAfterHelp());
    }

    /// <summary>Decides anew, from a bare edge.</summary>
    public void ShowBannerAdsAfterHelp()
    {
        HideBanner();
        Restart();
    }

    void Restart()
    {
        pass?.Stop();
        if (Ads.AreBannersOn) pass = Run(UpdateAdsDisplayState());
    }

    IEnumerator<Wait> UpdateAdsDisplayState()
    {
        yield return Wait.EndOfFrame;       // a window is announced before it is on the stack, and may open beneath another
        string screen = StackManager.Instance.PeekScreenName();
        bool isAllowed = !localHideforSomeCondition && BannerScreens.Allows(screen, OrientationDetector.Instance.Lying);
        if (isAllowed && Ads.IsBannerAvailable())
        {
            HouseAds?.Destroy();
            yield return Moment;
            ShowBanner();
        }
        else if (isAllowed && BannerScreens.screensForHouseAd.Contains(screen))
        {
            yield return Moment;
            HideBanner();
            IntiateHouseAd();
        }
        else yield return Run(HideBannerAndHouseAd());
    }

    public IEnumerator<Wait> HideBannerAndHouseAd()
    {
        HideBanner();
        HouseAds?.Destroy();
        yield return Moment;
        if (!IsShowing) OnAdBannerShowing.Raise(false);
    }

    void ShowBanner()
    {
        if (!isBannerShowing())
        {
            BannerBG = Object.Add("BannerBG", new Picture((c, r) => c.DrawRect(SKRect.Inflate(r, 2, 0), Paper.Fill(Ui.Night)))).Object;
            BannerBG.With(new Catch());
            BannerBG.With(new LowerEdge(LowerEdge.Backdrop));
        }
        Ads.ShowBanner();
        IsShowing = true;
    }

    void HideBanner()
    {
        BannerBG?.Destroy();
        Ads.HideBanner();
    }

    /// <summary>Without a catalogue nothing shows, and nobody is asked to make room.</summary>
    void IntiateHouseAd()
    {
        var (games, window) = (SpotAdController.Instance, StackManager.Instance.PeekScreen());
        if (HouseAds is { Exists: true } && HouseAds.IsBelow(window!)) return;
        HouseAds?.Destroy();
        HouseAds = games.IsSpotAdAvailable && window != null ? games.SpawnLevelCompleteBannerAds(window) : null;
        if (HouseAds != null) IsShowing = true;
    }
}
