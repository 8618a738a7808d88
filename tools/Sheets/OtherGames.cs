using SkiaSharp;
using Windlings.Game.Ads;
using Windlings.Headless;
using Windlings.Look;

namespace Windlings.Sheets;

/// <summary>The invented games as files: the list and the icons that come with the game, and all that a server hands out.</summary>
static class OtherGames
{
    /// <summary>Pictures are fetched again when this and the server's constant "SpotAdUpdateDateTime" have changed.</summary>
    const string Stamp = "2026-12-01 12:00:00", Campaign = "WDL";
    const string Bucket = $"content/{MoreAppsDetails.Shipped}";

    public static void Make()
    {
        foreach (var game in InventedGame.All)
        {
            using var icon = Draw(128, 128, 2, (c, r) => Adverts.Hero(c, r, game.Hero));
            using var banner = Draw(1160, 328, 1.5f, (c, r) => Adverts.Banner(c, SKRect.Inflate(r, 6, 6), "", game.Hero, game.Theme, 1));
            icon.Save(Made($"content/Icons/{game.Id}.png"));
            icon.Save(Made($"{Bucket}/SpotAdIcons/{game.Id}.png"));
            banner.Save(Made($"{Bucket}/SpotAdBannerGoogle/{game.Id}.jpg"));
        }
        string own = $"WINDLINGS,Windlings,windlings.png,windlings.jpg,,,{SpotAdController.PackageId},"
            + $"{Ids(children: false)},{Ids(children: true)},GOOGLE,GAME,{Campaign},,,,,,,{Stamp}";
        Write($"content/{SpotAdController.FileName}", [Header(""), .. InventedGame.All.Select(game => Row(game, ""))]);
        Write($"{Bucket}/SpotAdCsv/{SpotAdController.FileName}",
            [Header("GameDispalyPriorityParent,GameDispalyPriorityChild,"), own, .. InventedGame.All.Select(game => Row(game, ",,"))]);
    }

    static string Ids(bool children) => string.Join(';', InventedGame.All.Where(game => game.IsForChildren == children).Select(Capitals));

    static string Capitals(InventedGame game) => game.Id.ToUpperInvariant();

    static string Header(string priorities) =>
        $"GameId,GameName,IconName,BannerName,IOSAppId,WindowAppId,PackageName,"
        + $"{priorities}Plateform,GameType,ReferalShuffix,,,,,,,UpdateDateAndTime";

    static string Row(InventedGame game, string priorities) =>
        $"{Capitals(game)},{game.Name},{game.Id}.png,{game.Id}.jpg,,,example.{game.Id},"
        + $"{priorities}GOOGLE,{(game.IsForChildren ? "KIDS" : "GAME")},{Campaign},,,,,,,{Stamp}";

    static void Write(string file, string[] lines) => File.WriteAllText(Made(file), string.Join('\n', lines) + '\n');

    static string Made(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Console.WriteLine(file);
        return file;
    }

    static SKImage Draw(int width, int height, float scale, Action<SKCanvas, SKRect> draw)
    {
        var pixels = new SKImageInfo((int)(width * scale), (int)(height * scale), SKColorType.Bgra8888, SKAlphaType.Opaque);
        using var surface = SKSurface.Create(pixels);
        surface.Canvas.Scale(scale);
        draw(surface.Canvas, SKRect.Create(width, height));
        return surface.Snapshot();
    }
}
