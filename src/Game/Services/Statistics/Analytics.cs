using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Profile;

namespace Windlings.Game.Services;

/// <summary>What the game reports about how it is played. What happens before the service is ready is lost.</summary>
public sealed partial class Analytics : Singleton<Analytics>
{
    public const string ScreenKey = "screen_name";
    static readonly TimeSpan maxSessionDuration = TimeSpan.FromSeconds(60);

    bool isCollecting;

    IStatistics Reports => World.The<IStatistics>();
    static bool IsReady => FirebaseController.Instance.firebaseInitialized;

    protected override void OnCreated()
    {
        FirebaseController.Instance.OnFirebaseInitializedEvent.Tell(this, _ => InitializeFirebaseAnalytics());
        AWSManager.Instance.OnRowChanged.Tell(this, _ => NameUser());
        UserProfile.Instance.OnCoinsSpent.Tell(this, spent => LogVirtualCurrencySpent(VirtualCurrency.Coin, spent.Location, spent.Value));
        UserProfile.Instance.OnUserPropertyChanged.Tell(this, changed => SetUserProperty(changed.Property, changed.Value));
    }

    /// <summary>The makers' own devices don't count as players.</summary>
    void InitializeFirebaseAnalytics()
    {
        if (IpAddressManager.Instance.gameUserType != GameUser.Live) return;
        isCollecting = true;
        Reports.Collect(maxSessionDuration);
        NameUser();
        SetScreenName("mainmenu");
        var consent = GDPRController.Instance.UserGDPR_Data;
        SetUserProperty(UserProperty.Ads_UserType, consent.ads_personalized_status ? "Personalize" : "NonPersonalize");
        SetUserProperty(UserProperty.GDPR_UserType, consent.GDPR_user ? "GDPRUser" : "NonGDPRUser");
    }

    /// <summary>As soon as there is an identity, and whenever a sign-in brings another one.</summary>
    void NameUser()
    {
        if (isCollecting) SetUserId(AWSManager.Instance.UniqueId);
    }

    /// <param name="UserId">A cloud identity; its region is left out.</param>
    public void SetUserId(string UserId)
    {
        if (IsReady && UserId.Split(':', 2) is [_, var id]) Reports.SetUserId(id);
    }

    public void SetScreenName(string screenName)
    {
        if (IsReady && screenName != "") Reports.SetKey(ScreenKey, screenName);
    }

    public void SetUserProperty(UserProperty property, string value)
    {
        if (IsReady) Reports.SetUserProperty($"{property}", value);
    }

    void Log(string name, params ReadOnlySpan<(string Name, string Value)> parameters)
    {
        if (IsReady) Reports.LogEvent(name, parameters);
    }

    /// <summary>Only for a number above all that were reported under this key.</summary>
    void LogIfHigher(string key, int number, string name, params ReadOnlySpan<(string Name, string Value)> parameters)
    {
        var reported = World.The<Preferences>();
        if (!IsReady || number <= reported.GetInt(key)) return;
        reported.SetInt(key, number);
        Log(name, parameters);
    }

    // These three don't ask whether the service is ready.
    public void LogEventWithoutParameters(string eventName) => Reports.LogEvent(eventName);
    public void LogEventWithSingleParameter(string eventName, string parameterName, string value) =>
        Reports.LogEvent(eventName, (parameterName, value));

    public void LogEventWithMultipleParameters(string eventName, params ReadOnlySpan<(string Name, string Value)> parameters) =>
        Reports.LogEvent(eventName, parameters);
}
