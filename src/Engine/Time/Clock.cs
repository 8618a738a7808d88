namespace Windlings.Engine;

/// <summary>A time that can stand still. What hangs below a stopped clock stands still with it.</summary>
public sealed class Clock
{
    readonly Clock? above;
    double own;         // of a clock that has none above it
    double behind;      // by how long it has stood still
    double? stoppedAt;

    internal Clock(Clock? above = null) => this.above = above;

    public double Now => stoppedAt ?? Running - behind;

    public bool Stopped
    {
        get => stoppedAt != null;
        set
        {
            double now = Now;
            (behind, stoppedAt) = (Running - now, value ? now : null);
        }
    }

    double Running => above?.Now ?? own;

    bool Stands => Stopped || above is { Stands: true };

    /// <summary>Whether a moment has come, which never happens while it stands still. The lengths of frames don't add up exactly.</summary>
    public bool Reached(double moment) => Now > moment - 1e-6 && !Stands;

    /// <summary>
    /// Seconds to the next beat. Small motions that never end keep to beats, so that they share their frames and the window can sleep
    /// in between.
    /// </summary>
    public double ToBeat(double every) => every - (Now + 1e-6) % every;

    /// <summary>Seconds until a moment; infinity while it stands still.</summary>
    internal double Until(double moment) => Stands ? double.PositiveInfinity : Math.Max(0, moment - Now);

    /// <summary>A clock that runs with this one and can be stopped on its own.</summary>
    public Clock Below() => new(this) { behind = Now };

    internal void Advance(double seconds) => own += seconds;
}
