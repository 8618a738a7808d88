using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Session;

public enum TimerFor { None = 0, InGameGift = 1, withTimerMode = 2, MazeTimer = 4, BonusTimer = MazeTimer }

/// <summary>
/// The time of a level among burrs, or the time in which a level must be won for its gift. When it is up the gift is lost and
/// play goes on. None of the game's levels has such a time.
/// </summary>
public sealed class TimerController(Gameplay play) : LevelClock(play)
{
    /// <summary>So many seconds before the end more time is offered.</summary>
    const int Alert = 10;

    static TimerFor Kind => UserProfile.Instance.gameMode switch
    {
        GameModes.EnemyMode => TimerFor.withTimerMode,
        GameModes.ClassicMode or GameModes.HardMode => TimerFor.InGameGift,
        _ => TimerFor.MazeTimer,
    };

    public TimerFor CurrentTimerFor => TotalTime > 0 ? Kind : TimerFor.None;

    /// <summary>The time that is left, as "02:05".</summary>
    public Signal<string> TimerUpdateEvent { get; } = new();

    protected override ClockFace? Face => CurrentTimerFor switch
    {
        TimerFor.withTimerMode => Play.Hud.ExpertModeTimer,
        TimerFor.InGameGift => Play.Hud.ClassicModeGiftTimer,
        _ => null,
    };

    protected override int TicksFrom => CurrentTimerFor == TimerFor.withTimerMode ? Alert : 0;

    protected override void OnCreated() => World.Paused.Tell(this, away =>
    {
        if (away && CurrentTimerFor == TimerFor.InGameGift && RemainingTime > 0 && Play.IsPlaying)
            World.The<Preferences>().SetInt("InGameGift_FocusLossTime", RemainingTime + 1);
    });

    protected override void UpdateTime()
    {
        base.UpdateTime();
        TimerUpdateEvent.Raise(ClockFace.FormatSeconds(RemainingTime));
    }

    protected override void Tick()
    {
        if (RemainingTime == Alert) Play.Hud.SetAlertOfRemaining10Seconds();
    }
}
