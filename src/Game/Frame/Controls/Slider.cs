using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A knob in a groove that chooses a share from 0 to 1. It follows the finger; arrows move it in steps.</summary>
public sealed class Slider(Action<float> changed, int steps = 10) : Control, ITouched
{
    bool held;

    public float Value { get; set { field = Math.Clamp(value, 0, 1); Refresh(); } }

    /// <summary>The finger has let go.</summary>
    public Action? Released { get; init; }

    protected override void OnCreated() => Tapped = () => Released?.Invoke();

    void ITouched.Pressed(Touch touch)
    {
        held = Ready;
        ((ITouched)this).Dragged(touch);
    }

    void ITouched.Dragged(Touch touch)
    {
        if (held) Choose((Object.FromCanvas(touch.At).X - Widgets.Knob) / (Object.Size.X - 2 * Widgets.Knob));
    }

    void ITouched.Released(Touch touch)
    {
        if (!held) return;
        held = false;
        Refresh();
        Released?.Invoke();
    }

    public override bool Hears(Key key)
    {
        if (key is not (Key.Left or Key.Right)) return false;
        if (Ready) Choose((MathF.Round(Value * steps) + (key == Key.Right ? 1 : -1)) / steps);
        return true;
    }

    void Choose(float share)
    {
        float before = Value;
        Value = share;
        if (Value != before) changed(Value);
    }

    protected override void Paint(SKCanvas canvas, SKRect r) => Widgets.Slider(canvas, r, Value, held ? new Press(1, Focused) : Press);
}
