using System.Numerics;
using Windlings.Engine;

namespace Windlings.Game.Play;

/// <summary>
/// Turns drags and arrow keys into swipes. A drag swipes as soon as it is long enough, and only once.
/// </summary>
public sealed class Swipes : Behaviour, ITouched
{
    const float Least = 15;
    bool armed;

    /// <summary>The finger's way on the screen, y downwards.</summary>
    public Signal<Vector2> Swiped { get; } = new();

    protected override void OnCreated() => World.Input.Keys.Tell(this, press =>
    {
        if (!press.Down || press.Again) return;
        Vector2 way = press.Key switch { Key.Up => new(0, -1), Key.Right => new(1, 0), Key.Down => new(0, 1), Key.Left => new(-1, 0), _ => default };
        if (way != default) Swiped.Raise(way);
    });

    void ITouched.Pressed(Touch touch) => armed = true;

    void ITouched.Dragged(Touch touch)
    {
        if (!armed || touch.Way.Length() <= Least) return;
        armed = false;
        Swiped.Raise(touch.Way * new Vector2(1, -1));
    }
}
