using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Session;

/// <summary>
/// The time of a level among burrs, or the time in which a level must be won for its gift. When it is up the gift is lost and
/// play goes on. No level sets one yet.
/// </summary>
public sealed class TimerController(Gameplay play) : LevelClock(play)
{
    /// <summary>So many seconds before the end more time is offered.</summary>
    const int Alert = 10;

    public static bool IsWatch => UserProfile.Instance.gameMode == GameModes.EnemyMode;

    protected override int TicksFrom => IsWatch ? Alert : 0;
    protected override string Ticking => "TimerWatch";

    protected override void Tick()
    {
        if (RemainingTime == Alert) Play.Hud.SetAlertOfRemaining10Seconds();
    }

    protected override void Complete()
    {
        Play.Completion.isGiftAchieved = false;
        ResetAllData();
    }
}
