using SkiaSharp;
using Windlings.Look;

namespace Windlings.App;

/// <summary>A windling on a disc in the colour of the walls.</summary>
static class Icon
{
    public static SKBitmap Draw(int size)
    {
        var icon = new SKBitmap(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(icon);
        canvas.Clear();
        canvas.DrawCircle(size / 2f, size / 2f, size * .48f, Paper.Fill(Themes.Dawn.Wall));
        Shapes.Draw(canvas, Shapes.Kind.Drop, size * .5f, size * .54f, size * .30f, Themes.Dawn);
        return icon;
    }
}
