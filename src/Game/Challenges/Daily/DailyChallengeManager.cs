using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>Something that can be collected once on each day of the calendar. The daily mazes don't go by it.</summary>
public sealed class DailyChallengeManager : Singleton<DailyChallengeManager>
{
    const string Day = "LastDailyChallengeCollectedDay", Year = "LastDailyChallengeCollectedYear";

    bool isDailyChallengeAvailable;

    Preferences Stored => World.The<Preferences>();

    protected override void OnShown() => CheckForDailyReward();

    public DateTime GetCurrentDate() => World.LocalNow;

    public void CheckForDailyReward() =>
        isDailyChallengeAvailable |= !Stored.HasKey(Day) || DayCard.IsNew(Stored.GetInt(Day, 1), Stored.GetInt(Year, 1), GetCurrentDate());

    public bool DailyChallengeAvailable() => isDailyChallengeAvailable;

    public void DailyChallengeCollected()
    {
        isDailyChallengeAvailable = false;
        Stored.SetInt(Day, GetCurrentDate().DayOfYear);
        Stored.SetInt(Year, GetCurrentDate().Year);
    }
}
