using Windlings.Rules;

namespace Windlings.Game.Services;

public enum VirtualCurrency { Coin, Ticket }

/// <summary>All events, with their names and parameters.</summary>
public sealed partial class Analytics
{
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

    static (string, string) Level(string? parameter, int number) => (parameter ?? "", $"level-{number}");

    // ---------- once, or only for a higher level than before in whatever way to play ----------

    public void TutorialStart() => LogIfHigher("TutorialBegin", 1, "tutorial_begin");
    public void TutorialEnd() => LogIfHigher("TutorialEnd", 1, "tutorial_complete");
    public void LevelUpEvent(int level) => LogIfHigher("LevelUp", level, "level_up", ("level", $"{level}"));
    public void LevelStart_Common(int level) => LogLevel("LevelStart_Common", "level_start", level);
    public void LevelEnd_Common(int level) => LogLevel("LevelEnd_Common", "level_end", level);

    void LogLevel(string key, string name, int level) =>
        LogIfHigher(key, level, name, ("level", $"{level}"), ("level_name", $"Level-{level}"));

    // ---------- levels ----------

    public void LogModePlayedEvent(GameModes mode)
    {
        if (NameOf(mode) is { } name) Log("mode_played", ("mode", name));
    }

    /// <summary>Once under the name of the way to play, once for all of them.</summary>
    public void LogLevelCompletedEvent(string? mode, int levelNo)
    {
        Log("level_completed", Level(mode, levelNo));
        Log("level_completed", Level("all", levelNo));
    }

    public void LogFirstLevelPlayedEvent() => Log("first_level_finished");
    public void LogPowerUsedEvent(string power, string? mode, int levelNo) => Log("power_used_" + power, Level(mode, levelNo));

    /// <summary>How a level felt: "easy", "medium" or "hard".</summary>
    public void LogLevelFeedbackEvent(string difficulty, string? mode, int levelNo) =>
        Log("level_feedback_" + difficulty, Level(mode, levelNo));

    public void LogCategoryCompletedEvent(string? categoryId) => Log("category_completed", ("chapter", $"chapter-{categoryId}"));

    // ---------- coins, gifts and videos that were seen to their end ----------

    public void LogVirtualCurrencySpent(VirtualCurrency currency, string item, int value) =>
        Log("spend_virtual_currency", ("virtual_currency_name", $"{currency}"), ("item_name", item), ("value", $"{value}"));

    public void LogGiftClaimEvent(string? screen, string gift) => Log("gift_claim", (screen ?? "", gift));
    public void LogGiftInfoClickedEvent() => Log("gift_info_clicked");
    public void LogCustomizeEvent(string? customizeType, string? id) => Log("customization", (customizeType ?? "", id ?? ""));

    public void LogWatchVideoOtherLocationEvent(string location) => Log("watchvideo_other_location", ("location", location));
    public void LogWatchvideoGameplayComboEvent() => Log("watchvideo_gameplay_combo");
    public void LogWatchvideoLevelFailedExtratimeEvent() => Log("watchvideo_levelfailed_extratime");
    public void LogWatchvideoRescueScreenExtratimeEvent() => Log("watchvideo_rescuescreen_extratime");

    // ---------- sharing ----------

    /// <summary>"clicked" when the player thinks of sharing a level, "done" when they do.</summary>
    public void LogShareEvent(string type, int levelNo) => Log("gameplay_share_" + type, Level("level", levelNo));
    public void LogShareLocation(string shareLocation) => Log("custom_share" + shareLocation);

    // ---------- what callers may tell, though it goes into no report ----------

    public void LogRateus_Display() { }
    public void LogRateus_Click() { }
    public void LogRateusPopupActivity(int starValue, bool iswithClose) { }
    public void LogWatchVideo_Rescue(string Mode) { }
    public void LogcustomizeTabOpenEvent(string Tab) { }
    public void LogLevelSkipEvent(int LevelNumber) { }
    public void LogOrientationEvent(string orientation) { }
    public void callLogs(string logmsg) { }
    public void LogMultiplayerMatchWin() { }
    public void LogMultiplayerMatchLoose() { }
    public void LogMultiplayerMatch_Rematch() { }
    public void LogMultiplayerAIConnectEvent(string Mode) { }
    public void LogMultiplayerActualPlayerConnectEvent(string Mode) { }
    public bool iswithGoodbad() => true;
}
