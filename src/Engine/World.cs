namespace Windlings.Engine;

/// <summary>
/// One running game: its objects, its times, its chance. Whatever is "the one" in a game is so within its world,
/// so that several games can run side by side in one process.
/// </summary>
public sealed class World : IDisposable
{
    [ThreadStatic] static World? current;

    readonly Dictionary<Type, object> services = [];
    readonly Queue<Action> arrived = new();
    readonly List<Behaviour> unstarted = [];

    public World(Device device)
    {
        Device = device;
        Time = new Clock();
        RealTime = new Clock();
        Root = new SceneObject(this, "root");
        Lasting = Root.Add("lasting");
        Scene = Root.Add("scene");
        Input = new Input(this);
    }

    /// <summary>The world whose code runs on this thread.</summary>
    public static World Current => current ?? throw new InvalidOperationException("No game is at work on this thread: go in through World.Do.");

    public Device Device { get; }
    public Input Input { get; }
    public View View { get; } = new();
    public Random Chance => Device.Chance;

    /// <summary>All there is. Below it stand <see cref="Scene"/> and, drawn under it, what outlives a change of scene.</summary>
    public SceneObject Root { get; }
    public SceneObject Lasting { get; }
    public SceneObject Scene { get; private set; }

    /// <summary>The game's time. Clocks below it can be stopped on their own.</summary>
    public Clock Time { get; }

    /// <summary>Seconds since the start, whatever the game does.</summary>
    public Clock RealTime { get; }

    public DateTime LocalNow => Device.Time.GetLocalNow().DateTime;
    public DateTime UtcNow => Device.Time.GetUtcNow().UtcDateTime;

    /// <summary>The window has another size; true if it also turned.</summary>
    public Signal<bool> Resized { get; } = new();

    /// <summary>The window was minimised (true) or comes back (false).</summary>
    public Signal<bool> Paused { get; } = new();

    /// <summary>The window has the player's attention or lost it.</summary>
    public Signal<bool> Focused { get; } = new();

    // ---------- services ----------

    /// <summary>Gives the game a service; a behaviour gets an object of its own that outlives scenes.</summary>
    public T Offer<T>(T service) where T : class
    {
        services[typeof(T)] = service;
        if (service is Behaviour { Object: null } behaviour) Lasting.Add(typeof(T).Name).With(behaviour);
        return service;
    }

    /// <summary>A service of this game, or none.</summary>
    public T? Get<T>() where T : class =>
        services.TryGetValue(typeof(T), out var service) && service is not Behaviour { Object.Exists: false } ? (T)service : null;

    /// <summary>A service that must be there.</summary>
    public T The<T>() where T : class => Get<T>() ?? throw new InvalidOperationException($"This game has no {typeof(T).Name}.");

    // ---------- work ----------

    /// <summary>Every way into the game leads through here: events of the window, frames, tests.</summary>
    public void Do(Action work)
    {
        Stirred = true;
        using (Enter()) work();
    }

    /// <summary>Makes this the world at work on this thread, and nothing more.</summary>
    internal Visit Enter()
    {
        var visit = new Visit(current);
        current = this;
        return visit;
    }

    internal readonly struct Visit(World? outer) : IDisposable
    {
        public void Dispose() => current = outer;
    }

    public Errands Errands { get; } = new();

    /// <summary>Hands in what finished on another thread; it runs at the next frame, in order.</summary>
    internal void Post(Action work)
    {
        lock (arrived) arrived.Enqueue(work);
        Device.Wake();
    }

    /// <summary>Ends the scene at work and builds the next one.</summary>
    public void Change(Action<SceneObject> build)
    {
        Scene.Destroy();
        Scene = Root.Add("scene");
        build(Scene);
    }

    /// <summary>Lets time pass. A frame that came late may count for less game time than really went by.</summary>
    public void Step(double seconds, double? real = null)
    {
        using var inside = Enter();
        Time.Advance(seconds);
        RealTime.Advance(real ?? seconds);
        while (Next() is { } work) Guard("a late answer", work);
        for (int i = 0; i < unstarted.Count; i++) unstarted[i].Start();     // the list may grow meanwhile
        unstarted.Clear();
        movers.Move();
        touching.Test();
        movers.EndFrame();
        if (Stirred) Input.FollowMouse();
    }

    readonly Movers movers = new();
    readonly Touching touching = new();
    internal void Begin(Mover mover) => movers.Add(mover);
    internal void Begin(Body body) => touching.Add(body);
    internal void Await(Behaviour fresh) => unstarted.Add(fresh);

    /// <summary>Other code has run since conditions were last tested, so they are worth another look.</summary>
    internal bool Stirred { get => movers.Stirred; set => movers.Stirred = value; }

    /// <summary>Seconds until something is due; 0 asks for the next frame, infinity for none until something happens.</summary>
    public double Rest
    {
        get
        {
            lock (arrived) if (arrived.Count > 0) return 0;
            return unstarted.Count > 0 ? 0 : movers.Rest;
        }
    }

    Action? Next() { lock (arrived) return arrived.TryDequeue(out var work) ? work : null; }

    /// <summary>An error ends the callback that made it and nothing else.</summary>
    internal void Guard(object who, Action callback)
    {
        Stirred = true;
        try { callback(); }
        catch (Exception error) { Report(who, error); }
    }

    internal void Report(object who, Exception error) => Log($"{who}: {error}");

    /// <summary>Hears each line of the log, on the thread that writes it.</summary>
    public event Action<string>? Logged;

    public void Log(string line)
    {
        Device.Log(line);
        Logged?.Invoke(line);
    }

    public void Dispose() => Do(Root.Destroy);
}
