using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

public enum ADType { interstitial, interstitial_video, alternate, custom }

/// <summary>How often one place would show an advertisement, and of which type.</summary>
/// <param name="freq">The occasions that show one, counted from the first.</param>
public sealed record AdsFrequenciesManager(string location, List<int> freq, ADType adType = ADType.interstitial)
{
    public int Ad_customRange_Interstitial { get; set; }
    public int Ad_customRange_Interstitial_video { get; set; }
    public int interstitial_video_count { get; set; }
    public int interstitial_count { get; set; }
    public int CurruntOccurenceCount { get; set; }
}

/// <summary>A table of frequencies for each place. The rule doesn't go by it at present.</summary>
public sealed partial class InterstitialAdsManager
{
    string ads_frequency = "ClassicLevelComplete@2,2,2_MultiplayerLevelComplete@2,2,2_LevelFail@2,2,2", ads_Type = "2,2,2,2";

    public List<AdsFrequenciesManager> AFMList { get; } = [];

    public void setAdFrequency(string RC_ads_frequency, string RC_ads_Type) => (ads_frequency, ads_Type) = (RC_ads_frequency, RC_ads_Type);

    /// <summary>Adds a row for each place, after those that are there.</summary>
    public void InitAdsDetails()
    {
        ResetCounters();
        foreach (var place in ads_frequency.Split('_'))
        {
            if (place.Split('@') is not [var location, var gaps, ..]) continue;
            int sum = 0;
            List<int> freq = [.. Numbers(gaps).Where(gap => gap != 0).Select(gap => sum += gap)];
            if (freq.Count > 0) AFMList.Add(new(location, freq));
        }
        foreach (var (row, type) in Numbers(ads_Type).Take(AFMList.Count).Index())
            if (type is >= 0 and <= 2) AFMList[row] = AFMList[row] with { adType = (ADType)type };
    }

    public void SessionManager_OnSessionChangedEvent(SessionInfo obj)
    {
        if (!obj.isFreshLaunchSession) ResetCounters();
    }

    void ResetCounters()
    {
        for (int i = 0; i < AFMList.Count; i++) AFMList[i] = new(AFMList[i].location, AFMList[i].freq, AFMList[i].adType);
    }

    static IEnumerable<int> Numbers(string list) => list.Split(',').Select(number => number.TryParseInt(0));
}
