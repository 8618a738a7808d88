using System.Net.Sockets;

namespace Windlings.Engine;

/// <summary>
/// Work that runs off the game's thread and ends exactly once on it: with an answer, a failure or its time-out. One that is
/// cancelled, or whose owner is destroyed, ends without a word. The work must not touch the game; all it needs is handed to it.
/// </summary>
[System.Diagnostics.CodeAnalysis.SuppressMessage("Design", "CA1001", Justification = "A token source without a timer holds nothing.")]
public sealed class Errand : Mover
{
    /// <summary>Seconds that an answer may take, unless the sender says otherwise.</summary>
    public const double Patience = 10;

    readonly CancellationTokenSource cancel = new();
    readonly double due;
    readonly Action<Exception> fail;
    Task work = Task.CompletedTask;

    Errand(Behaviour owner, double within, Action<Exception> fail) =>
        (Owner, due, this.fail) = (owner, owner.World.RealTime.Now + within, fail);

    public bool Ended { get; private set; }

    /// <summary>
    /// It waits for something that the player does elsewhere, in a browser or a dialog: nobody holds up a clock or a quit for it.
    /// </summary>
    public bool WaitsForPlayer { get; set; }

    internal Behaviour Owner { get; }
    World World => Owner.World;

    /// <summary>Its work is done and its answer handed in, though perhaps not heard yet.</summary>
    internal Task Work => work;

    internal static Errand Send<T>(Behaviour owner, Func<CancellationToken, Task<T>> work, Action<Outcome<T>> then, double within)
    {
        var errand = new Errand(owner, within, failure => then(new(default, failure)));
        if (!owner.Object.Exists)
        {
            errand.Ended = true;
            return errand;
        }
        owner.World.Errands.Add(errand);
        if (double.IsFinite(within)) owner.World.Begin(errand);
        errand.work = Task.Run(async () =>
        {
            Outcome<T> outcome;
            try { outcome = new(await work(errand.cancel.Token).ConfigureAwait(false), null); }
            catch (Exception failure) { outcome = new(default, failure); }
            owner.World.Post(() => errand.Return(outcome.Failure, () => then(outcome)));
        });
        return errand;
    }

    /// <summary>Asks the work to stop; whatever comes of it, nobody hears of it.</summary>
    public void Cancel()
    {
        if (End()) _ = cancel.CancelAsync();       // what listens to the token runs elsewhere, too
    }

    void Return(Exception? failure, Action tell)
    {
        if (!End()) return;
        if (failure != null && !IsExpected(failure)) World.Report(Owner, failure);
        World.Guard(Owner, tell);
    }

    /// <summary>Lines break, disks fill up and servers refuse. Everything else is a fault of ours.</summary>
    static bool IsExpected(Exception failure) => failure is RefusedException or HttpRequestException or SocketException
        or IOException or UnauthorizedAccessException or TimeoutException or OperationCanceledException;

    bool End()
    {
        if (Ended) return false;
        World.Errands.Remove(this);
        return Ended = true;
    }

    internal override double Rest => Ended ? double.PositiveInfinity : World.RealTime.Until(due);

    internal override bool Move()
    {
        if (Ended) return false;
        if (!World.RealTime.Reached(due)) return true;
        Cancel();
        World.Guard(Owner, () => fail(new TimeoutException("No answer has come in time.")));
        return false;
    }
}
