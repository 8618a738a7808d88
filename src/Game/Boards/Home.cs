using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Boards;

/// <summary>The flower that every level leads to.</summary>
sealed class Home : Drawn
{
    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var petal = new SKPaint { Color = Themes.Dawn.RibbonHead, IsAntialias = true };
        canvas.DrawCircle(size.X / 2, size.Y / 2, .36f, petal);
        petal.Color = Themes.Dawn.Floor;
        canvas.DrawCircle(size.X / 2, size.Y / 2, .24f, petal);
    }
}
