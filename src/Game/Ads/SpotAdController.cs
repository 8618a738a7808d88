using Windlings.Engine;

namespace Windlings.Game.Ads;

/// <summary>Our other games. Their catalogue can't be reached yet, so none of them is promoted.</summary>
public sealed class SpotAdController : Singleton<SpotAdController>
{
    /// <summary>The catalogue has been fetched.</summary>
    public bool IsSpotAdAvailable => false;

    /// <summary>There are games to promote.</summary>
    public Signal<bool> SpotAdStart { get; } = new();

    public void LoadSpotAd() { }

    /// <summary>The picture of one of them, another one each time; none if none is to be shown.</summary>
    public Art? IconChange() => null;
}
