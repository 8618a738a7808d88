using System.Numerics;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>
/// Lets the keys do what a finger does: arrows and Tab go from control to control in the front window, Enter presses. Whoever comes to a
/// field with Tab can type at once.
/// The ring shows only once a key was used; for those who play with keys it waits on the main button of each new window, and of
/// one that has swapped its buttons.
/// </summary>
public sealed class Focus : Singleton<Focus>
{
    /// <summary>Seconds in which a player who steers hasn't noticed yet that a window lies over the board.</summary>
    const double Reaction = 1;

    Control? at;
    Routine? leading;
    bool byKeys, steers;
    double interrupted = double.NegativeInfinity;

    protected override void OnCreated()
    {
        World.Input.Keys.Tell(this, Press);
        StackManager.Instance.OnScreenStatusChangedEvent.Tell(this, _ => Begin());
        World.Input.Touched.Tell(this, _ =>
        {
            byKeys = steers = false;
            Begin();
        });
    }

    void Begin()
    {
        if (steers) interrupted = World.Time.Now;
        Forget();
        Lead();
    }

    void Lead()
    {
        leading?.Stop();
        if (byKeys) leading = Run(LeadToMainButton());
    }

    IEnumerator<Wait> LeadToMainButton()
    {
        yield return Wait.Frame;
        if (Front is not { TakesArrows: false } front) yield break;
        for (; ; )
        {
            yield return Until(() => at is not { Object.IsShown: true } && MainButton(front) != null);
            Set(MainButton(front)!);
        }
    }

    static Window? Front => StackManager.Instance.PeekScreen()?.Get<Window>();

    void Press(KeyPress press)
    {
        if (!press.Down || Front is not { } front) return;
        if (at is { Object.IsShown: true } && at.Hears(press.Key)) return;
        bool isArrow = press.Key is Key.Up or Key.Right or Key.Down or Key.Left;
        steers = isArrow && front.TakesArrows;
        if (isArrow && World.Time.Now < interrupted + Reaction) return;
        if (!byKeys && (isArrow || press.Key is Key.Enter or Key.Tab))
        {
            byKeys = true;
            Lead();
        }
        switch (press.Key)
        {
            case Key.Enter when press.Again: break;
            case Key.Enter when at is { Object.IsShown: true }: at.Push(); break;
            case Key.Enter when front.Confirm(): break;
            case Key.Enter: Next(front, 0); break;
            case Key.Tab:
                Next(front, press.Shift ? -1 : 1);
                if (at is Field { Marks: false } field) field.Begin();
                break;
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
        if (all.Length == 0 || step == 0 && all.All(c => c is Purse)) return;       // the answers are yet to come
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
        var next = Choices(front).Where(c => c != at && Holder(c) is var holder && (holder == null || holder == at || holder == Holder(at)))
            .Select(c => (Control: c, Way: Way(at.Object, c.Object, direction)))
            .Where(c => c.Way.Ahead > 1)
            .OrderBy(c => MathF.Round(c.Way.Ahead + 2 * c.Way.Aside)).ThenBy(c => c.Control.Object.OnCanvas.X)
            .FirstOrDefault();
        if (next.Control != null) Set(next.Control);
        else front.Object.FindShown<Scroller>()?.Nudge(direction);
    }

    /// <summary>The control on which another one lies, as an "i" does. The arrows reach that from there.</summary>
    static Control? Holder(Control control) => control.Object.Parent?.Get<Control>() is { Tapped: not null } holder ? holder : null;

    /// <summary>
    /// From the middle of a control to that of another. One that lies wholly beyond it is aside only by the gap between the two, so
    /// that a broad button doesn't miss a row of small ones.
    /// </summary>
    static (float Ahead, float Aside) Way(SceneObject from, SceneObject to, Vector2 direction)
    {
        Vector2 way = to.OnCanvas - from.OnCanvas, halves = (from.Size * from.Zoom + to.Size * to.Zoom) / 2;
        var (along, across) = direction.X == 0 ? (halves.Y, halves.X) : (halves.X, halves.Y);
        float ahead = Vector2.Dot(way, direction), aside = MathF.Abs(Vector2.Dot(way, new(direction.Y, direction.X)));
        return (ahead, ahead < along ? aside : MathF.Max(0, aside - across));
    }

    /// <summary>The main button, if the window has one. Where that costs something, the first answer to be read that doesn't.</summary>
    static Control? MainButton(Window window)
    {
        var all = Choices(window);
        if (!all.Any(c => c.IsPrimary)) return null;
        var free = all.Where(c => !c.Costs).ToArray();
        return Array.Find(free, c => c.IsPrimary) ?? free.OfType<Button>().MinBy(b => (-b.Object.OnCanvas.Y, b.Object.OnCanvas.X))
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
        if (at is { Object.Exists: true }) at.Focused = false;
        at = null;
    }
}
