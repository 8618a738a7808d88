using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>Keeps the day's two mazes in the preferences, and moves them on by a clock that the player can't set.</summary>
public sealed class DailySchedule : Singleton<DailySchedule>
{
    const string Start = "Dailypuzzle_Timer", Won = "DailyPuzzleLastPlayedMode", Paid = "CoinUsed", Reminded = "Remaining1hour_Dp";

    /// <summary>How none, one and both won mazes are stored.</summary>
    static readonly string[] Progress = ["Continue", "Classic", "Complete"];

    Preferences Stored => World.The<Preferences>();
    static DateTime Now => DayClock.Instance.UtcNow;

    /// <summary>As they were stored last.</summary>
    public DailyMazes Today
    {
        get => new(Stored.GetMoment(Start), Math.Max(0, Array.IndexOf(Progress, Stored.GetString(Won))),
            Stored.GetInt(Paid) == 1, Stored.GetInt(Reminded) != 0);
        set => World.The<DataFolder>().Together(() =>
        {
            Stored.SetMoment(Start, value.Start);
            if (value.Won == 0) Stored.DeleteKey(Won);
            else Stored.SetString(Won, Progress[value.Won]);
            if (value.Start == null) Stored.DeleteKey(Paid);
            else Stored.SetInt(Paid, value.IsPaid ? 1 : 0);
            Stored.SetInt(Reminded, value.WasReminded ? 1 : 0);
        });
    }

    /// <summary>One step: it begins a day, or ends one that has run out.</summary>
    public DailyMazes Daily_Puzzle_timer() => Today = Today.Step(Now);

    /// <summary>The day as a player finds it now. Where one has just ended, the next begins.</summary>
    public DailyMazes Visit() => Daily_Puzzle_timer() is { Start: not null } today ? today : Daily_Puzzle_timer();

    /// <summary>Opens the day's mazes, or after both the time to the next ones.</summary>
    public void Open() => StackManager.Instance.SpawnUIScreen(Visit().IsDone ? "DailyChallengeDisable" : "DailyChallenge");

    /// <summary>Whether to tell the player that the day's last hour has begun.</summary>
    public bool Remaining_1HourDailyChalange_popup() => Daily_Puzzle_timer().NeedsReminder(Now);

    public void NoteReminder() => Today = Today with { WasReminded = true };

    public string TimeLeft => Countdown.WithColons(Today.Left(Now));

    /// <summary>The day has run out, and the schedule doesn't know yet.</summary>
    public bool IsDue => Today.Left(Now) < TimeSpan.Zero;

    /// <summary>What the menu says of the day: how many mazes it has or, once one is won, how many are.</summary>
    public Words News => Today.Won == 0 || IsDue ? "txtDailyNote" : Words.Plain($"{Today.Won}/{DailyMazes.Count}");
}
