using System.Text.Json;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Services;

/// <summary>Checks what the accounts' service says, off the game's thread. What doesn't pass counts as no answer.</summary>
static class AccountAnswers
{
    public const int MostPictureBytes = 5 << 20;
    const int LongestSide = 4096, KeptSide = 256, LongestName = 100;

    /// <summary>An id goes into paths and rows.</summary>
    public static string Id(JsonElement of) =>
        $"{of.GetProperty("id")}" is { Length: > 0 and <= 200 } id and not Wire.NoAccount
        && id.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-')
            ? id
            : throw new RefusedException("That is no id.");

    public static string Name(JsonElement of) =>
        of.GetProperty("name").GetString() is { Length: <= LongestName } name && !name.Any(c => char.IsControl(c) || c >= '\uFFFE')
            ? name.Trim()
            : throw new RefusedException("That is no name.");

    /// <summary>Decoded, and no larger than a face is ever shown.</summary>
    public static SKImage Picture(byte[] file)
    {
        using var whole = ForeignPicture.Decode(file, LongestSide) ?? throw new RefusedException("That is no picture, or too large a one.");
        float scale = Math.Min(1, (float)KeptSide / Math.Min(whole.Width, whole.Height));
        var size = new SKSizeI((int)(whole.Width * scale), (int)(whole.Height * scale));
        using var small = whole.Resize(size, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return SKImage.FromBitmap(small ?? whole);
    }
}
