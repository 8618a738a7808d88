using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>The life of the menu's tile for the week: the pieces found, or the countdown while there is none to play.</summary>
sealed class WeeklyTile(NewsTile tile) : Behaviour
{
    static WeeklySchedule Schedule => WeeklySchedule.Instance;

    public static string News => Schedule.Week is { Offer: not null } week ? $"{week.Found.Length}/{Week.Days}" : Schedule.TimeLeft;

    public static void OnWeeklyChallengeButton()
    {
        if (WeeklySchedule.IsLocked) StackManager.Instance.SpawnUIScreen("WeeklyChallenge");
        else if (Schedule.WeeklyLevelManage().Offer != null) StackManager.Instance.ChangeTo("WeeklyScreen");
    }

    protected override void OnShown()
    {
        Schedule.PayGift();
        Run(DP24HoursTimer());
    }

    IEnumerator<Wait> DP24HoursTimer()
    {
        while (Schedule.WeeklyLevelManage().Offer == null)
        {
            tile.RefreshNews();
            yield return Object.Clock.ToBeat(1);
        }
        tile.RefreshNews();
    }
}
