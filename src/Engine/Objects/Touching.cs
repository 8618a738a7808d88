using System.Numerics;

namespace Windlings.Engine;

/// <summary>
/// A round shape that notices when it begins to touch another one. Both lie in the same parent and are measured there,
/// so turning or resizing the window makes nothing collide.
/// </summary>
public sealed class Body(float radius) : Behaviour
{
    internal Vector2 Before;
    internal readonly List<Body> Touched = [];

    public float Radius => radius;

    /// <summary>Raised on both bodies, each with the other one.</summary>
    public Signal<Body> Touches { get; } = new();

    protected override void OnCreated() => World.Begin(this);
    protected override void OnShown() => Before = Object.Position;

    protected override void OnHidden()
    {
        foreach (var other in Touched) other.Touched.Remove(this);
        Touched.Clear();
    }

    /// <summary>It was put elsewhere and did not travel there.</summary>
    public void Jumped() => Before = Object.Position;
}

/// <summary>Finds which bodies began to touch, tested along the way since the last frame.</summary>
sealed class Touching
{
    readonly List<Body> bodies = [];

    public void Add(Body body) => bodies.Add(body);

    public void Test()
    {
        for (int i = bodies.Count - 1; i >= 0; i--)
            if (!bodies[i].Object.Exists) bodies.RemoveAt(i);
        int known = bodies.Count;       // listeners may add more
        for (int i = 0; i < known; i++)
            for (int k = i + 1; k < known; k++)
                Test(bodies[i], bodies[k]);
        for (int i = 0; i < known; i++) bodies[i].Before = bodies[i].Object.Position;
    }

    static void Test(Body one, Body other)
    {
        if (one.Object.Parent != other.Object.Parent || !one.IsShown || !other.IsShown) return;
        bool touch = Nearest(one.Before - other.Before, one.Object.Position - other.Object.Position) <= one.Radius + other.Radius;
        if (touch == one.Touched.Contains(other)) return;
        if (touch)
        {
            one.Touched.Add(other);
            other.Touched.Add(one);
            one.Touches.Raise(other);
            other.Touches.Raise(one);
        }
        else
        {
            one.Touched.Remove(other);
            other.Touched.Remove(one);
        }
    }

    /// <summary>How near a point comes to the origin on its way.</summary>
    static float Nearest(Vector2 from, Vector2 to)
    {
        var way = to - from;
        float length = way.LengthSquared();
        float t = length > 0 ? Math.Clamp(-Vector2.Dot(from, way) / length, 0, 1) : 0;
        return (from + way * t).Length();
    }
}
