using System.Numerics;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>
/// Lets the keys do what a finger does: arrows and Tab go from control to control in the front window, Enter presses.
/// The ring shows only once a key was used; for those who play with keys it waits on the main button of each new window.
/// </summary>
public sealed class Focus : Singleton<Focus>
{
    Control? at;
    Routine? waiting;
    bool byKeys;

    protected override void OnCreated()
    {
        World.Input.Keys.Tell(this, Press);
        StackManager.Instance.OnScreenStatusChangedEvent.Tell(this, _ => Begin());
        World.Input.Touched.Tell(this, _ =>
        {
            byKeys = false;
            Forget();
        });
    }

    void Begin()
    {
        Forget();
        if (byKeys) waiting = Run(AwaitMainButton());
    }

    IEnumerator<Wait> AwaitMainButton()
    {
        yield return Wait.Frame;
        if (Front is not { TakesArrows: false } front) yield break;
        yield return Until(() => MainButton(front) != null);
        Set(MainButton(front)!);
    }

    static Window? Front => StackManager.Instance.PeekScreen()?.Get<Window>();

    void Press(KeyPress press)
    {
        if (!press.Down || Front is not { } front) return;
        if (at is { Object.IsShown: true } && at.Hears(press.Key)) return;
        byKeys |= press.Key is Key.Enter or Key.Tab or Key.Up or Key.Right or Key.Down or Key.Left;
        switch (press.Key)
        {
            case Key.Enter when press.Again: break;
            case Key.Enter when at is { Object.IsShown: true }: at.Push(); break;
            case Key.Enter when front.Confirm(): break;
            case Key.Enter: Next(front, 0); break;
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
        Set(now < 0 ? MainButton(front) ?? Array.Find(all, c => c.Closes) ?? all[0] : all[(now + step + all.Length) % all.Length]);
    }

    /// <summary>The nearest control in a direction; sideways counts double. Where there is none, a list moves on.</summary>
    void Towards(Window front, Vector2 direction)
    {
        if (at is not { Object.IsShown: true })
        {
            Next(front, 0);
            return;
        }
        var from = at.Object.OnCanvas;
        var next = Choices(front).Where(c => c != at)
            .Select(c => (Control: c, Way: c.Object.OnCanvas - from))
            .Select(c => (c.Control, Ahead: Vector2.Dot(c.Way, direction), Aside: MathF.Abs(Vector2.Dot(c.Way, new(direction.Y, direction.X)))))
            .Where(c => c.Ahead > 1)
            .OrderBy(c => c.Ahead + 2 * c.Aside)
            .FirstOrDefault();
        if (next.Control != null) Set(next.Control);
        else front.Object.FindShown<Scroller>()?.Nudge(direction);
    }

    /// <summary>The main button, if the window has one. Where that costs something, the first answer that doesn't.</summary>
    static Control? MainButton(Window window)
    {
        var all = Choices(window);
        if (!all.Any(c => c.IsPrimary)) return null;
        var free = all.Where(c => !c.Costs).ToArray();
        return Array.Find(free, c => c.IsPrimary) ?? Array.Find(free, c => c is Button)
            ?? Array.Find(free, c => c.Closes) ?? free.FirstOrDefault();
    }

    public void Set(Control control)
    {
        Forget();
        at = control;
        at.Focused = true;
        for (var o = at.Object.Parent; o != null; o = o.Parent) o.Get<Scroller>()?.Reveal(at.Object);
    }

    void Forget()
    {
        waiting?.Stop();
        if (at is { Object.Exists: true }) at.Focused = false;
        at = null;
    }
}
