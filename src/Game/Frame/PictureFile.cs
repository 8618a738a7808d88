using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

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
        var (stored, origin) = (codec.Info.Size, codec.EncodedOrigin);
        if ((long)stored.Width * stored.Height > MostPixels) throw new RefusedException("It has more than 100 megapixels.");
        var upright = Swapped(stored, origin);
        var wanted = size(upright);

        // Decoders reduce by eighths, and round to the nearest.
        float share = MathF.Max((float)wanted.Width / upright.Width, (float)wanted.Height / upright.Height);
        var read = codec.GetScaledDimensions(MathF.Ceiling(share * 8) / 8);
        using var pixels = new SKBitmap(read.Width, read.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success) throw new RefusedException("It is broken.");
        pixels.SetImmutable();
        using var image = SKImage.FromBitmap(pixels);

        // Scaling and turning at once, or smoothing that isn't needed, takes Skia several times as long.
        var smooth = share * stored.Width < read.Width / 2f ? Photos.Smooth : new(SKFilterMode.Linear);
        var scaled = Drawn(image, Swapped(wanted, origin), SKMatrix.Identity, smooth);
        if (origin == SKEncodedOrigin.TopLeft) return scaled;
        using (scaled) return Righted(scaled, origin);
    }

    /// <summary>A copy that is turned and mirrored, pixel by pixel.</summary>
    public static SKImage Righted(SKImage image, SKEncodedOrigin origin) =>
        Drawn(image, Swapped(image.Info.Size, origin), Righting(origin), SKSamplingOptions.Default);

    /// <summary>A quarter turn swaps width and height.</summary>
    static SKSizeI Swapped(SKSizeI size, SKEncodedOrigin origin) =>
        origin >= SKEncodedOrigin.LeftTop ? new(size.Height, size.Width) : size;

    static SKImage Drawn(SKImage image, SKSizeI size, SKMatrix turn, SKSamplingOptions sampling)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        surface.Canvas.Clear(SKColors.White);
        surface.Canvas.Scale(size.Width, size.Height);
        surface.Canvas.Concat(turn);
        surface.Canvas.DrawImage(image, SKRect.Create(1, 1), sampling);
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
