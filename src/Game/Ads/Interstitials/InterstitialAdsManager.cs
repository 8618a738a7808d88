using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Game.Ads;

/// <summary>Occasions for an interstitial. Only the end of a level and the end of a race are used.</summary>
public enum Ads_Location
{
    ClassicLevelComplete, FunModeLevelComplete, MultiplayerLevelComplete, LevelFail, CustomiseBack, DailyRewardBack, AchivementClaimBack,
    WeeklyDayComplete,
}

/// <summary>Decides when an interstitial is due: hardly ever in the first levels, never close to a review, and not too often.</summary>
public sealed partial class InterstitialAdsManager : Singleton<InterstitialAdsManager>
{
    /// <summary>The moment of real time from which the next one may show.</summary>
    double AdsTimerSetter;

    public bool isInterestitialAvailableForDisplay => World.RealTime.Now >= AdsTimerSetter;

    /// <summary>One is about to show, or on the screen.</summary>
    public bool ShowingInterestitialAds { get; set; }

    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;
    static AdsAttemptCounter Counter => AdsAttemptCounter.Instance;
    static NativeReview_Manager Review => NativeReview_Manager.Instance;

    /// <summary>An occasion that finds no interstitial loaded is lost.</summary>
    /// <param name="sessionIncreaseOnly">It is used up, but nothing shows.</param>
    public void ShowAd(Ads_Location Adlocation, int LevelNo, GameModes mode, bool sessionIncreaseOnly = false)
    {
        if (!IsShown) return;       // windows also close because the game ends
        if (Adlocation is not (Ads_Location.ClassicLevelComplete or Ads_Location.MultiplayerLevelComplete)) return;
        bool isDue = DoShowAd(LevelNo, mode);
        if (Adlocation == Ads_Location.MultiplayerLevelComplete) isDue = Counter.DoDisplayAd();
        var ads = AdsManager.Instance;
        if (isDue && !sessionIncreaseOnly && ads.IsInterstitialAdAvailable()) ShowingInterestitialAds = ads.ShowInterstitial();
    }

    /// <summary>Whether one is due at a level; -1 is none. A yes of the counter begins its count anew.</summary>
    public bool DoShowAd(int LevelNo, GameModes mode)
    {
        int review = NativeReview_Manager.FirstReviewLevel(mode) ?? Remote.first_review_lv_no;
        if (LevelNo == -1 || LevelNo == review) return false;
        if (LevelNo > review) return !IsQuietZone && Counter.DoDisplayAd();
        bool wasAsked = Review.IsFirstReviewDone || World.The<Preferences>().GetInt("RateUsDone") != 0;
        return wasAsked ? Counter.DoDisplayAd() : Remote.before_first_review_ads_lvls_list.Contains(LevelNo);
    }

    /// <summary>The last levels before the second review, counted from the last one unlocked.</summary>
    static bool IsQuietZone =>
        Review.IsTimeForSecondReview
        && Remote.second_review_lv_no - (PlayKind.Current.Reached - 1) is > 0 and int left && left <= Remote.lv_to_stop_ads_before_review;

    /// <summary>One shows now, and no other for a while.</summary>
    internal void BeginInterval() => AdsTimerSetter = World.RealTime.Now + Remote.Interestitial_Time_Interval_Seconds;
}
