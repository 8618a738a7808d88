using SkiaSharp;

namespace Windlings.Game.Cloud;

/// <summary>Downloaded pictures are stored encoded, with their bytes in reverse order.</summary>
public static class StoredPictures
{
    public static byte[] Reversed(byte[] bytes) => [.. Enumerable.Reverse(bytes)];

    /// <summary>Takes the bytes in either direction. None if they hold no picture.</summary>
    public static SKImage? Decode(byte[]? bytes) =>
        bytes is [_, ..] ? SKImage.FromEncodedData(bytes) ?? SKImage.FromEncodedData(Reversed(bytes)) : null;
}
