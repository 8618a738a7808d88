using SkiaSharp;

namespace Windlings.Headless;

/// <summary>A kept picture stays as it is until its owner says otherwise. This finds the owners who forgot to.</summary>
public static class Staleness
{
    /// <summary>A picture that was made at another size may be blurred, or a pixel off; an old one differs by more, and in more bytes.</summary>
    const int Blur = 48, Specks = 24;

    /// <summary>The objects that look otherwise when their kept picture is thrown away.</summary>
    public static List<string> StalePictures(this HeadlessGame game)
    {
        var root = game.World.Root;
        game.Do(root.Changed);      // what follows the clock catches up
        game.Paint();               // and what was made at another size is sharpened only after this
        byte[] before = Pixels();
        List<string> stale = [];
        foreach (var kept in root.Below.Where(o => o is { Kept: true, IsShown: true }).ToArray())
        {
            game.Do(kept.Changed);
            byte[] now = Pixels();
            if (!now.AsSpan().SequenceEqual(before) && Differences(before, now, 4 * game.Size.Width) > Specks) stale.Add($"{kept}");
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

    /// <summary>Bytes that lie outside all that their pixel and its neighbours had before.</summary>
    static int Differences(byte[] before, byte[] now, int row)
    {
        int[] around = [0, -4, 4, -row, row, -row - 4, -row + 4, row - 4, row + 4];
        int count = 0;
        for (int i = row + 4; i < now.Length - row - 4; i++)
            if (Math.Abs(now[i] - before[i]) > Blur && Array.ConvertAll(around, step => before[i + step]) is var near
                && (now[i] < near.Min() - Blur || now[i] > near.Max() + Blur)) count++;
        return count;
    }
}
