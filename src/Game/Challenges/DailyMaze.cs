using Windlings.Game.Frame;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>Two mazes a day, with a reward for each.</summary>
sealed class DailyMaze : PlayKind
{
    const string Progress = "DailyPuzzleLastPlayedMode";

    /// <summary>How many of the day's mazes are won.</summary>
    static int Done => Preferences.GetString(Progress, "Continue") switch { "Continue" => 0, "Classic" => 1, _ => 2 };

    public override bool IsChosen => Player.gameMode == GameModes.DailyChallangeMode;

    public override int Coins =>
        Done < 2 && int.TryParse(Remote.dailychallenge_rewardcoin.Split(',').ElementAtOrDefault(Done), out int coins) ? coins : 0;

    public override void Book() => Preferences.SetString(Progress, Done == 0 ? "Classic" : "Complete");

    public override Ending Ending => Done < 2
        ? new(new("txtDailyOne", 1), "txtSecondMaze", "arrow", OnContinueButton) { ShowsGiftBar = false }
        : new(new("txtDailyOne", 2), "txtToClassic", "arrow", OnClassicButton) { ShowsGiftBar = false, AtOnce = true };

    static Onward OnContinueButton()
    {
        UIAudioController.Instance.DisableBGSoundForUI(true);
        return Stack.SpawnUIScreen("DailyChallenge") == null ? Onward.Home : Onward.Stay;
    }

    static Onward OnClassicButton()
    {
        Player.gameMode = GameModes.ClassicMode;
        Player.SetCurrentLevel(Player.LastUnlockLevel, LevelType.Regular);
        return Onward.Level;
    }

    public override string Home => Journey.Map;
}
