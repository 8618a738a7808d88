namespace Windlings.Game.Services;

/// <summary>What is reported between two levels.</summary>
public sealed partial class Analytics
{
    /// <summary>Once under the name of the way to play, once for all of them.</summary>
    public void LogLevelCompletedEvent(string mode, int levelNo)
    {
        Reports.LogEvent("level_completed", (mode, $"level-{levelNo}"));
        Reports.LogEvent("level_completed", ("all", $"level-{levelNo}"));
    }

    public void LogFirstLevelPlayedEvent() => Reports.LogEvent("first_level_finished");

    /// <summary>How a level felt: "easy", "medium" or "hard".</summary>
    public void LogLevelFeedbackEvent(string difficulty, string mode, int levelNo) => Reports.LogEvent("level_feedback_" + difficulty, (mode, $"level-{levelNo}"));

    public void LogGiftClaimEvent(string screen, string gift) => Reports.LogEvent("gift_claim", (screen, gift));
    public void LogGiftInfoClickedEvent() => Reports.LogEvent("gift_info_clicked");

    /// <summary>A video was seen to its end.</summary>
    public void LogWatchVideoOtherLocationEvent(string location) => Reports.LogEvent("watchvideo_other_location", ("location", location));
    public void LogWatchvideoLevelFailedExtratimeEvent() => Reports.LogEvent("watchvideo_levelfailed_extratime");
    public void LogWatchvideoRescueScreenExtratimeEvent() => Reports.LogEvent("watchvideo_rescuescreen_extratime");

    /// <summary>"clicked" when the player thinks of sharing a level, "done" when they do.</summary>
    public void LogShareEvent(string type, int levelNo) => Reports.LogEvent("gameplay_share_" + type, ("level", $"{levelNo}"));
}
