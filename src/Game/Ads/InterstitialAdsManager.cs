using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Ads;

public enum Ads_Location { ClassicLevelComplete, MultiplayerLevelComplete }

/// <summary>Advertisements between levels. None is ever loaded, so none shows.</summary>
public sealed class InterstitialAdsManager : Singleton<InterstitialAdsManager>
{
    /// <summary>One is on the screen.</summary>
    public bool ShowingInterestitialAds { get; set; }

    public void ShowAd(Ads_Location Adlocation, int LevelNo, GameModes mode) { }
}
