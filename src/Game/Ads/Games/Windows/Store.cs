using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>The way to another game's page in the store.</summary>
static class Store
{
    /// <summary>The campaign of the lists that come with the game.</summary>
    public const string FixedCampaign = "VELDRA";

    /// <summary>Where this game has no page itself there is no store, and a notice says so.</summary>
    public static void Open(string package, string campaign)
    {
        string link = $"market://details?id={Uri.EscapeDataString(package)}"
            + $"&referrer=utm_source%3DSA%26utm_campaign%3D{Uri.EscapeDataString(campaign)}";
        if (World.Current.The<ServiceSettings>()["storePage"] != "") World.Current.Device.OpenLink(link);
        else StackManager.Instance.SpawnUIScreen("MadeUpGamePopup");
    }

    /// <summary>Asks the player before a game of the server's list is visited.</summary>
    public static void Ask(string GameId, string window = "RedirectHouseAdPopup")
    {
        if (UserProfile.Instance.CheckInternet()) StackManager.Instance.Open<RedirectToStorePopup>(window)!.GameId = GameId;
    }
}

/// <summary>Takes the place of the store's page of a game that doesn't exist.</summary>
public sealed class MadeUpGamePopup() : Notice("txtMadeUp", Moods.Ask, Themes.Blossom, Scenes.Workshop)
{
    protected override Action Cross => Close;
}
