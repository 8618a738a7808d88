using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A place to type one line.</summary>
public sealed class Field(Words hint, int longest = 40) : Control
{
    string composing = "";
    bool typing;

    public string Value { get; set { field = value; Refresh(); } } = "";

    /// <summary>Enter was pressed, or another control was touched.</summary>
    public Action<string>? Entered { get; init; }

    protected override void OnCreated()
    {
        Tapped = Begin;
        World.Input.Typed.Tell(this, Type);
        World.Input.Composed.Tell(this, text => { if (typing) { composing = text; Refresh(); } });
        World.Input.Keys.Tell(this, Edit);
    }

    protected override void OnHidden() => End();

    void Begin()
    {
        typing = true;
        World.Device.StartTyping();
        Refresh();
    }

    public void End()
    {
        if (!typing) return;
        typing = false;
        composing = "";
        World.Device.StopTyping();
        Entered?.Invoke(Value);
        if (Object.Exists) Refresh();
    }

    void Type(string text)
    {
        if (!typing) return;
        composing = "";
        string all = Value + string.Concat(text.Where(c => !char.IsControl(c)));
        Value = all.Length > longest ? all[..longest] : all;
    }

    void Edit(KeyPress press)
    {
        if (!typing || !press.Down) return;
        switch (press.Key)
        {
            case Key.Backspace when composing == "" && Value.Length > 0:
                Value = Value[..^(Value.Length > 1 && char.IsLowSurrogate(Value[^1]) ? 2 : 1)];
                break;
            case Key.Copy: World.Device.Clipboard = Value; break;
            case Key.Cut: World.Device.Clipboard = Value; Value = ""; break;
            case Key.Paste: Type(World.Device.Clipboard); break;
            case Key.Enter or Key.Tab: End(); break;
        }
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        string shown = Value + composing;
        Widgets.Field(canvas, r, shown == "" && !typing ? hint.ToString() : shown, typing, shown == "", press: typing ? default : Press);
    }
}
