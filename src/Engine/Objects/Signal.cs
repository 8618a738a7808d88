namespace Windlings.Engine;

/// <summary>An event. Listeners hear it while they are shown, and one that fails keeps it from no other.</summary>
public sealed class Signal<T>
{
    readonly List<(Behaviour Who, Action<T> What)> listeners = [];

    public void Tell(Behaviour who, Action<T> what)
    {
        Tidy();     // an event that never comes would keep all who ever waited for it
        listeners.Add((who, what));
    }

    /// <summary>Somebody would hear it now.</summary>
    public bool IsHeard => listeners.Exists(l => l.Who.IsShown);

    public void Forget(Behaviour who) => listeners.RemoveAll(l => l.Who == who);

    public void Raise(T value)
    {
        Tidy();
        foreach (var (who, what) in listeners.ToArray())
            if (who.IsShown) who.World.Guard(who, () => what(value));
    }

    void Tidy() => listeners.RemoveAll(l => l.Who.Object is { Exists: false });
}
