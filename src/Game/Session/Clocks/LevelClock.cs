using Windlings.Engine;

namespace Windlings.Game.Session;

/// <summary>
/// Counts a level's time down in whole seconds, the first one at once. It waits while another window, a lesson or a result has
/// the player's attention, and a moment longer.
/// </summary>
public abstract class LevelClock(Gameplay play) : Behaviour
{
    const double Ready = 2, Moment = .5;

    Routine? counting;

    protected Gameplay Play => play;

    /// <summary>The time there was in all; 0 without a clock.</summary>
    public int TotalTime { get; private set; }
    public int RemainingTime { get; private set; }

    /// <summary>Where its time shows, if anywhere.</summary>
    protected abstract ClockFace? Face { get; }

    /// <summary>It is heard while so many seconds are left.</summary>
    protected abstract int TicksFrom { get; }

    /// <summary>One second less.</summary>
    protected virtual void Tick() { }

    /// <summary>Shows a time. Two seconds later it runs.</summary>
    public void Begin(int seconds)
    {
        ResetAllData();
        AddTime(seconds);
    }

    public void AddTime(int seconds)
    {
        StopTimer();
        RemainingTime += seconds;
        TotalTime = Math.Max(TotalTime, RemainingTime);
        UpdateTime();
        Call(StartTimer, Ready);
    }

    public void StartTimer()
    {
        StopTimer();
        counting = Run(Count());
    }

    public void StopTimer()
    {
        Cancel(StartTimer);
        counting?.Stop();
        Face?.PauseTikSound();
    }

    /// <summary>There is no clock any more.</summary>
    public void ResetAllData()
    {
        StopTimer();
        TotalTime = RemainingTime = 0;
    }

    protected virtual void UpdateTime() => Face?.Show(RemainingTime, TotalTime);

    bool Waits => !play.IsPlaying || play.Help.isHelpAvailable || !play.IsInFront;

    IEnumerator<Wait> Count()
    {
        for (; ; )
        {
            while (Waits)
            {
                Face?.PauseTikSound();
                yield return Until(() => !Waits);
                yield return Moment;
            }
            RemainingTime = Math.Max(0, RemainingTime - 1);
            UpdateTime();
            if (RemainingTime == 0) break;
            Tick();
            if (RemainingTime <= TicksFrom) Face?.PlayTikSound();
            yield return 1;
        }
        Face?.PauseTikSound();
        play.Hud.OnTimeCompletes();
    }
}
