using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Challenges;

/// <summary>Reads pictures that come from anywhere. That takes too long for the game's thread.</summary>
static class PictureFile
{
    const long MostPixels = 100_000_000;

    /// <summary>The picture as its camera was held, on white where it is see-through.</summary>
    /// <param name="size">Says how large it is wanted, given how large it is. A much larger one is read at a reduced size.</param>
    /// <exception cref="RefusedException">It is no picture, a broken one, or one too large.</exception>
    public static SKImage Read(Stream file, Func<SKSizeI, SKSizeI> size)
    {
        using var codec = SKCodec.Create(file) ?? throw new RefusedException("It is no picture.");
        var stored = codec.Info.Size;
        if ((long)stored.Width * stored.Height > MostPixels) throw new RefusedException("It has more than 100 megapixels.");
        bool lies = codec.EncodedOrigin >= SKEncodedOrigin.LeftTop;
        var upright = lies ? new(stored.Height, stored.Width) : stored;
        var wanted = size(upright);

        // Decoders reduce by eighths, and round to the nearest.
        float share = MathF.Max((float)wanted.Width / upright.Width, (float)wanted.Height / upright.Height);
        var read = codec.GetScaledDimensions(MathF.Ceiling(share * 8) / 8);
        using var pixels = new SKBitmap(read.Width, read.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success) throw new RefusedException("It is broken.");
        pixels.SetImmutable();
        using var image = SKImage.FromBitmap(pixels);

        using var surface = SKSurface.Create(new SKImageInfo(wanted.Width, wanted.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        surface.Canvas.Clear(SKColors.White);
        surface.Canvas.Scale(wanted.Width, wanted.Height);
        surface.Canvas.Concat(Righting(codec.EncodedOrigin));
        surface.Canvas.DrawImage(image, SKRect.Create(1, 1), Photos.Smooth);
        return surface.Snapshot();
    }

    /// <summary>Turns and mirrors the unit square. An origin names the sides at which the stored top and the stored left belong.</summary>
    static SKMatrix Righting(SKEncodedOrigin origin) => origin switch
    {
        SKEncodedOrigin.TopRight => new(-1, 0, 1, 0, 1, 0, 0, 0, 1),
        SKEncodedOrigin.BottomRight => new(-1, 0, 1, 0, -1, 1, 0, 0, 1),
        SKEncodedOrigin.BottomLeft => new(1, 0, 0, 0, -1, 1, 0, 0, 1),
        SKEncodedOrigin.LeftTop => new(0, 1, 0, 1, 0, 0, 0, 0, 1),
        SKEncodedOrigin.RightTop => new(0, -1, 1, 1, 0, 0, 0, 0, 1),
        SKEncodedOrigin.RightBottom => new(0, -1, 1, -1, 0, 1, 0, 0, 1),
        SKEncodedOrigin.LeftBottom => new(0, 1, 0, -1, 0, 1, 0, 0, 1),
        _ => SKMatrix.Identity,
    };
}
