using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>Keeps one banner loaded. Each load replaces it, since it is made for the window as it stands.</summary>
public sealed class BannerAds() : AdUnit(AdKind.Banner)
{
    IAd? bannerView;

    /// <summary>The last load that has ended went well.</summary>
    bool isBannerAvailable;

    IAd? Available => isBannerAvailable ? bannerView : null;

    public bool IsAdAvailable() => Available != null;
    public void ShowBanner() => Available?.Show();
    public void HideBanner() => Available?.Hide();

    public void DestroyBanner()
    {
        Available?.Destroy();
        isBannerAvailable = false;
    }

    protected override void Request()
    {
        bannerView?.Destroy();
        bannerView = Load();
    }

    protected override void Hear(IAd ad, AdEvent what, string message)
    {
        switch (what)
        {
            case AdEvent.Loaded:
                (isBannerAvailable, RequestCount) = (true, 0);
                Manager.OnBannerAdRefresh.Raise(true);
                NoteResponse("banner_ad_response_id", ad);
                Manager.Note("banner_load");
                break;
            case AdEvent.FailedToLoad:
                HideBanner();       // it may have been shown while it was loading, and nobody could hide it from now on
                isBannerAvailable = false;
                Manager.OnBannerAdRefresh.Raise(false);
                Manager.Note("banner_failtoload");
                TryAgain(after: 2);
                break;
            case AdEvent.LeavingApplication:
                HandIn(() => UserProfile.Instance.UpdateTotalAdBannerClicked(false));
                break;
        }
    }
}
