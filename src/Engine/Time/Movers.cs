namespace Windlings.Engine;

/// <summary>Something that needs the world's attention until it says that it has ended.</summary>
public abstract class Mover
{
    private protected Mover() { }

    /// <summary>Does what is due; false when it has ended.</summary>
    internal abstract bool Move();

    /// <summary>Seconds until it has something to do; infinity if only other code can change that.</summary>
    internal abstract double Rest { get; }

    internal virtual bool AtEndOfFrame => false;

    /// <summary>It waits for a condition, which only other code can bring about.</summary>
    internal virtual bool Listens => false;
}

/// <summary>All that moves, in the order in which it began.</summary>
sealed class Movers
{
    readonly List<Mover> moving = [];
    bool stirredBefore;

    public bool Stirred { get; set; }

    public void Add(Mover mover) => moving.Add(mover);

    public void Move()
    {
        stirredBefore = Stirred;
        Stirred = false;
        Each(endOfFrame: false);
    }

    public void EndFrame() => Each(endOfFrame: true);

    void Each(bool endOfFrame)
    {
        int kept = 0, known = moving.Count;
        for (int i = 0; i < known; i++)
        {
            var mover = moving[i];
            bool due = mover.AtEndOfFrame == endOfFrame && (!mover.Listens || stirredBefore);
            if (!due || mover.Move()) moving[kept++] = mover;
        }
        if (kept < known) moving.RemoveRange(kept, known - kept);
    }

    public double Rest
    {
        get
        {
            double rest = double.PositiveInfinity;
            foreach (var mover in moving)
            {
                rest = Math.Min(rest, mover.Listens ? Stirred ? 0 : double.PositiveInfinity : mover.Rest);
                if (rest <= 0) break;
            }
            return rest;
        }
    }
}
