using System.Buffers.Binary;
using SkiaSharp;

namespace Windlings.Engine;

/// <summary>
/// Writes a picture as a BMP file, the one kind that every program on Windows can paste. Skia writes none, and SDL takes the size
/// of its pixels from the header.
/// </summary>
public static class BitmapFile
{
    const int Head = 14, Info = 40, Bits = 24;

    /// <summary>Whatever is see-through turns white.</summary>
    public static byte[] Write(SKImage image)
    {
        int row = (image.Width * Bits / 8 + 3) / 4 * 4, pixels = row * image.Height;
        var file = new byte[Head + Info + pixels];
        "BM"u8.CopyTo(file);
        foreach (var (at, number) in (ReadOnlySpan<(int, int)>)
            [(2, file.Length), (10, Head + Info), (14, Info), (18, image.Width), (22, image.Height), (26, 1 | Bits << 16), (34, pixels)])
            BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), number);

        using var opaque = new SKBitmap(new SKImageInfo(image.Width, image.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        using (var canvas = new SKCanvas(opaque))
        {
            canvas.Clear(SKColors.White);
            canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
        }
        var from = opaque.GetPixelSpan();
        for (int y = 0; y < image.Height; y++)
        {
            var line = file.AsSpan(file.Length - (y + 1) * row, row);        // the lowest row comes first
            for (int x = 0; x < image.Width; x++) from.Slice(y * opaque.RowBytes + x * 4, 3).CopyTo(line[(x * 3)..]);
        }
        return file;
    }
}
