using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>
/// Pictures of the paper landscapes. One takes a hundred milliseconds to draw, so it is drawn on another thread and kept
/// as long as it may be wanted again.
/// </summary>
public sealed class Landscapes : Singleton<Landscapes>
{
    const int Kept = 3;

    readonly record struct View(Theme Theme, SKSizeI Size, float Horizon);
    readonly List<(View View, Task<SKImage> Picture)> pictures = [];

    /// <summary>Draws at once instead of in the background: for pictures taken without a window.</summary>
    public bool AtOnce { get; set; }

    /// <summary>The picture, or none yet; then it is told when it is there.</summary>
    public SKImage? Get(Theme theme, SKSizeI size, float horizon, Action? ready = null)
    {
        var view = new View(theme, size, horizon);
        int at = pictures.FindIndex(p => p.View == view);
        var known = at >= 0 ? pictures[at] : (view, Begin(view));
        if (at >= 0) pictures.RemoveAt(at);
        pictures.Add(known);
        while (pictures.Count > Kept) pictures.RemoveAt(0);     // the collector frees it when nobody shows it any more
        if (AtOnce || known.Item2.IsCompletedSuccessfully) return known.Item2.Result;
        if (ready != null) known.Item2.ContinueWith(_ => World.Post(ready), TaskScheduler.Default);
        return null;
    }

    static Task<SKImage> Begin(View view) => Task.Run(() =>
    {
        using var surface = SKSurface.Create(new SKImageInfo(view.Size.Width, view.Size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        Backdrops.Draw(surface.Canvas, view.Theme, new(0, 0, view.Size.Width, view.Size.Height), view.Horizon);
        return surface.Snapshot();
    });
}

/// <summary>A landscape behind a full screen. Until its picture is there, its sky shows.</summary>
public sealed class Ground(Func<Theme> theme, Func<float> horizon) : Drawn
{
    public override bool Opaque => true;

    protected override void OnShown() => Ask();

    /// <summary>Theme, size or horizon may have changed.</summary>
    public void Ask()
    {
        picture = Landscapes.Instance.Get(theme(), World.View.Pixels, horizon(), () => { if (Object.Exists) Ask(); });
        Changed();
    }

    SKImage? picture;

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (picture == null)
        {
            using var sky = new SKPaint { Color = theme().SkyLow };
            canvas.DrawRect(0, 0, size.X, size.Y, sky);
            return;
        }
        var matrix = canvas.TotalMatrix;
        bool exact = MathF.Abs(matrix.ScaleX * size.X - picture.Width) < .5f && matrix.SkewX == 0;
        if (exact) canvas.SetMatrix(SKMatrix.CreateTranslation(MathF.Round(matrix.TransX), MathF.Round(matrix.TransY)));
        else canvas.Scale(size.X / picture.Width, size.Y / picture.Height);
        canvas.DrawImage(picture, 0, 0, exact ? SKSamplingOptions.Default : new SKSamplingOptions(SKFilterMode.Linear));
    }
}
