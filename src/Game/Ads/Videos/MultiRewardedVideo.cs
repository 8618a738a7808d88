using Windlings.Game.Frame;

namespace Windlings.Game.Ads;

/// <summary>
/// Keeps two videos ready, loading one after the other. A network may tell of a reward after the closing, so the result is read a
/// moment later. Only the video's own closing ends the wait: the player may look at other programs meanwhile.
/// </summary>
public sealed class MultiRewardedVideo() : AdUnit(AdKind.Rewarded)
{
    /// <summary>From the closing of a video to its result.</summary>
    const double Pause = .3;

    sealed class Slot(string key)
    {
        public IAd? Ad;
        public bool Loaded, Requested;
        public string Key => key;
        public bool HoldsVideo => Ad is { IsLoaded: true };
    }

    readonly Slot[] slots = [new("video_f_ad_response_id"), new("video_s_ad_response_id")];

    IAd? running;
    AdPlacement mPlacement;
    bool isAdsRewarded;

    /// <summary>A video was shown, and its result isn't told yet.</summary>
    public bool isAdClicked => running != null;

    public bool IsAdAvailable() => IsOnline && Array.Find(slots, slot => slot.Loaded) is { HoldsVideo: true };

    public void ShowRewardedVideo(AdPlacement placement)
    {
        if (Array.Find(slots, slot => slot.HoldsVideo) is not { Ad: { } video } slot) return;
        Manager.Note("video_show");
        (running, mPlacement, isAdsRewarded, slot.Loaded) = (video, placement, false, false);
        video.Show();
    }

    protected override void Request()
    {
        if (Array.Find(slots, slot => slot is { Loaded: false, Requested: false }) is { } empty)
            (empty.Ad, empty.Requested) = (Load(), true);
    }

    /// <summary>Videos were made for the window as it stood.</summary>
    protected override void OnTurned()
    {
        slots[0].Requested = slots[0].Loaded = slots[1].Loaded = false;
        BeginChain();
    }

    protected override void Hear(IAd ad, AdEvent what, string message)
    {
        switch (what)
        {
            case AdEvent.Loaded:
                Manager.Note("video_loaded");
                foreach (var slot in slots.Where(slot => slot.HoldsVideo))
                {
                    (slot.Requested, slot.Loaded) = (false, true);
                    NoteResponse(slot.Key, slot.Ad!);
                }
                RequestCount = 0;
                Call(Try, 2);
                break;
            case AdEvent.FailedToLoad:
                Manager.Note("video_failtoload");
                foreach (var slot in slots) slot.Requested = false;
                TryAgain(after: 1);
                break;
            case AdEvent.EarnedReward:
                Manager.Note("video_rewarded");
                isAdsRewarded |= ad == running;
                break;
            case AdEvent.Closed:
                BeginChain();
                if (ad != running || IsPending(AdsRewarded)) break;
                Manager.Note("video_close");
                InputController.Instance.Guard(.5f, () => IsPending(AdsRewarded));     // the window that asked must stay for the result
                Call(AdsRewarded, Pause);
                break;
            case AdEvent.FailedToShow:
                Manager.Note("video_failtoshow");
                World.Log($"AdsManager <><> : Multiple Rewarded Video  HandleOnAdFailedToShow : Message : {message}");
                BeginChain();
                if (ad == running) AdsRewarded();
                break;
        }
    }

    /// <summary>Tells the result.</summary>
    void AdsRewarded()
    {
        Cancel(AdsRewarded);
        running = null;
        Manager.HandleOnReward(mPlacement, isAdsRewarded);
    }
}
