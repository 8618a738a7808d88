namespace Windlings.Engine;

/// <summary>
/// Something that an object can do. It lives as long as its object. Nothing is called in every frame, or the game could never sleep:
/// what wants each frame runs a routine that waits for <see cref="Wait.Frame"/>.
/// </summary>
public abstract class Behaviour
{
    readonly List<Routine> routines = [];
    readonly List<Later> calls = [];
    bool started, toldShown;

    public SceneObject Object { get; private set; } = null!;
    public World World => Object.World;
    public bool IsShown => Object.IsShown;

    protected virtual void OnCreated() { }
    protected virtual void OnShown() { }

    /// <summary>Once, before the next frame: whoever made it has set it up by then.</summary>
    protected virtual void OnStarted() { }
    protected virtual void OnHidden() { }
    protected virtual void OnDestroyed() { }

    /// <summary>Follows steps up to their first wait, and goes on while the object is shown. On one that is not, they never begin.</summary>
    protected internal Routine Run(IEnumerator<Wait> steps, Clock? clock = null)
    {
        var routine = new Routine(this, steps, clock ?? Object.Clock);
        routines.Add(routine);
        if (!IsShown) routine.Stop();
        else if (routine.Move()) World.Begin(routine);
        return routine;
    }

    /// <summary>Calls a method later, and again and again if it says so; also while the object is hidden.</summary>
    protected internal void Call(Action method, double after, double every = 0)
    {
        if (!Object.Exists) return;
        var call = new Later(this, method, after, every);
        calls.Add(call);
        World.Begin(call);
    }

    protected internal bool IsPending(Action method) => calls.Exists(c => c.Method == method);
    protected internal void Cancel(Action method) => calls.RemoveAll(c => c.Method == method);
    protected internal void CancelAll() => calls.Clear();

    /// <summary>
    /// Has work done on another thread, and hears once how it ended; also while the object is hidden, but not once it is destroyed.
    /// </summary>
    /// <param name="within">Seconds of real time, which passes in a minimised game too.</param>
    public Errand Send<T>(Func<CancellationToken, Task<T>> work, Action<Outcome<T>> then, double within = Errand.Patience) =>
        Errand.Send(this, work, then, within);

    /// <summary>An errand that only computes, and so has no time-out.</summary>
    public Errand Compute<T>(Func<T> work, Action<Outcome<T>> then) => Send(_ => Task.FromResult(work()), then, double.PositiveInfinity);

    /// <summary>
    /// For news that nobody asked for, from any thread: it is heard in the next frame, in order, unless the object is destroyed by then.
    /// </summary>
    public void HandIn(Action news) => World.Post(() =>
    {
        if (Object.Exists) World.Guard(this, news);
    });

    protected static Wait Until(Func<bool> condition) => new(0, condition);

    internal void Attach(SceneObject to)
    {
        Object = to;
        World.Guard(this, OnCreated);
        Follow();
    }

    /// <summary>Tells it that it is shown or hidden now, unless it knows: the two always come in turn.</summary>
    internal void Follow()
    {
        if (toldShown == IsShown) return;
        toldShown = IsShown;
        if (toldShown)
        {
            World.Guard(this, OnShown);
            if (!started && IsShown) World.Await(this);
            return;
        }
        StopRoutines();
        World.Guard(this, OnHidden);
    }

    internal void Start()
    {
        if (started || !IsShown) return;
        started = true;
        World.Guard(this, OnStarted);
    }

    internal void Leave()
    {
        Follow();
        calls.Clear();
        World.Errands.CancelThoseOf(this);
        World.Guard(this, OnDestroyed);
    }

    void StopRoutines()
    {
        while (routines.Count > 0) routines[^1].Stop();
    }

    internal void Forget(Routine routine) => routines.Remove(routine);

    public override string ToString() => $"{Object} ({GetType().Name})";

    sealed class Later(Behaviour owner, Action method, double after, double every) : Mover
    {
        readonly Clock clock = owner.Object.Clock;
        double due = owner.Object.Clock.Now + after;

        public Action Method => method;
        internal override double Rest => clock.Until(due);

        internal override bool Move()
        {
            if (!owner.calls.Contains(this)) return false;
            if (!clock.Reached(due)) return true;
            if (every > 0) due += every;
            else owner.calls.Remove(this);
            owner.World.Guard(owner, method);
            return every > 0;
        }
    }
}

/// <summary>
/// A service that each game has once. The first to ask for it gets the one in the scene, or a fresh one;
/// the game's own list of services makes those that need more than that.
/// </summary>
public abstract class Singleton<T> : Behaviour where T : Singleton<T>, new()
{
    public static T Instance
    {
        get
        {
            var world = World.Current;
            return world.Get<T>() ?? world.Offer(world.Root.FindShown<T>() ?? new T());
        }
    }

    public string GetComponentName() => typeof(T).Name;
}
