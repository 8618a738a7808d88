using Windlings.Engine;
using Windlings.Game.Challenges;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;

namespace Windlings.Game.Reminders;

/// <summary>Calls the player back: reminders are set as they go away, and all are taken back when they return.</summary>
public sealed class NotificationController : Singleton<NotificationController>
{
    public const string ChannelId = "com_pondrel_windlings";
    public const string Intent = """{"title": "Reward", "data": "1"}""";
    const double Day = 1440;

    readonly Dictionary<Reminder, Routine> waiting = [];
    bool isScheduled, hasShown;
    double began;

    /// <summary>Those that haven't come yet.</summary>
    public IReadOnlyCollection<Reminder> Scheduled => waiting.Keys;

    Preferences Stored => World.The<Preferences>();

    protected override void OnCreated()
    {
        began = World.RealTime.Now;
        World.Paused.Tell(this, CallFromPause);
        World.Focused.Tell(this, focused => CallFromPause(!focused));
    }

    /// <summary>The last run may have left some with the system.</summary>
    protected override void OnStarted() => Call(() => Tell((notices, cancel) => notices.HandOver([], cancel)), .5);

    /// <summary>Losing the focus and being minimised tell of the same absence.</summary>
    public void CallFromPause(bool IsPaused)
    {
        if (IsPaused == isScheduled) return;
        if (IsPaused) ScheduleNotification(false);
        else
        {
            isScheduled = false;
            CancellAllNotification();
        }
    }

    /// <summary>The game ends, so the system has to wait for them.</summary>
    public void OnApplicationQuit()
    {
        CallFromPause(true);
        Reminder[] reminders = [.. Scheduled];
        Tell((notices, cancel) => notices.HandOver(reminders, cancel));
    }

    public void CancellAllNotification()
    {
        foreach (var wait in waiting.Values) wait.Stop();
        waiting.Clear();
        if (hasShown) Tell((notices, cancel) => notices.Withdraw(cancel));
        hasShown = false;
    }

    /// <param name="RevealWordFlag">Only those for a new player.</param>
    public void ScheduleNotification(bool RevealWordFlag)
    {
        if (!isScheduled) CancellAllNotification();
        isScheduled = true;
        SetFirstTimeNotification();
        if (!RevealWordFlag) SetDailyRewardAndPuzzleNotification();
    }

    void SetFirstTimeNotification()
    {
        if (Stored.GetInt("NotiAfterFirstOpenDelay") != 0) return;
        Stored.SetInt("NotiAfterFirstOpenDelay", 1);
        Remind(Day, "txtNotify_24Hours_1", "txtNotify_24Hours_2");
        Remind(2 * Day, "txtNotify_48Hours_1", "txtNotify_48Hours_2");
    }

    void SetDailyRewardAndPuzzleNotification()
    {
        if (World.RealTime.Now - began <= 10 || Stored.GetInt("notificationsEnabled", 1) != 1) return;
        double card = MinutesToCard, mazes = MinutesToMazes;
        if (card > 0 && card != mazes) Remind(card, "txtNotify_24DR_1", "txtNotify_24DR_2");
        if (mazes > 0) Remind(mazes, "txtNotify_DailyPuzzle_1", "txtNotify_DailyPuzzle_2");
    }

    double MinutesToCard
    {
        get
        {
            if (!Stored.HasKey("NextDailyRewardDate"))
                return DailyRewardManager.Instance.isDailyRewardAvailable && Stored.GetInt("ShownDailyRewardsHelp") == 1 ? 30 : 0;
            var left = Stored.GetTime("NextDailyRewardDate") - World.UtcNow;
            return left.TotalSeconds > 10 ? left.TotalMinutes : 0;
        }
    }

    static double MinutesToMazes => DailySchedule.Instance.Today.Left(DayClock.Instance.UtcNow).TotalMinutes;

    void Remind(double minutes, params List<string> texts)
    {
        UserProfile.Instance.ShuffleGenericList(texts);
        SetNotification(new Words("txtGameName").ToString(), new Words(texts[0]).ToString(), minutes, Intent, ChannelId);
    }

    public void SetNotification(string mTitle, string mText, double mFireTimeToAddInMinutes, string mIntentData, string mChannelId)
    {
        var reminder = new Reminder(mTitle, mText, World.UtcNow.AddMinutes(mFireTimeToAddInMinutes), mIntentData, mChannelId);
        if (!waiting.ContainsKey(reminder)) waiting[reminder] = Run(Await(reminder, mFireTimeToAddInMinutes * 60), World.RealTime);
    }

    IEnumerator<Wait> Await(Reminder reminder, double seconds)
    {
        yield return seconds;
        waiting.Remove(reminder);
        hasShown = true;
        Tell((notices, cancel) => notices.Show(reminder, cancel));
    }

    void Tell(Func<INotices, CancellationToken, Task> work)
    {
        if (World.Get<INotices>() is not { } notices) return;
        Send(async cancel =>
        {
            await work(notices, cancel).ConfigureAwait(false);
            return true;
        }, _ => { });
    }
}
