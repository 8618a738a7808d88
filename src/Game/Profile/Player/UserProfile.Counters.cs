using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>By what players are grouped.</summary>
public enum UserProperty
{
    Video_Watcher, Adwatcher_AVG, Levelcomplete, Reward_Video_Watcher, Rescue_Video_Watcher, Banner_Ad_Clicker,
    Interstitial_Ad_Clicker, Ads_UserType, GDPR_UserType,
}

/// <summary>What the player has done so far, in numbers. "reset" begins a number anew.</summary>
public sealed partial class UserProfile
{
    /// <summary>One of the numbers has put the player into another group.</summary>
    public Signal<(UserProperty Property, string Value)> OnUserPropertyChanged { get; } = new();

    public int GetTotalAdsSeen() => Preferences.GetInt("TotalAdsSeen");
    public int GetTotalAdBannerClicked() => Preferences.GetInt("TotalAdBannerClicked");
    public int GetShopOpenCount() => Preferences.GetInt("ShopOpenCount");
    public int GetTotalInApps() => Preferences.GetInt("TotalInApps");
    public int GetTotalPlayedDays() => Math.Max(Preferences.GetInt("TotalPlayedDays"), 1);

    /// <summary>A video was watched to its end.</summary>
    public void UpdateTotalAdsSeen(bool reset)
    {
        int videos = Count("TotalAdsSeen", reset);
        if (reset)
        {
            foreach (var key in (string[])["TotalLevelSkipAds", "TotalRescueAds", "TotalRewardedOtherAds"]) Count(key, reset);
            return;
        }
        OnUserPropertyChanged.Raise((UserProperty.Video_Watcher, $"{videos}"));
        if (SessionManager.Instance.currentSessionInfo is not { } session) return;
        var group = (videos / session.currentSessionCount) switch { >= 7 => "7", >= 5 => "5", >= 2 => "2", _ => null };
        if (group != null) OnUserPropertyChanged.Raise((UserProperty.Adwatcher_AVG, group));
    }

    public void UpdateTotalAdBannerClicked(bool reset) => CountClick("TotalAdBannerClicked", UserProperty.Banner_Ad_Clicker, reset);
    public void UpdateTotalInterestitialAdsClicked(bool reset) =>
        CountClick("TotalInterestitialAdsClick", UserProperty.Interstitial_Ad_Clicker, reset);
    public void UpdateTotalPlayedDays(bool reset) => Count("TotalPlayedDays", reset);
    public void UpdateTotalInApps(bool reset) => Count("TotalInApps", reset);

    void CountClick(string key, UserProperty property, bool reset)
    {
        int clicks = Count(key, reset);
        if (!reset) OnUserPropertyChanged.Raise((property, $"{clicks}"));
    }

    int Count(string key, bool reset)
    {
        int count = reset ? 0 : Preferences.GetInt(key) + 1;
        Preferences.SetInt(key, count);
        return count;
    }
}
