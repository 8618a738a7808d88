using System.Numerics;
using Windlings.Engine;

namespace Windlings.Game.Play;

/// <summary>
/// Turns drags and arrow keys into swipes. A drag swipes as soon as it is long enough, and only once. Two arrows pressed
/// together are a diagonal; where the board has any, the first key waits a moment for a second one.
/// </summary>
public sealed class Swipes(Func<bool> hasDiagonals) : Behaviour, ITouched
{
    const float Least = 15;
    const double Together = .05, Fresh = .3;

    bool armed;
    Vector2 first, last;
    double lastDown;
    bool isHeld;

    /// <summary>The way of the finger on the screen, or where the keys point; y downwards.</summary>
    public Signal<Vector2> Swiped { get; } = new();
    public Signal<Vector2> Steered { get; } = new();

    /// <summary>A touch that went nowhere, and where on the canvas it was.</summary>
    public Signal<Vector2> Tapped { get; } = new();

    /// <summary>Where the keys pointed last, as long as that is still meant: they are held, or have only just gone down.</summary>
    public Vector2? StillMeant => isHeld || World.RealTime.Now <= lastDown + Fresh ? last : null;

    protected override void OnCreated() => World.Input.Keys.Tell(this, press =>
    {
        Vector2 way = press.Key switch { Key.Up => new(0, -1), Key.Right => new(1, 0), Key.Down => new(0, 1), Key.Left => new(-1, 0), _ => default };
        if (way == default || press.Again) return;
        if (!press.Down)
        {
            if (way == first) Steer();
            if (Vector2.Dot(way, last) > 0) isHeld = false;
            return;
        }
        (lastDown, isHeld) = (World.RealTime.Now, true);
        bool second = first != default && Vector2.Dot(first, way) == 0;
        first = second ? first + way : way;
        if (second || !hasDiagonals()) Steer();
        else
        {
            Cancel(Steer);
            Call(Steer, Together);
        }
    });

    void Steer()
    {
        Cancel(Steer);
        (last, first) = (first, default);
        Steered.Raise(last);
    }

    void ITouched.Pressed(Touch touch) => armed = true;

    void ITouched.Dragged(Touch touch)
    {
        if (!armed || touch.Way.Length() <= Least) return;
        armed = false;
        Swiped.Raise(touch.Way * new Vector2(1, -1));
    }

    void ITouched.Released(Touch touch)
    {
        if (armed) Tapped.Raise(touch.At);
    }
}
