using SkiaSharp;

namespace Windlings.Engine;

/// <summary>A picture that somebody else has sent. A few bytes can claim a huge one, so its size is looked at first.</summary>
public static class ForeignPicture
{
    /// <summary>None if it is no picture, or too large a one.</summary>
    public static SKBitmap? Decode(byte[] file, int longestSide)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        return codec != null && Math.Max(codec.Info.Width, codec.Info.Height) <= longestSide ? SKBitmap.Decode(codec) : null;
    }
}
