using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Services;

public enum VirtualCurrency { Coin, Ticket }

/// <summary>What the game reports about how it is played.</summary>
public sealed partial class Analytics : Singleton<Analytics>
{
    IReports Reports => World.The<IReports>();
    Preferences Preferences => World.The<Preferences>();

    protected override void OnCreated()
    {
        UserProfile.Instance.OnCoinsSpent.Tell(this, spent => LogVirtualCurrencySpent(VirtualCurrency.Coin, spent.Location, spent.Value));
        UserProfile.Instance.OnUserPropertyChanged.Tell(this, changed => SetUserProperty(changed.Property, changed.Value));
    }

    public void LogVirtualCurrencySpent(VirtualCurrency currency, string item, int value) =>
        Reports.LogEvent("spend_virtual_currency", ("virtual_currency_name", $"{currency}"), ("item_name", item), ("value", $"{value}"));

    public void LogPowerUsedEvent(string power, string mode, int level) => Reports.LogEvent("power_used_" + power, (mode, $"level-{level}"));

    public void SetScreenName(string screenName) => Reports.SetKey("screen_name", screenName);

    // ---------- levels ----------

    /// <summary>Each level only once.</summary>
    public void LevelStart_Common(int level)
    {
        if (level <= Preferences.GetInt("LevelStart_Common")) return;
        Preferences.SetInt("LevelStart_Common", level);
        Reports.LogEvent("level_start", ("level", $"{level}"), ("level_name", $"Level-{level}"));
    }

    /// <summary>The first level ever.</summary>
    public void TutorialStart()
    {
        if (Preferences.GetInt("TutorialBegin") != 0) return;
        Preferences.SetInt("TutorialBegin", 1);
        Reports.LogEvent("tutorial_begin");
    }

    public void LogWatchvideoGameplayComboEvent() => Reports.LogEvent("watchvideo_gameplay_combo");

    public void LogModePlayedEvent(GameModes mode)
    {
        if (NameOf(mode) is { } name) Reports.LogEvent("mode_played", ("mode", name));
    }

    /// <summary>What a way to play is called in reports; the others are in none.</summary>
    public static string? NameOf(GameModes mode) => mode switch
    {
        GameModes.ClassicMode => "classic",
        GameModes.EnemyMode => "enemy",
        GameModes.SlipperyMode => "slippery",
        GameModes.TrapMode => "trap",
        GameModes.HardMode => "hard",
        GameModes.MultiplayerMode => "multiplayer",
        _ => null,
    };

    public void SetUserProperty(UserProperty property, string value) => Reports.SetUserProperty($"{property}", value);
}
