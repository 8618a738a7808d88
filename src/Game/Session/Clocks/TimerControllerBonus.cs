namespace Windlings.Game.Session;

/// <summary>The time of a bonus level.</summary>
public sealed class TimerControllerBonus(Gameplay play) : LevelClock(play)
{
    protected override ClockFace Face => Play.Hud.BonusLevelTimer;
    protected override int TicksFrom => 5;
}
