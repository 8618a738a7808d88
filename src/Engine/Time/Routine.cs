namespace Windlings.Engine;

/// <summary>What a routine waits for: seconds, a condition, the end of another routine, the next frame or the end of this one.</summary>
public readonly record struct Wait(double Seconds, Func<bool>? Until = null)
{
    public static readonly Wait Frame = new(0);
    public static readonly Wait EndOfFrame = new(-1);

    public static implicit operator Wait(double seconds) => new(seconds);
    public static implicit operator Wait(Routine other) => new(0, () => other.Ended);
}

/// <summary>Steps with waits between them, written from top to bottom.</summary>
public sealed class Routine : Mover
{
    readonly Behaviour owner;
    readonly IEnumerator<Wait> steps;
    readonly Clock clock;
    double due;
    Wait wait;
    bool running;

    internal Routine(Behaviour owner, IEnumerator<Wait> steps, Clock clock) =>
        (this.owner, this.steps, this.clock, due) = (owner, steps, clock, clock.Now);

    public bool Ended { get; private set; }

    internal override double Rest => clock.Until(due);
    internal override bool AtEndOfFrame => wait.Seconds < 0;
    internal override bool Listens => wait.Until != null;

    /// <summary>Ends it where it stands; what stands in its "finally" still runs.</summary>
    public void Stop()
    {
        if (Ended) return;
        Ended = true;
        owner.Forget(this);
        if (!running) owner.World.Guard(owner, steps.Dispose);
    }

    internal override bool Move()
    {
        if (Ended) return false;
        if (!clock.Reached(due)) return true;
        running = true;
        bool more = false;
        try
        {
            if (wait.Until?.Invoke() == false) return true;
            owner.World.Stirred = true;
            more = steps.MoveNext() && !Ended;
            if (more) wait = steps.Current;
            due = clock.Now + Math.Max(0, wait.Seconds);
        }
        catch (Exception error) { owner.World.Report(owner, error); }
        finally { running = false; }
        if (more) return true;
        if (Ended) owner.World.Guard(owner, steps.Dispose);     // it was stopped by its own step
        else Stop();
        return false;
    }
}
