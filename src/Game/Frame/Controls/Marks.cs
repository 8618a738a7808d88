using SkiaSharp;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>What is drawn on controls that have no card of their own.</summary>
static class Marks
{
    /// <summary>The ring of the control that Enter would press.</summary>
    public static void Focus(SKCanvas canvas, SKRect r, float radius)
    {
        using var ring = Paper.Squircle(SKRect.Inflate(r, 7, 7), radius + 7);
        canvas.DrawPath(ring, Paper.Line(SKColors.White, 7));
        canvas.DrawPath(ring, Paper.Line(Ui.Sky, 4));
    }
}
