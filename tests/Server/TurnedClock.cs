namespace Windlings.Server.Tests;

/// <summary>The server's calendar, turned by hand.</summary>
public sealed class TurnedClock : TimeProvider
{
    Action? hourly;

    public DateTimeOffset Now { get; set; } = new(2024, 3, 10, 20, 15, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        if (period == TimeSpan.FromHours(1)) hourly = () => callback(state);
        return base.CreateTimer(callback, state, dueTime, period);
    }

    public void PassAnHour()
    {
        Now += TimeSpan.FromHours(1);
        hourly?.Invoke();
    }
}
