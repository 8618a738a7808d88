using SkiaSharp;
using Windlings.Game.Ads;
using Windlings.Headless;
using Windlings.Look;

namespace Windlings.Sheets;

/// <summary>Twelve invented games: the list and the icons that come with the game, and all that a server hands out.</summary>
static class OtherGames
{
    /// <summary>Devices fetch a picture again when its row has another stamp, once the server's constant "SpotAdUpdateDateTime" has changed.</summary>
    const string Stamp = "2026-12-01 12:00:00", Campaign = "WDL";
    const string Bucket = $"content/{MoreAppsDetails.Shipped}";

    sealed record Invented(string Id, string Name, int Hero, Theme Theme, bool IsForChildren = false)
    {
        public string Word => Id.ToLowerInvariant();
    }

    static readonly Invented[] All =
    [
        new("OTTO", "Otto's Night Library", 1, Themes.Lanterns),
        new("BRUNO", "Bruno's Lodge", 2, Themes.Frost),
        new("MISO", "Miso Bakes", 3, Themes.Blossom),
        new("PUDDLE", "Puddle Post", 4, Themes.Rainwood),
        new("BRAM", "Bram's Garden", 6, Themes.Rainwood),
        new("PIP", "Pip Takes Off", 7, Themes.Canyon),
        new("NORI", "Nori on Air", 8, Themes.Tide),
        new("LOTTA", "Queen Lotta", 11, Themes.Tide),
        new("SAFFI", "Saffi's Trail", 0, Themes.Blossom),
        new("CLOVER", "Clover Grows", 5, Themes.Dawn, IsForChildren: true),
        new("LEO", "Leo Roars", 9, Themes.Canyon, IsForChildren: true),
        new("DOZY", "Dozy Dreams", 10, Themes.Lanterns, IsForChildren: true),
    ];

    public static void Make()
    {
        foreach (var game in All)
        {
            using var icon = Draw(128, 128, 2, (c, r) => Adverts.Hero(c, r, game.Hero));
            using var banner = Draw(1160, 328, 1.5f, (c, r) => Adverts.Banner(c, SKRect.Inflate(r, 6, 6), "", game.Hero, game.Theme, 1));
            icon.Save(Made($"content/Icons/{game.Word}.png"));
            icon.Save(Made($"{Bucket}/SpotAdIcons/{game.Word}.png"));
            banner.Save(Made($"{Bucket}/SpotAdBannerGoogle/{game.Word}.jpg"));
        }
        string own = $"WINDLINGS,Windlings,windlings.png,windlings.jpg,,,{SpotAdController.PackageId},"
            + $"{Ids(children: false)},{Ids(children: true)},GOOGLE,GAME,{Campaign},,,,,,,{Stamp}";
        Write($"content/{SpotAdController.FileName}", [Header(""), .. All.Select(game => Row(game, ""))]);
        Write($"{Bucket}/SpotAdCsv/{SpotAdController.FileName}",
            [Header("GameDispalyPriorityParent,GameDispalyPriorityChild,"), own, .. All.Select(game => Row(game, ",,"))]);
    }

    static string Ids(bool children) => string.Join(';', All.Where(game => game.IsForChildren == children).Select(game => game.Id));

    static string Header(string priorities) =>
        $"GameId,GameName,IconName,BannerName,IOSAppId,WindowAppId,PackageName,{priorities}Plateform,GameType,ReferalShuffix,,,,,,,UpdateDateAndTime";

    static string Row(Invented game, string priorities) => $"{game.Id},{game.Name},{game.Word}.png,{game.Word}.jpg,,,example.{game.Word},"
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
        using var surface = SKSurface.Create(new SKImageInfo((int)(width * scale), (int)(height * scale), SKColorType.Bgra8888, SKAlphaType.Opaque));
        surface.Canvas.Scale(scale);
        draw(surface.Canvas, SKRect.Create(width, height));
        return surface.Snapshot();
    }
}
