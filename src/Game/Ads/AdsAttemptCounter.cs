using Windlings.Engine;

namespace Windlings.Game.Ads;

/// <summary>Counts the occasions for an advertisement between two levels.</summary>
public sealed class AdsAttemptCounter : Singleton<AdsAttemptCounter>
{
    /// <summary>The next occasion is used, whatever the count.</summary>
    public bool DoShowAd { get; set; }
    public int AttemptCount { get; set; }

    /// <summary>So many occasions make an advertisement.</summary>
    public int AttemptCountToShowAd { get; set; }

    /// <summary>One more occasion has come.</summary>
    public void IncreaseAttemptCount() => AttemptCount++;

    public void OnSessionUpdate(int currentSessionCount)
    {
        if (currentSessionCount <= 1) return;
        DoShowAd = true;
        AttemptCount = 0;
    }
}
