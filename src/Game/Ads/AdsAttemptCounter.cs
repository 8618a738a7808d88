using Windlings.Engine;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>Counts the occasions for an advertisement between two levels.</summary>
public sealed class AdsAttemptCounter : Singleton<AdsAttemptCounter>
{
    /// <summary>The next occasion is used, whatever the count.</summary>
    public bool DoShowAd { get; set; }
    public int AttemptCount { get; set; }

    /// <summary>So many occasions make an advertisement.</summary>
    public int AttemptCountToShowAd => RemoteConfig.Instance.remoteConfigData.ads_frequency_attempt;

    protected override void OnCreated() =>
        SessionManager.Instance.OnSessionChangedEvent.Tell(this, session => OnSessionUpdate(session.currentSessionCount));

    /// <summary>One more occasion has come.</summary>
    public void IncreaseAttemptCount() => AttemptCount++;

    public void OnSessionUpdate(int currentSessionCount)
    {
        if (currentSessionCount <= 1) return;
        DoShowAd = true;
        AttemptCount = 0;
    }
}
