using Windlings.Engine;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>Counts the occasions for an advertisement between two levels.</summary>
public sealed class AdsAttemptCounter : Singleton<AdsAttemptCounter>
{
    /// <summary>The next occasion is used, whatever the count.</summary>
    public bool DoShowAd { get; set; }
    public int AttemptCount { get; private set; }

    /// <summary>So many occasions make an advertisement. 0 stands for the remote value.</summary>
    public int AttemptCountToShowAd { get => field != 0 ? field : RemoteConfig.Instance.remoteConfigData.ads_frequency_attempt; set; }

    protected override void OnCreated() =>
        SessionManager.Instance.OnSessionChangedEvent.Tell(this, session => OnSessionUpdate(session.currentSessionCount));

    /// <summary>One more occasion has come.</summary>
    public void IncreaseAttemptCount() => AttemptCount++;

    /// <summary>Whether this occasion is used; then the count begins anew.</summary>
    public bool DoDisplayAd()
    {
        if (!DoShowAd && AttemptCount < AttemptCountToShowAd) return false;
        (DoShowAd, AttemptCount) = (false, 0);
        return true;
    }

    /// <summary>Whether one more occasion would be enough.</summary>
    public bool ReqeustDisplayAd() => AttemptCount + 1 >= AttemptCountToShowAd;

    public void OnSessionUpdate(int currentSessionCount)
    {
        if (currentSessionCount > 1) (DoShowAd, AttemptCount) = (true, 0);
    }
}
