using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Services;

/// <summary>A review is never asked for this way.</summary>
public static class NativeReviewRequest
{
    public static void RequestReview() { }
}

/// <summary>
/// Asks for a review twice in a player's life: it is requested as the level begins, with a gift, and launched when the level is won.
/// A game without a store has nothing to ask, and each review is done at once.
/// </summary>
public sealed class NativeReview_Manager : Singleton<NativeReview_Manager>
{
    const string First = "FirstReviewFlag", Second = "SecondReviewFlag", LaunchedSession = "NativeFlowLaunchedSession";

    /// <summary>A request lasts for one launch.</summary>
    bool isRequestHeld;

    public bool isRequestSuccess { get; private set; }

    Preferences Stored => World.The<Preferences>();
    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;
    static bool IsEnabled => Remote.nativereview_google_enabled == 1;
    static bool IsOnline => UserProfile.Instance.isInternetAvailable(false);

    public bool IsFirstReviewDone => Stored.GetInt(First) != 0;

    /// <summary>Enough sessions have passed since a review was launched.</summary>
    public bool IsTimeForSecondReview =>
        IsEnabled && Stored.GetInt(LaunchedSession) is > 0 and int first
        && SessionManager.Instance.Sessions >= first + Remote.second_review_session_count;

    public bool CheckReviewLevelOfModes(int LevelNo) => LevelNo == FirstReviewLevel(UserProfile.Instance.gameMode);

    public static int? FirstReviewLevel(GameModes mode) => mode switch
    {
        GameModes.ClassicMode => Remote.first_review_lv_no,
        GameModes.EnemyMode => Remote.first_review_lv_no_enemy,
        GameModes.SlipperyMode => Remote.first_review_lv_no_slippery,
        GameModes.TrapMode => Remote.first_review_lv_no_trap,
        GameModes.HardMode => Remote.first_review_lv_no_hard,
        _ => null,
    };

    public bool IsFirstReviewAvailable(int LevelNo) => IsEnabled && !IsFirstReviewDone && CheckReviewLevelOfModes(LevelNo);

    public bool IsSecondRateUsFlow(int LevelNo) =>
        IsTimeForSecondReview && Stored.GetInt(Second) == 0 && LevelNo >= Remote.second_review_lv_no;

    public bool IsDue(int LevelNo) => IsFirstReviewAvailable(LevelNo) || IsSecondRateUsFlow(LevelNo);

    /// <summary>If so, the review is requested.</summary>
    public bool IsReviewRewardPopupAvailable(int LevelNo)
    {
        if (!IsOnline || !IsDue(LevelNo)) return false;
        RequestReviewFlow();
        return true;
    }

    public void RequestReviewFlow()
    {
        if (Stored.GetInt(Second) == 1) return;
        isRequestSuccess = IsOnline && IsEnabled;
        isRequestHeld |= isRequestSuccess;
    }

    public void LaunchReviewFlow()
    {
        if (IsEnabled) Run(Launch());
    }

    IEnumerator<Wait> Launch()
    {
        yield return .1;
        if (!isRequestHeld) yield break;
        isRequestHeld = false;
        if (UserProfile.Instance.RateUsURL != "" && StackManager.Instance.SpawnUIScreen("RateUsPopup") is { } sheet)
            yield return Until(() => !sheet.Exists);
        Stored.SetInt(LaunchedSession, SessionManager.Instance.Sessions);
        Stored.SetInt(Stored.GetInt(First) == 1 ? Second : First, 1);
    }
}
