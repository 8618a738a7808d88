using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Rewards;

/// <summary>The card of the day: whether one waits, and what it brings.</summary>
public sealed class DailyRewardManager : Singleton<DailyRewardManager>
{

    bool waits;

    Preferences Preferences => World.The<Preferences>();

    /// <summary>Today's card waits to be turned. Each look at it is a look at the clock, since a game may stay open overnight.</summary>
    public bool isDailyRewardAvailable
    {
        get
        {
            CheckForDailyReward();
            return waits;
        }
    }

    protected override void OnCreated()
    {
        CheckForDailyReward();
        World.Paused.Tell(this, away => { if (!away) CheckForDailyReward(); });
    }

    /// <summary>Once a card waits, no clock takes it away again.</summary>
    public void CheckForDailyReward()
    {
        waits |= !Preferences.HasKey("LastDailyRewardCollectedDay")
            || DayCard.IsNew(Preferences.GetInt("LastDailyRewardCollectedDay", 1), Preferences.GetInt("LastDailyRewardCollectedYear", 1), World.LocalNow);
        if (waits) Preferences.DeleteKey("NextDailyRewardDate");        // there is nothing left to remind of
    }

    /// <summary>Turns today's card, if it still waits. What is on it is the player's at once.</summary>
    public GiftItem? DailyRewardCollected()
    {
        if (!isDailyRewardAvailable) return null;
        var card = DayCard.Front(World.Chance.Next(1, 101));
        waits = false;
        World.The<DataFolder>().Together(() =>
        {
            card.Pay();
            Preferences.SetInt("LastDailyRewardCollectedDay", World.LocalNow.DayOfYear);
            Preferences.SetInt("LastDailyRewardCollectedYear", World.LocalNow.Year);
            Preferences.SetTime("NextDailyRewardDate", World.UtcNow.AddDays(1));
            Preferences.SetInt("CollectedDRCnt", Preferences.GetInt("CollectedDRCnt") + 1);
            UserDataManager.Instance.UpdateAchievementsProgress(Award.Cards);
        });
        return card;
    }
}
