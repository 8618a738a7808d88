using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game;

/// <summary>What one folder brings to the game. Each list is gone through for all subsystems before the next.</summary>
abstract class Subsystem
{
    /// <summary>Its doors to the outside: plain objects that need nothing of the game yet, and that a test may replace.</summary>
    public virtual void Doors(World world, Outside outside) { }

    /// <summary>Its services that have a life of their own. Those that only answer are made when they are first asked.</summary>
    public virtual void Services(World world) { }

    public virtual void Windows(StackManager stack, Outside outside) { }

    protected static void Start<T>() where T : Singleton<T>, new() => _ = Singleton<T>.Instance;
}
