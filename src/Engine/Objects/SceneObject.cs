using System.Numerics;
using SkiaSharp;

namespace Windlings.Engine;

/// <summary>
/// A place in the tree of what the game shows. What it can do and how it looks is said by its behaviours.
/// Children are drawn over their parent, later ones over earlier ones.
/// </summary>
public sealed partial class SceneObject
{
    readonly List<SceneObject> children = [];
    readonly List<Behaviour> behaviours = [];
    Clock? clock;
    Action<SceneObject>? template;

    internal SceneObject(World world, string name) => (World, Name) = (world, name);

    public World World { get; }
    public string Name { get; set; }
    public SceneObject? Parent { get; private set; }
    public bool Exists { get; private set; } = true;
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Behaviour> Behaviours => behaviours;

    /// <summary>The time by which it and all below it move.</summary>
    public Clock Clock { get => clock ?? Parent?.Clock ?? World.Time; set => clock = value; }

    /// <summary>Its own switch; it shows only if all above it do too.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value || !Exists) return;
            field = value;
            Moved();
            if (Parent?.IsShown ?? true) Notify();
        }
    } = true;

    public bool IsShown => Exists && Active && (Parent?.IsShown ?? true);

    // ---------- family ----------

    /// <summary>A new child, made as the template says.</summary>
    public SceneObject Add(string name, Action<SceneObject>? template = null)
    {
        var child = new SceneObject(World, name) { Parent = this, template = template };
        children.Add(child);
        template?.Invoke(child);
        return child;
    }

    /// <summary>One more beside it, as fresh as its template makes it.</summary>
    public SceneObject Copy() => Parent!.Add(Name, template);

    public T With<T>(T behaviour) where T : Behaviour
    {
        behaviours.Add(behaviour);
        if (behaviour is Drawn drawn) drawings.Add(drawn);
        behaviour.Attach(this);
        Changed();
        return behaviour;
    }

    /// <summary>Its place among its siblings; the last one is in front.</summary>
    public int Order
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Changed();
        }
    }

    public void ToFront() => Order = int.MaxValue;

    /// <summary>Hangs it below another parent, where it was on the canvas or with its place as it stands.</summary>
    public void MoveTo(SceneObject parent, bool keepPlace = true)
    {
        for (var o = parent; o != null; o = o.Parent)
            if (o == this) throw new InvalidOperationException($"{this} can't hang below itself.");
        var at = OnCanvas;
        Moved();
        Parent?.children.Remove(this);
        Parent = parent;
        parent.children.Add(this);
        if (keepPlace) OnCanvas = at;
        Changed();
        Notify();
    }

    public void Destroy()
    {
        if (!Exists) return;
        Moved();
        Parent?.children.Remove(this);
        Vanish();
    }

    void Vanish()
    {
        if (!Exists) return;        // a sibling took it along
        Exists = false;
        foreach (var child in children.ToArray()) child.Vanish();
        foreach (var behaviour in behaviours.ToArray()) behaviour.Leave();
        ForgetPicture();
        if (Layer != 0) World.View.Lifted.Remove(this);
    }

    void Notify()
    {
        foreach (var behaviour in behaviours.ToArray()) behaviour.Follow();
        foreach (var child in children.ToArray())
            if (child.Active) child.Notify();
    }

    // ---------- search ----------

    public T? Get<T>() where T : class
    {
        foreach (var behaviour in behaviours)
            if (behaviour is T found) return found;
        return null;
    }

    /// <summary>The object at "a/b/c" below this one, shown or not.</summary>
    public SceneObject? Find(string path)
    {
        var found = this;
        foreach (var name in path.Split('/'))
            if ((found = found.children.Find(c => c.Name == name)) == null) return null;
        return found;
    }

    /// <summary>The first object of that name below this one, at any depth, shown or not.</summary>
    public SceneObject? FindNamed(string name) => Below.FirstOrDefault(o => o.Name == name);

    /// <summary>The first behaviour of a kind on this object or below it, among those that are shown.</summary>
    public T? FindShown<T>() where T : class
    {
        if (!IsShown) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.Active && child.FindShown<T>() is { } found) return found;
        return null;
    }

    /// <summary>All objects below this one, parents before their children.</summary>
    public IEnumerable<SceneObject> Below => children.SelectMany(c => c.Below.Prepend(c));

    /// <summary>It hangs below another one, at any depth.</summary>
    public bool IsBelow(SceneObject other)
    {
        for (var o = Parent; o != null; o = o.Parent) if (o == other) return true;
        return false;
    }

    // ---------- place ----------

    /// <summary>Where it lies in its parent.</summary>
    public Place Place
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Moved();
        }
    } = Place.Fill;

    public Vector2 Position { get => Place.Position; set => Place = Place with { Position = value }; }
    public float Scale { get => Place.Scale; set => Place = Place with { Scale = value }; }
    public float Degrees { get => Place.Degrees; set => Place = Place with { Degrees = value }; }

    /// <summary>How large it is, in its own units.</summary>
    public Vector2 Size => Parent == null ? World.View.Units : Place.SizeIn(Parent.Size);

    /// <summary>From its own units (upper left corner 0, 0, y downwards) to the window's pixels.</summary>
    internal SKMatrix Matrix => Parent == null ? World.View.Matrix : Place.MatrixIn(Parent.Matrix, Parent.Size);

    /// <summary>How many canvas units one of its own units is.</summary>
    public float Zoom
    {
        get
        {
            var m = Matrix;
            return MathF.Sqrt(m.ScaleX * m.ScaleX + m.SkewY * m.SkewY) / World.View.Scale;
        }
    }

    /// <summary>Where its pivot lies on the canvas, whatever its parents do; in units from the lower left, y upwards.</summary>
    public Vector2 OnCanvas
    {
        get => ToCanvas(new(Place.Pivot.X * Size.X, (1 - Place.Pivot.Y) * Size.Y));
        set
        {
            if (Parent == null) return;
            var inside = Parent.FromCanvas(value);
            Position = new Vector2(inside.X, Parent.Size.Y - inside.Y) - Place.AnchorIn(Parent.Size);
        }
    }

    /// <summary>A point in its own units (upper left corner 0, 0, y downwards), on the canvas.</summary>
    public Vector2 ToCanvas(Vector2 point)
    {
        var view = World.View;
        var at = Matrix.MapPoint(point.X, point.Y);
        return new(at.X / view.Scale, view.Units.Y - at.Y / view.Scale);
    }

    /// <summary>A point of the canvas, in its own units.</summary>
    public Vector2 FromCanvas(Vector2 point)
    {
        var view = World.View;
        var inside = Matrix.Invert().MapPoint(point.X * view.Scale, (view.Units.Y - point.Y) * view.Scale);
        return new(inside.X, inside.Y);
    }

    public override string ToString() => Parent?.Parent == null ? Name : $"{Parent}/{Name}";
}
