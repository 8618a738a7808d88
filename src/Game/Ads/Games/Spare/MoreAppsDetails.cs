namespace Windlings.Game.Ads;

/// <summary>A game whose pictures come with this one. The parts of this folder show those; no window holds them yet.</summary>
/// <param name="googleUrl">Its id in the store.</param>
public sealed record MoreAppsDetails(string appName, GamePicture? icon, GamePicture? Banner, string googleUrl, bool IsForChildren)
{
    /// <summary>Where the pictures lie that a server hands out as well.</summary>
    public const string Shipped = "Storage/windlings-ads";

    public static MoreAppsDetails[] All() =>
    [
        .. SpotAdController.Instance.SpotAdDataList_Local.Select(game => new MoreAppsDetails(game.GameName,
            SpotAdController.LoadSpotAdIcon_Resource(game.IconName),
            GamePicture.Packaged($"{Shipped}/SpotAdBannerGoogle/{game.BannerName}"),
            game.PackageName, game.IsForChildren)),
    ];
}
