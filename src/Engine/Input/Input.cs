using System.Numerics;
using SkiaSharp;

namespace Windlings.Engine;

/// <summary>Something that a finger, a pen or the mouse can touch.</summary>
public interface ITouched
{
    /// <summary>Without it, touches go past.</summary>
    bool Feels => true;

    /// <summary>A click would do something, so the mouse becomes a hand over it.</summary>
    bool Invites => false;

    /// <summary>The mouse has come over something that invites it, or has left.</summary>
    void Hovered(bool over) { }

    void Pressed(Touch touch);
    void Dragged(Touch touch) { }

    /// <summary>The finger has left; <see cref="Touch.Inside"/> tells whether it was still on it.</summary>
    void Released(Touch touch) { }
}

/// <summary>Something that moves when it is dragged, also by a drag that began on a part of it.</summary>
public interface IScrolled : ITouched
{
    bool Wants(Touch touch);

    /// <param name="at">Where the pointer is on the canvas.</param>
    void Wheeled(float steps, Vector2 at);
}

/// <summary>One finger on the screen, from press to release. Places are canvas units from the lower left, y upwards.</summary>
public sealed class Touch
{
    internal ITouched? Receiver;

    public required int Finger { get; init; }
    public required Vector2 Start { get; init; }
    public Vector2 At { get; internal set; }
    public Vector2 Way => At - Start;

    /// <summary>The object that was touched.</summary>
    public SceneObject? On { get; internal set; }

    /// <summary>The finger is on that object now.</summary>
    public bool Inside { get; internal set; }
}

public enum Key { Other, Back, Enter, Tab, Up, Right, Down, Left, Backspace, Delete, Home, End, Copy, Cut, Paste }

/// <summary>A key that goes down or up; Again marks the repeats of a key that is held.</summary>
public readonly record struct KeyPress(Key Key, bool Down, bool Shift = false, bool Again = false);

/// <summary>What the player does with hands. The window reports it; the topmost receiver under a finger gets its touch.</summary>
public sealed class Input
{
    readonly World world;
    readonly List<Touch> touches = [];

    SKPoint? mouse;
    (SceneObject On, ITouched Receiver)? hovered;

    internal Input(World world) => this.world = world;

    public IReadOnlyList<Touch> Touches => touches;

    public Signal<KeyPress> Keys { get; } = new();

    /// <summary>Text typed or composed and committed.</summary>
    public Signal<string> Typed { get; } = new();

    /// <summary>Text still being composed.</summary>
    public Signal<string> Composed { get; } = new();

    /// <summary>A finger came down, wherever it was.</summary>
    public Signal<Touch> Touched { get; } = new();

    public void Press(int finger, SKPoint pixel) => world.Do(() =>
    {
        Cancel(finger);     // in case its leaving was never told
        var touch = new Touch { Finger = finger, Start = Canvas(pixel), At = Canvas(pixel) };
        touches.Add(touch);
        Give(touch, Under(pixel));
        Touched.Raise(touch);
    });

    public void Move(int finger, SKPoint pixel)
    {
        if (touches.Find(t => t.Finger == finger) is not { } touch) return;
        world.Do(() =>
        {
            Follow(touch, pixel);
            for (var o = touch.On?.Parent; o != null; o = o.Parent)
                if (o.Get<IScrolled>() is { } scrolled && scrolled != touch.Receiver && scrolled.Wants(touch))
                {
                    touch.Inside = false;
                    Tell(touch, r => r.Released(touch));
                    Give(touch, o);
                    break;
                }
            Tell(touch, r => r.Dragged(touch));
        });
    }

    public void Release(int finger, SKPoint pixel)
    {
        if (touches.Find(t => t.Finger == finger) is not { } touch) return;
        world.Do(() =>
        {
            Follow(touch, pixel);
            touches.Remove(touch);
            Tell(touch, r => r.Released(touch));
        });
    }

    /// <summary>The system has taken a finger away: it leaves where it was, and taps nothing.</summary>
    public void Cancel(int finger)
    {
        if (touches.Find(t => t.Finger == finger) is not { } touch) return;
        touches.Remove(touch);
        touch.Inside = false;
        world.Do(() => Tell(touch, r => r.Released(touch)));
    }

    public void Wheel(SKPoint pixel, float steps) => world.Do(() =>
    {
        for (var o = Under(pixel); o != null; o = o.Parent)
            if (o.Get<IScrolled>() is { } scrolled)
            {
                world.Guard(o, () => scrolled.Wheeled(steps, Canvas(pixel)));
                return;
            }
    });

    /// <summary>Where the mouse is; none once it has left the window.</summary>
    public void Hover(SKPoint? pixel)
    {
        mouse = pixel;
        using (world.Enter()) FollowMouse();
    }

    /// <summary>Also after each frame in which code has run: windows come and go under a mouse that rests.</summary>
    internal void FollowMouse()
    {
        (SceneObject On, ITouched Receiver)? now = mouse is { } pixel && Under(pixel) is { Feeling: { Invites: true } feeling } o
            ? (o, feeling)
            : null;
        if (now == hovered) return;
        if (hovered is { On.Exists: true } left) Tell(left.On, left.Receiver, false);
        if (now is { } over) Tell(over.On, over.Receiver, true);
        hovered = now;
        world.Device.ShowHand(now != null);
    }

    /// <summary>A method of its own, or its closure would be made in every frame.</summary>
    void Tell(SceneObject o, ITouched receiver, bool isOver) => world.Guard(o, () => receiver.Hovered(isOver));

    public void Press(KeyPress press) => world.Do(() => Keys.Raise(press));
    public void Type(string text) => world.Do(() => Typed.Raise(text));
    public void Compose(string text) => world.Do(() => Composed.Raise(text));

    Vector2 Canvas(SKPoint pixel) => new(pixel.X / world.View.Scale, world.View.Units.Y - pixel.Y / world.View.Scale);

    void Follow(Touch touch, SKPoint pixel)
    {
        touch.At = Canvas(pixel);
        touch.Inside = touch.On is { IsShown: true } on && Hits(on, pixel);
    }

    void Give(Touch touch, SceneObject? to)
    {
        (touch.On, touch.Receiver, touch.Inside) = (to, to?.Feeling, true);
        Tell(touch, r => r.Pressed(touch));
    }

    void Tell(Touch touch, Action<ITouched> what)
    {
        if (touch.On is { Exists: true } on && touch.Receiver is { } receiver) world.Guard(on, () => what(receiver));
    }

    // ---------- who is under the finger ----------

    SceneObject? Under(SKPoint pixel)
    {
        var lifted = world.View.Lifted;
        for (int i = lifted.Count - 1; i >= 0; i--)
            if (lifted[i].IsShown && !IsDeaf(lifted[i]) && Topmost(lifted[i], pixel) is { } found) return found;
        return Topmost(world.Root, pixel);
    }

    static bool IsDeaf(SceneObject o)
    {
        for (var at = o; at != null; at = at.Parent) if (at.Deaf) return true;
        return false;
    }

    static SceneObject? Topmost(SceneObject o, SKPoint pixel)
    {
        if (!o.Active || o.Deaf || o.Clips && !Hits(o, pixel)) return null;
        for (int i = o.Children.Count - 1; i >= 0; i--)
            if (o.Children[i].Layer == 0 && Topmost(o.Children[i], pixel) is { } found) return found;
        return o.Feeling != null && Hits(o, pixel) ? o : null;
    }

    static bool Hits(SceneObject o, SKPoint pixel)
    {
        if (!o.Matrix.TryInvert(out var inverse)) return false;
        var at = inverse.MapPoint(pixel);
        return at.X >= 0 && at.Y >= 0 && at.X < o.Size.X && at.Y < o.Size.Y;
    }
}

/// <summary>The part of an object that touching needs.</summary>
public sealed partial class SceneObject
{
    /// <summary>Touches go past it and all below it.</summary>
    public bool Deaf { get; set; }

    /// <summary>The first of its behaviours that can be touched now.</summary>
    internal ITouched? Feeling
    {
        get
        {
            foreach (var behaviour in behaviours)
                if (behaviour is ITouched { Feels: true } found) return found;
            return null;
        }
    }
}
