using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Challenges;

/// <summary>
/// Shows a week's picture, or something of it, as large as its place allows. The picture itself is drawn in the background.
/// </summary>
sealed class PuzzleView : Control
{
    const int MostPixels = 4096;

    readonly record struct Print(int Week, bool HasFiles, SKSizeI Size);

    readonly WeekPuzzle puzzle;
    readonly Action<SKCanvas, Action<SKCanvas, SKRect>> draw;
    SlowPicture<Print> print = null!;

    /// <param name="draw">Is handed what draws the picture into a box.</param>
    public PuzzleView(WeekPuzzle puzzle, Action<SKCanvas, Action<SKCanvas, SKRect>> draw) =>
        (this.puzzle, this.draw, Border) = (puzzle, draw, 60);

    protected override void OnCreated() => print = new(this, wanted =>
    {
        using var surface = SKSurface.Create(new SKImageInfo(wanted.Size.Width, wanted.Size.Height, SKColorType.Bgra8888));
        puzzle.Paint(surface.Canvas, SKRect.Create(wanted.Size));
        return surface.Snapshot();
    });

    public override void Put(SKRect where)
    {
        base.Put(where);
        var picture = PuzzlePicture.Fit(puzzle.Shapes.Box, where).MapRect(puzzle.Shapes.Picture);
        int Pixels(float units) => Math.Clamp((int)(units * Object.Parent!.Zoom * World.View.Scale), 1, MostPixels);
        print.Want(new(puzzle.Number, puzzle.HasFiles, new(Pixels(picture.Width), Pixels(picture.Height))));
    }

    protected override void Paint(SKCanvas canvas, SKRect r) => puzzle.Shapes.In(canvas, r, () => draw(canvas, (c, box) =>
    {
        if (print.Get(out _) is { } picture) c.DrawImage(picture, box, new SKSamplingOptions(SKFilterMode.Linear));
    }));
}
