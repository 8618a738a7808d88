using System.Numerics;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>
/// Lets the keys do what a finger does: arrows and Tab go from control to control in the front window, Enter presses.
/// The ring shows only once a key was used.
/// </summary>
public sealed class Focus : Singleton<Focus>
{
    Control? at;

    protected override void OnCreated()
    {
        World.Input.Keys.Tell(this, Press);
        StackManager.Instance.OnScreenStatusChangedEvent.Tell(this, _ => Forget());
    }

    static Window? Front => StackManager.Instance.PeekScreen()?.Get<Window>();

    void Press(KeyPress press)
    {
        if (!press.Down || Front is not { } front) return;
        switch (press.Key)
        {
            case Key.Enter when at is { Object.IsShown: true } && !press.Again: at.Push(); break;
            case Key.Tab: Next(front, press.Shift ? -1 : 1); break;
            case Key.Up when !front.TakesArrows: Towards(front, new(0, 1)); break;
            case Key.Right when !front.TakesArrows: Towards(front, new(1, 0)); break;
            case Key.Down when !front.TakesArrows: Towards(front, new(0, -1)); break;
            case Key.Left when !front.TakesArrows: Towards(front, new(-1, 0)); break;
        }
    }

    static Control[] Choices(Window window) =>
        [.. window.Object.Below.Where(o => o.IsShown).Select(o => o.Get<Control>()).OfType<Control>().Where(c => c.Tapped != null && c.Enabled)];

    void Next(Window front, int step)
    {
        var all = Choices(front);
        if (all.Length == 0) return;
        int now = Array.IndexOf(all, at);
        Set(all[now < 0 ? First(all) : (now + step + all.Length) % all.Length]);
    }

    /// <summary>The nearest control in a direction; sideways counts double.</summary>
    void Towards(Window front, Vector2 direction)
    {
        var all = Choices(front);
        if (all.Length == 0) return;
        if (at is not { Object.IsShown: true }) { Set(all[First(all)]); return; }
        var from = at.Object.OnCanvas;
        var next = all.Where(c => c != at)
            .Select(c => (Control: c, Way: c.Object.OnCanvas - from))
            .Select(c => (c.Control, Ahead: Vector2.Dot(c.Way, direction), Aside: MathF.Abs(Vector2.Dot(c.Way, new(direction.Y, direction.X)))))
            .Where(c => c.Ahead > 1)
            .OrderBy(c => c.Ahead + 2 * c.Aside)
            .FirstOrDefault();
        if (next.Control != null) Set(next.Control);
    }

    /// <summary>The main button, if the window has one.</summary>
    static int First(Control[] all) => Math.Max(0, Array.FindIndex(all, c => c is Button { IsPrimary: true }));

    void Set(Control control)
    {
        Forget();
        at = control;
        at.Focused = true;
    }

    void Forget()
    {
        if (at is { Object.Exists: true }) at.Focused = false;
        at = null;
    }
}
