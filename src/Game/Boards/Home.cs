using System.Numerics;
using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Game.Boards;

/// <summary>The flower that every level leads to.</summary>
public sealed class Home(BoardView view) : Drawn
{
    public override float Reach => .1f;

    /// <summary>Shows itself at the beginning of a level.</summary>
    public void Appear()
    {
        (Object.Active, Object.Scale, Object.Alpha) = (true, 2, 0);
        Object.ScaleTo(1, .3);
        Object.FadeTo(1, .2);
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        using var petal = new SKPaint { Color = view.Theme.RibbonHead, IsAntialias = true };
        canvas.DrawCircle(size.X / 2, size.Y / 2, .36f, petal);
        petal.Color = view.Theme.Floor;
        canvas.DrawCircle(size.X / 2, size.Y / 2, .24f, petal);
    }
}
