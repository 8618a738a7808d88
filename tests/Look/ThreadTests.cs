using SkiaSharp;

namespace Windlings.Look.Tests;

public class ThreadTests
{
    [Fact]
    public void Games_that_draw_side_by_side_draw_the_same()
    {
        var pictures = new string[16];
        Parallel.For(0, pictures.Length, i => pictures[i] = Picture());
        Assert.Single(pictures.Distinct());
    }

    static string Picture()
    {
        using var surface = SKSurface.Create(new SKImageInfo(640, 400, SKColorType.Bgra8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        Backdrops.Draw(canvas, Themes.Lanterns, new(0, 0, 640, 400));
        Logo.Draw(canvas, 320, 60, 300, Themes.Dawn);
        Lessons.Hint(canvas, new(20, 120, 300, 300));
        for (int i = 0; i < 8; i++) Shapes.Draw(canvas, (Shapes.Kind)i, 340 + i * 36, 150, 15, Themes.All[i]);
        Widgets.Button(canvas, new(340, 190, 620, 270), "Играть खेलें", icon: "play", treasure: Treasures.Coin);
        Hud.Dial(canvas, 400, 340, 40, .4f, "0:36", Themes.Tide);
        using var image = surface.Snapshot();
        using var pixels = image.PeekPixels();
        return Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(pixels.GetPixelSpan()));
    }
}
