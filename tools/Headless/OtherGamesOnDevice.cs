using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Cloud;
using Windlings.Game.Profile;

namespace Windlings.Headless;

public static class OtherGamesOnDevice
{
    /// <summary>The device has all that a server hands out about our other games, as after its third start.</summary>
    /// <param name="children">Only the children's icons have come.</param>
    public static void HaveOtherGames(this HeadlessGame game, bool children = false)
    {
        var (folder, preferences) = (game.World.The<DataFolder>(), game.World.The<Preferences>());
        foreach (var (from, to) in new[] { ("SpotAdIcons", "Icon"), ("SpotAdBannerGoogle", "Banner") })
            foreach (var file in Package.Below($"{MoreAppsDetails.Shipped}/{from}"))
                folder.Write($"{SpotAdController.Folder}{to}/{Path.GetFileName(file)}", StoredPictures.Reversed(Package.Bytes(file)));
        Array.ForEach(["SpotAdDataUpdate", "SpotAdDataUpdateDate"], key => preferences.SetString(key, "today"));
        if (children) preferences.SetInt("MoreGamesOpen", 1);
        else preferences.SetInt("SpotAd_Download_Start_SessionCount", 1);
        game.Do(() =>
        {
            StoredFiles.Save(SpotAdController.CacheFile, Package.Text($"{MoreAppsDetails.Shipped}/SpotAdCsv/{SpotAdController.FileName}"));
            SpotAdController.Instance.LoadSpotAd();
        });
        game.Pass(6);       // until the services' own load is over too
    }
}
