using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Headless;

/// <summary>A photo for players who have no camera.</summary>
public static class Snapshots
{
    public static string PhotoFile(this HeadlessGame game) => game.World.The<DataFolder>().PathOf("holiday.jpg");

    /// <summary>From now on the file dialog answers with a photo of a flight over the sea.</summary>
    public static void HavePhoto(this HeadlessGame game, int width = 900, int height = 600)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        PuzzlePicture.Flight(Themes.Tide)(surface.Canvas, SKRect.Create(width, height));
        using var photo = surface.Snapshot();
        using var jpeg = photo.Encode(SKEncodedImageFormat.Jpeg, 90);
        game.Choose(jpeg.ToArray());
    }

    /// <summary>From now on the file dialog answers with a file of these bytes.</summary>
    public static void Choose(this HeadlessGame game, byte[] file)
    {
        string path = game.PhotoFile();
        File.WriteAllBytes(path, file);
        game.World.Device.ChoosePicture = answer => answer(new(path, null));
    }
}
