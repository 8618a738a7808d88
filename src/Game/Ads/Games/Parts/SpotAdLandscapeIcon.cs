using Windlings.Engine;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>One broad picture after the other of the games for everyone. The next run goes on where this one ends.</summary>
public sealed class SpotAdLandscapeIcon : GameBanner
{
    const string Next = "LandscapeHouseAdsDispalyNo";

    protected override void OnStarted()
    {
        int seconds = RemoteConfig.Instance.remoteConfigData.spotad_housead_landscapebanner_change_speed;
        Delay = .3f;
        ChangeBanner();
        Call(ChangeBanner, seconds, every: seconds);
    }

    void ChangeBanner()
    {
        var (games, preferences) = (SpotAdController.Instance, World.The<Preferences>());
        if (games.ParentGameList.Count == 0) return;
        int place = preferences.GetInt(Next);
        if (place < 0 || place >= games.ParentGameList.Count) preferences.SetInt(Next, place = 0);
        var game = games.ParentGameList[place];
        if (games.LoadSpotAdLandScapeIcon(game.IconName) is not { } picture) return;
        Show(game.GameName, picture);
        Tapped = () => Store.Ask(game.GameId);
        preferences.SetInt(Next, place + 1);
    }
}
