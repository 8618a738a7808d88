using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Session;

/// <summary>
/// Counts a level's time down in whole seconds, the first one at once. It waits while another window, a lesson or a result has
/// the player's attention, and a moment longer.
/// </summary>
public abstract class LevelClock(Gameplay play) : Behaviour
{
    const double Ready = 2, Moment = .5;

    Routine? counting;
    SoundSource ticking = null!;

    protected Gameplay Play => play;

    /// <summary>The time there was in all; 0 without a clock.</summary>
    public int TotalTime { get; private set; }
    public int RemainingTime { get; private set; }
    public Signal<int> Changed { get; } = new();

    /// <summary>It is heard while so many seconds are left.</summary>
    protected abstract int TicksFrom { get; }
    protected abstract string Ticking { get; }

    /// <summary>One second less.</summary>
    protected virtual void Tick() { }
    protected abstract void Complete();

    protected override void OnCreated() => ticking = World.The<Sound>().AddSource();
    protected override void OnHidden() => ticking.Stop();

    /// <summary>Shows a time. Two seconds later it runs.</summary>
    public void Begin(int seconds)
    {
        ResetAllData();
        TotalTime = seconds;
        Show(seconds);
        Call(StartTimer, Ready);
    }

    public void AddTime(int seconds)
    {
        TotalTime = Math.Max(TotalTime, RemainingTime + seconds);
        Show(RemainingTime + seconds);
        StopTimer();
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
        ticking.Pause();
    }

    /// <summary>There is no clock any more.</summary>
    public void ResetAllData()
    {
        StopTimer();
        ticking.Stop();
        TotalTime = 0;
        Show(0);
    }

    void Show(int seconds)
    {
        RemainingTime = seconds;
        Changed.Raise(seconds);
    }

    bool Waits => !play.IsPlaying || play.Help.isHelpAvailable || StackManager.Instance.PeekScreenName() != "Gameplay";

    IEnumerator<Wait> Count()
    {
        while (RemainingTime > 0)
        {
            if (Waits)
            {
                ticking.Pause();
                yield return Until(() => !Waits);
                yield return Moment;
                continue;
            }
            Show(RemainingTime - 1);
            Tick();
            Sound();
            yield return 1;
        }
        ticking.Stop();
        Complete();
    }

    void Sound()
    {
        if (RemainingTime > TicksFrom || !AudioManager.Instance.SoundStatus) ticking.Pause();
        else if (ticking.Clip == null) ticking.Play(Ticking, loop: true);
        else ticking.Resume();
    }
}
