using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Session;

/// <summary>A veil that falls for three seconds whenever it is shown, and then goes by itself.</summary>
public sealed class HelpBGAnim : Drawn
{
    protected override void OnShown()
    {
        Object.Kill();
        Object.Alpha = 0;
        Object.FadeTo(.8f, .5);
        Object.FadeTo(0, .3).After(3).Then(() => Object.Active = false);
    }

    public override void Paint(SKCanvas canvas, Vector2 size) => canvas.DrawRect(0, 0, size.X, size.Y, Paper.Fill(Ui.Night));
}
