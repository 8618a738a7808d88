using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Session;

/// <summary>A button of the play screen. Where there is room it says what it does.</summary>
public sealed class ActionButton(Words label, string icon) : Control
{
    /// <summary>It is the next step, and so it is yellow.</summary>
    public bool IsNext { get; set { field = value; Refresh(); } }

    protected override void Paint(SKCanvas canvas, SKRect r) => Hud.Action(canvas, r, icon, label.ToString(), IsNext ? Tone.Primary : Tone.Secondary, Press);
}
