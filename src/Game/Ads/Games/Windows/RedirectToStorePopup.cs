using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>"RedirectHouseAdPopup" and "RedirectionWarningScreen": asks before the store. Whoever opens it names the game.</summary>
public sealed class RedirectToStorePopup : Popup
{
    /// <summary>A game of the server's list. The window stays open behind the store.</summary>
    public string GameId { get; set; } = "";

    /// <summary>Or one that comes with the game, for which the window closes.</summary>
    public MoreAppsDetails? RedirectHouseAd { get; set; }

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [SetBanner(Add("banner", new GameBanner { Fixed = 260, Tall = true }))],
        Second =
        [
            Title("txtToStore"),
            Note("txtVisitStoreDesc"),
            Primary("yes", "txtVisitStore", "arrow", OpenClickedBannerURL).After(.3f).Blocking(.7f),
            Second("later", "txtNotNow", null, Close).After(.3f).Blocking(.7f),
        ],
    };

    GameBanner SetBanner(GameBanner banner)
    {
        var games = SpotAdController.Instance;
        if (RedirectHouseAd is { } app) banner.Show(app.appName, app.Banner);
        else if (games.ParentGameList.FirstOrDefault(row => row.GameId.Equals(GameId, StringComparison.OrdinalIgnoreCase)) is { } game)
            banner.Show(game.GameName, games.LoadSpotAdBanner(game.BannerName));
        else if (GameId != "") World.Log($"Index===-1==={GameId}");
        return banner;
    }

    void OpenClickedBannerURL()
    {
        if (RedirectHouseAd is { } app)
        {
            Close();
            Store.Open(app.googleUrl, Store.FixedCampaign);
        }
        else SpotAdController.Instance.RedirectToStore(GameId);
    }
}
