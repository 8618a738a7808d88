using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Session;

/// <summary>A button of the play screen. Where there is room it says what it does.</summary>
public sealed class ActionButton(Words label, string icon, Tone tone = Tone.Secondary) : Control
{
    protected override void Paint(SKCanvas canvas, SKRect r) => Hud.Action(canvas, r, icon, label.ToString(), tone, Press);
}
