using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Session;

namespace Windlings.Game.Challenges;

/// <summary>The picture of the week, the mazes of the day, and the maze over the player's photo.</summary>
sealed class ChallengesSubsystem : Subsystem
{
    public override void Services(World world)
    {
        PlayKinds.Instance.Know(new DailyMaze());
        PlayKinds.Instance.Know(new WeeklyMaze());
        PlayKinds.Instance.Know(new PhotoMaze());
    }

    public override void Windows(StackManager stack, Outside outside)
    {
        stack.Know("WeeklyScreen", () => new WeeklyScreen());
        stack.Know("WeeklyChallenge", () => new WeeklyChallenge());
        stack.Know("WeeklyLevelCompleteScreen", () => new WeeklyLevelCompleteScreen());
        stack.Know("BoostScreen", () => new BoostScreen());
        stack.Know("DailyChallenge", () => new DailyChallenge());
        stack.Know("DailyChallengeEnable", () => new DailyChallengeEnable());
        stack.Know("DailyChallengeDisable", () => new DailyChallengeDisable());
        stack.Know("OwnPuzzleCropPopup", () => new OwnPuzzleCropPopup());
        stack.Know("OwnPuzzleFinalPopup", () => new OwnPuzzleFinalPopup());
        stack.Know("NoFileDialogPopup", () => new PhotoNotice("txtNoFileDialog"));
        stack.Know("UnreadablePhotoPopup", () => new PhotoNotice("txtUnreadablePhoto"));
        if (outside.Pictures) stack.Know("PictureTool", () => new Manager());
    }
}
