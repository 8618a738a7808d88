using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Session;

/// <summary>The time of a race. It is real time and waits for nobody; when it is up nobody has won.</summary>
public sealed class TimerManag(Gameplay play) : Behaviour
{
    Routine? counting;
    double end;

    public static int TotalTime => RemoteConfig.Instance.remoteConfigData.multiplayer_GamePlayTime;

    /// <summary>In whole seconds.</summary>
    public int RemainingTime => Math.Max(0, (int)Math.Round(end - World.RealTime.Now));
    public Signal<int> Changed { get; } = new();

    /// <param name="late">So many seconds after the rival, so that both end together.</param>
    public void Begin(double late = 0)
    {
        Stop();
        end = World.RealTime.Now + TotalTime - late;
        counting = Run(Count(), World.RealTime);
    }

    public void Stop() => counting?.Stop();

    IEnumerator<Wait> Count()
    {
        for (; RemainingTime > 0; Changed.Raise(RemainingTime)) yield return 1;
        play.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.Timer);
    }
}
