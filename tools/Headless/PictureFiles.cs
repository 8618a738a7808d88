using SkiaSharp;

namespace Windlings.Headless;

public static class PictureFiles
{
    /// <summary>Writes a picture as WebP or PNG, as the file's name says, and hands the name back.</summary>
    public static string Save(this SKImage picture, string file)
    {
        var format = Path.GetExtension(file) switch
        {
            ".webp" => SKEncodedImageFormat.Webp,
            ".jpg" => SKEncodedImageFormat.Jpeg,
            _ => SKEncodedImageFormat.Png,
        };
        using var data = picture.Encode(format, 90);
        File.WriteAllBytes(file, data.AsSpan());
        return file;
    }
}
