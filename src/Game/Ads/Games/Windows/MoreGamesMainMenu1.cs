using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>
/// "MoreGamesOfflineFinal": the built-in list, for as long as the server's isn't complete. Its icons are the links.
/// Children get their tab once their icons have been fetched.
/// </summary>
public sealed class MoreGamesMainMenu1 : MoreGamesMainMenu
{
    readonly bool hasChildren = Catalogue is { IsKidsIconDownloaded: true, ChildGameList.Count: > 0 };

    protected override bool HasTabs => hasChildren;
    protected override bool HasBanners => false;
    protected override Both<SKSizeI> Grid => new(new(4, 4), new(5, 3));

    /// <summary>Who has looked at the games gets the server's list sooner.</summary>
    protected override void OnOpened() => Preferences.SetInt("MoreGamesOpen", 1);

    protected override IReadOnlyList<SpotAdDetails> GamesFor(bool children) =>
        !children ? Catalogue.SpotAdDataList_Local : hasChildren ? Catalogue.ChildGameList : [];

    protected override GameIcon? IconOf(SpotAdDetails game, bool children) =>
        (children ? Catalogue.LoadSpotAdIcon(game.IconName) : SpotAdController.LoadSpotAdIcon_Resource(game.IconName)) is { } picture
            ? new(picture, game.GameName) { Tapped = () => Visit(game.GameId), Closes = true, Delay = .3f }
            : null;

    static void Visit(string id)
    {
        if (!UserProfile.Instance.CheckInternet()) return;
        if (Catalogue.SpotAdDataList_Local.Any(game => game.GameId == id)) Catalogue.RedirectToStore_Offlie(id);
        else Catalogue.RedirectToStore(id);
    }
}
