using SkiaSharp;

namespace Windlings.Headless;

public static class PictureFiles
{
    /// <summary>Writes a picture as WebP or PNG, as the file's name says, and hands the name back.</summary>
    public static string Save(this SKImage picture, string file)
    {
        using var data = picture.Encode(Path.GetExtension(file) == ".webp" ? SKEncodedImageFormat.Webp : SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(file, data.AsSpan());
        return file;
    }
}
