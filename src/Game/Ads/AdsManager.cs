using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;

namespace Windlings.Game.Ads;

/// <summary>Who has videos that pay.</summary>
public interface IVideos
{
    bool IsLoaded { get; }

    /// <summary>Shows one over everything. When it has gone, it says whether it was seen to its end.</summary>
    void Show(Action<bool> gone);
}

/// <summary>Videos that players watch for a reward.</summary>
public sealed class AdsManager : Singleton<AdsManager>
{
    /// <summary>From the end of a video to its result.</summary>
    const double Pause = .3;

    /// <summary>A video was seen to its end, or closed before.</summary>
    public Signal<AdPlacement> OnAdVideoCompleted { get; } = new();
    public Signal<AdPlacement> OnAdVideoFailed { get; } = new();

    IVideos Videos => World.The<IVideos>();

    /// <summary>Videos are asked for without regard to the player.</summary>
    public bool npaValue { get; private set; }

    public void InitializeAds() => SetPersonalizeStatus();

    public void SetPersonalizeStatus() => npaValue = !GDPRController.Instance.UserGDPR_Data.ads_personalized_status;

    public bool IsAdAvailable() => UserProfile.Instance.isInternetAvailable(false) && Videos.IsLoaded;

    /// <param name="reward">What this one video brings, once.</param>
    public void ShowRewardedVideo(AdPlacement placement, Action? reward = null)
    {
        if (IsAdAvailable()) Videos.Show(seen => Call(() => Tell(placement, seen, reward), Pause));
    }

    void Tell(AdPlacement placement, bool seen, Action? reward)
    {
        (seen ? OnAdVideoCompleted : OnAdVideoFailed).Raise(placement);
        if (seen) reward?.Invoke();
        if (seen) UserProfile.Instance.UpdateTotalAdsSeen(false);
    }

    /// <summary>Shows a video, or says why there is none.</summary>
    public void Ask(AdPlacement placement, Action? reward = null)
    {
        if (!UserProfile.Instance.isInternetAvailable(false)) StackManager.Instance.SpawnUIScreen("ConnectionLostPopup");
        else if (IsAdAvailable()) ShowRewardedVideo(placement, reward);
        else StackManager.Instance.Open<WatchMoreVideosPopup>("WatchMoreVideosPopup")!.isVideoAvailable = false;
    }
}
