using Windlings.Game.Frame;

namespace Windlings.Game.Challenges;

/// <summary>A popup that counts down to the next day's mazes, and makes way for them when they have come.</summary>
public abstract class DailyPopup : Popup
{
    protected static DailySchedule Schedule => DailySchedule.Instance;

    protected override void OnOpened()
    {
        base.OnOpened();
        Call(DP24HoursTimer, 1, every: 1);
    }

    /// <summary>The day stands still while a video or a tap is under way, so that they lead to the maze that was shown.</summary>
    void DP24HoursTimer()
    {
        Find("countdown")!.Refresh();
        if (!Schedule.IsDue || StackManager.Instance.PeekScreen() != Object || !InputController.Instance.canInput) return;
        Close();
        Schedule.Open();
    }
}
