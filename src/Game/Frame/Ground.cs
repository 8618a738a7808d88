using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>The paper landscape behind a full screen. Until it is there, its sky shows.</summary>
/// <param name="scenery">Draws another landscape than the usual one, on another thread.</param>
public sealed class Ground(Func<Theme> theme, Func<float> horizon, Func<Action<SKCanvas, Theme, SKRect>?>? scenery = null) : Drawn
{
    readonly record struct View(Theme Theme, SKSizeI Size, float Horizon, Action<SKCanvas, Theme, SKRect>? Scenery);
    SlowPicture<View> landscape = null!;

    public override bool Opaque => true;

    protected override void OnCreated() => landscape = new(this, Draw);
    protected override void OnShown() => Ask();

    /// <summary>What decides how it looks may have changed.</summary>
    public void Ask() => landscape.Want(new(theme(), World.View.Pixels, horizon(), scenery?.Invoke()));

    /// <summary>The landscape that was asked for has been drawn.</summary>
    public bool Ready => landscape.Ready;

    static SKImage Draw(View view)
    {
        using var surface = SKSurface.Create(new SKImageInfo(view.Size.Width, view.Size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        var area = SKRect.Create(view.Size);
        if (view.Scenery is { } draw) draw(surface.Canvas, view.Theme, area);
        else Backdrops.Draw(surface.Canvas, view.Theme, area, view.Horizon);
        return surface.Snapshot();
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (landscape.Get(out var view) is not { } picture)
        {
            using var sky = new SKPaint { Color = theme().SkyLow };
            canvas.DrawRect(0, 0, size.X, size.Y, sky);
            return;
        }
        var matrix = canvas.TotalMatrix;
        bool exact = MathF.Abs(matrix.ScaleX * size.X - view.Size.Width) < .5f && matrix.SkewX == 0;
        if (exact) canvas.SetMatrix(SKMatrix.CreateTranslation(MathF.Round(matrix.TransX), MathF.Round(matrix.TransY)));
        else canvas.Scale(size.X / view.Size.Width, size.Y / view.Size.Height);
        canvas.DrawImage(picture, 0, 0, exact ? SKSamplingOptions.Default : new SKSamplingOptions(SKFilterMode.Linear));
    }
}
