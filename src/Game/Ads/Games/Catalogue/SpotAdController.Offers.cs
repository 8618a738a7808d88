using System.Numerics;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>Where the games are offered: their pages in the store, and the band that stands in for a banner.</summary>
public sealed partial class SpotAdController
{
    const string StripName = "HouseAds_Levelcomplete";

    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;

    /// <summary>Opens the store's page of a game of the server's list; nothing for an id without a row.</summary>
    public void RedirectToStore(string GameId) => Visit(SpotAdDataList, GameId);

    /// <summary>The same for the built-in list.</summary>
    public void RedirectToStore_Offlie(string GameId) => Visit(SpotAdDataList_Local, GameId);

    void Visit(IEnumerable<SpotAdDetails> rows, string id)
    {
        if (id != "" && rows.FirstOrDefault(row => row.GameId == id) is { } game) Store.Open(game.PackageName, ReferalShuffix);
    }

    /// <summary>The band at a window's lower edge, made unless it is there. None while there is nothing to show.</summary>
    public SceneObject? SpawnLevelCompleteBannerAds(SceneObject parent)
    {
        if (IsSpotAdLandscapeIconAvailable && BannerType(Remote.spotad_housead_type_popup, parent.Name) != 0)
            return parent.Find(StripName) ?? Landscape(parent);
        return IsSpotAdAvailable ? parent.Find(StripName) ?? Band(parent, StripName, new LevelcompleteAds()) : null;
    }

    public void SpawnGameplayBannerAds(SceneObject parent)
    {
        if (IsSpotAdLandscapeIconAvailable && Remote.spotad_housead_type_gameplay != 0) Landscape(parent);
        else if (IsSpotAdAvailable) Band(parent, "HouseAds", new GamePlayAds());
    }

    static SceneObject Landscape(SceneObject parent) =>
        Band(parent, "HouseAdsLandscape", new SpotAdLandscapeIcon { Fixed = BannerRoom.Games });

    static SceneObject Band(SceneObject parent, string name, Control control)
    {
        var band = parent.Add(name, control).Object;
        band.Place = new(Vector2.Zero, Vector2.UnitX, new(.5f, 0), Vector2.Zero, new(0, control.Fixed));
        return band;
    }

    /// <summary>0 is the strip of icons. The setting is one digit, or names windows: "WinnerScreen_1,PausePopup_0;".</summary>
    public static int BannerType(string setting, string window)
    {
        if (setting.Split(';') is not [var first, _, ..]) return setting.Length == 1 ? setting.TryParseInt(0) : 0;
        string[] values =
        [
            .. first.Split(',').Select(item => item.Trim().Split('_', 2))
                .Where(item => item.Length == 2 && item[0].Trim().Equals(window.Trim(), StringComparison.OrdinalIgnoreCase))
                .Select(item => item[1]),
        ];
        return (values.Length == 0 ? first : values.LastOrDefault(value => value != "", "")).TryParseInt(0);
    }
}
