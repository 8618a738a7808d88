using Windlings.Engine;

namespace Windlings.Game.Services;

public enum VirtualCurrency { Coin, Ticket }

/// <summary>By what players are grouped.</summary>
public enum UserProperty
{
    Video_Watcher, Adwatcher_AVG, Levelcomplete, Reward_Video_Watcher, Rescue_Video_Watcher, Banner_Ad_Clicker,
    Interstitial_Ad_Clicker, Ads_UserType, GDPR_UserType,
}

/// <summary>Who takes the game's reports.</summary>
public interface IReports
{
    void LogEvent(string name, params ReadOnlySpan<(string Name, string Value)> parameters);
    void SetUserProperty(string name, string value);

    /// <summary>The player's last steps and a few facts help to understand a crash.</summary>
    void LogStep(string step);
    void SetKey(string key, string value);
}

/// <summary>What the game reports about how it is played.</summary>
public sealed class Analytics : Singleton<Analytics>
{
    IReports Reports => World.The<IReports>();

    public void LogVirtualCurrencySpent(VirtualCurrency currency, string item, int value) =>
        Reports.LogEvent("spend_virtual_currency", ("virtual_currency_name", $"{currency}"), ("item_name", item), ("value", $"{value}"));

    public void LogPowerUsedEvent(string power, string mode, int level) => Reports.LogEvent("power_used_" + power, (mode, $"level-{level}"));

    public void SetUserProperty(UserProperty property, string value) => Reports.SetUserProperty($"{property}", value);
}
