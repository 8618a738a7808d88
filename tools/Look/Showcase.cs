using SkiaSharp;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

/// <summary>The README's pictures: windows side by side, and a flight from left to right.</summary>
static class Showcase
{
    const int Width = 1600, Gap = 16, Corner = 24, Moments = 6;

    static readonly SKSizeI Upright = new(720, 1280), Lying = new(1280, 800);
    static readonly (string Name, int Theme)[] Windows = [("MainMenu-later", 0), ("Gameplay-flown", 0), ("EpisodeScreen-frost", 0),
        ("CustomizeShopPopup-themes", 4)];
    static readonly (string Name, int Theme)[] Together = [("Gameplay-match", 0), ("WeeklyScreen", 0)];

    static SKImage[] Pictures((string Name, int Theme)[] windows, SKSizeI size) =>
        [.. windows.Select(window => new Sitting(window.Name, window.Theme).Take([size], ["English"], onlyFaults: false)[0].Picture!)];

    public static void Draw(string folder)
    {
        Row(Pictures(Windows, Upright), SKRect.Create(Upright), Path.Combine(folder, "windows.webp"));
        Row(Pictures(Together, Lying), SKRect.Create(Lying), Path.Combine(folder, "race-and-week.webp"));

        var strip = new Strip(Upright, GameModes.ClassicMode, 3);
        strip.Record(skip: 0, swipes: 1, then: "");
        Row([.. Enumerable.Range(0, Moments).Select(i => strip.Pictures[i * (strip.Pictures.Count - Strip.AtRest) / (Moments - 1)])],
            strip.Area, Path.Combine(folder, "flight.webp"));
    }

    /// <summary>The same part of each picture, with round corners and nothing between, for light pages and dark ones.</summary>
    static void Row(SKImage[] pictures, SKRect part, string file)
    {
        float width = (float)(Width + Gap) / pictures.Length - Gap;
        int height = (int)(width * part.Height / part.Width);
        using var surface = SKSurface.Create(new SKImageInfo(Width, height));
        foreach (var (i, picture) in pictures.Index())
        {
            var box = SKRect.Create(i * (width + Gap), 0, width, height);
            using var outline = new SKRoundRect(box, Corner);
            surface.Canvas.Save();
            surface.Canvas.ClipRoundRect(outline, antialias: true);
            surface.Canvas.DrawImage(picture, part, box, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            surface.Canvas.Restore();
        }
        Console.WriteLine(surface.Snapshot().Save(file));
    }
}
