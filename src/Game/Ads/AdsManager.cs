using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>The game's one way to advertisements. A kind that is switched off, or not started yet, has none.</summary>
public sealed partial class AdsManager : Singleton<AdsManager>
{
    MultiRewardedVideo? mMultiRewardedVideo;
    BannerAds? mBannerAds;
    InterstitialAds? mInterstitialAdsNormal;

    /// <summary>A line for the report of a crash.</summary>
    internal void Note(string step) => World.The<IReports>().LogStep("practice_" + step);

    // ---------- videos ----------

    /// <summary>What the running video brings.</summary>
    Action? owed;

    /// <summary>A video was seen to its end; or it was closed before, or didn't show.</summary>
    public Signal<AdPlacement> OnAdVideoCompleted { get; } = new();
    public Signal<AdPlacement> OnAdVideoFailed { get; } = new();

    /// <summary>From the showing of a video to its result.</summary>
    public bool IsVideoRunning => mMultiRewardedVideo is { isAdClicked: true };

    public bool IsAdAvailable() => mMultiRewardedVideo?.IsAdAvailable() ?? false;

    /// <summary>Shows a video, or says why there is none.</summary>
    public void Ask(AdPlacement placement, Action? reward = null)
    {
        if (IsVideoRunning || !UserProfile.Instance.CheckInternet()) return;
        if (IsAdAvailable()) ShowRewardedVideo(placement, reward);
        else
        {
            if (stage == Stage.Allowed) LoadAds();      // the run began without a connection
            StackManager.Instance.Open<WatchMoreVideosPopup>("WatchMoreVideosPopup")!.isVideoAvailable = false;
        }
    }

    /// <param name="reward">What this one video brings, once.</param>
    public void ShowRewardedVideo(AdPlacement placement, Action? reward = null)
    {
        if (IsVideoRunning) return;
        owed = reward;
        mMultiRewardedVideo?.ShowRewardedVideo(placement);
    }

    /// <summary>A reward that nobody waits for isn't counted.</summary>
    internal void HandleOnReward(AdPlacement placement, bool isRewarded)
    {
        var reward = owed;
        owed = null;
        if (!isRewarded) OnAdVideoFailed.Raise(placement);
        else if (reward != null || OnAdVideoCompleted.IsHeard)
        {
            OnAdVideoCompleted.Raise(placement);
            reward?.Invoke();
            UserProfile.Instance.UpdateTotalAdsSeen(false);
        }
    }

    // ---------- interstitials ----------

    /// <summary>If there is none, one more load follows.</summary>
    public bool IsInterstitialAdAvailable() => mInterstitialAdsNormal?.IsAdAvailable() ?? false;

    /// <summary>False if none is going to show.</summary>
    public bool ShowInterstitial() => mInterstitialAdsNormal?.ShowInterstitial() ?? false;

    // ---------- banners ----------

    /// <summary>A banner was loaded (true), or its load has failed.</summary>
    public Signal<bool> OnBannerAdRefresh { get; } = new();

    public bool AreBannersOn => mBannerAds != null;

    public bool IsBannerAvailable() => mBannerAds?.IsAdAvailable() ?? false;
    public void ShowBanner() => mBannerAds?.ShowBanner();
    public void HideBanner() => mBannerAds?.HideBanner();
}
