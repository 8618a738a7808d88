namespace Windlings.Engine;

/// <summary>The errands of a game that haven't ended yet.</summary>
public sealed class Errands
{
    readonly List<Errand> open = [];

    internal void Add(Errand errand) => open.Add(errand);
    internal void Remove(Errand errand) => open.Remove(errand);

    internal void CancelThoseOf(Behaviour owner)
    {
        for (int i = open.Count - 1; i >= 0; i--)
            if (open[i].Owner == owner) open[i].Cancel();
    }

    /// <summary>Some are under way, and no player is asked for them.</summary>
    public bool Any => open.Exists(errand => !errand.WaitsForPlayer);

    /// <summary>
    /// Blocks until all have handed in their answers, which the next frame hears; false if some take longer. For the game's end, and for
    /// tests.
    /// </summary>
    public bool Await(TimeSpan atMost) =>
        open.Count == 0 || Task.WaitAll([.. open.Where(e => !e.WaitsForPlayer).Select(e => e.Work)], atMost);
}
