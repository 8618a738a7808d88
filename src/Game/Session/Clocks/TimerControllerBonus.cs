namespace Windlings.Game.Session;

/// <summary>The time of a bonus level.</summary>
public sealed class TimerControllerBonus(Gameplay play) : LevelClock(play)
{
    protected override int TicksFrom => 5;
    protected override string Ticking => "TimerControllerBonus";
    protected override void Complete() => Play.Bonus.BonusModeTimerComplete();
}
