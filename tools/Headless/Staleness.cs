using SkiaSharp;

namespace Windlings.Headless;

/// <summary>A kept picture stays as it is until its owner says otherwise. This finds the owners who forgot to.</summary>
public static class Staleness
{
    /// <summary>A picture that was made at another size is blurred at its edges; an old one differs by more, and in more bytes.</summary>
    const int Blur = 96, Specks = 24;

    /// <summary>The objects that look otherwise when their kept picture is thrown away.</summary>
    public static List<string> StalePictures(this HeadlessGame game)
    {
        var root = game.World.Root;
        game.Do(root.Changed);      // what follows the clock catches up
        byte[] before = Pixels();
        List<string> stale = [];
        foreach (var kept in root.Below.Where(o => o is { Kept: true, IsShown: true }).ToArray())
        {
            game.Do(kept.Changed);
            byte[] now = Pixels();
            if (!now.AsSpan().SequenceEqual(before) && now.Zip(before).Count(pair => Math.Abs(pair.First - pair.Second) > Blur) > Specks) stale.Add($"{kept}");
            before = now;
        }
        return stale;

        byte[] Pixels()
        {
            using SKImage picture = game.Picture();
            using var pixels = picture.PeekPixels();
            return pixels.GetPixelSpan().ToArray();
        }
    }
}
