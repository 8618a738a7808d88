using SkiaSharp;
using Windlings.Game.Menus;
using Windlings.Headless;

namespace Windlings.Sheets;

/// <summary>The landscapes with which the game begins. They come along as pictures: a landscape takes longer to draw than to read.</summary>
static class LoadingPictures
{
    public static void Make()
    {
        foreach (var size in (SKSizeI[])[new(1280, 800), new(720, 1280)])
        {
            using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
            LoadingScene.DrawLand(surface.Canvas, new(0, 0, size.Width, size.Height));
            using var image = surface.Snapshot();
            string file = Path.Combine("content", LoadingScene.LandName(size.Width > size.Height));
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            Console.WriteLine(image.Save(file));
        }
    }
}
