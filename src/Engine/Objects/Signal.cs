namespace Windlings.Engine;

/// <summary>An event. Listeners hear it while they are shown, and one that fails keeps it from no other.</summary>
public sealed class Signal<T>
{
    readonly List<(Behaviour Who, Action<T> What)> listeners = [];

    public void Tell(Behaviour who, Action<T> what) => listeners.Add((who, what));
    public void Forget(Behaviour who) => listeners.RemoveAll(l => l.Who == who);

    public void Raise(T value)
    {
        listeners.RemoveAll(l => !l.Who.Object.Exists);
        foreach (var (who, what) in listeners.ToArray())
            if (who.IsShown) who.World.Guard(who, () => what(value));
    }
}
