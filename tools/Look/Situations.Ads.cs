using Windlings.Game;
using Windlings.Game.Ads;
using Windlings.Game.Profile;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

/// <summary>Advertisements, with banners switched on.</summary>
static partial class Situations
{
    static readonly Group Ads = new(new()
    {
        ["SimulatedAd-seen"] = game =>
        {
            game.Do(() => AdsManager.Instance.Ask(AdPlacement.NotDefine));
            game.Pass(15);
        },
        ["SimulatedInterstitial"] = game => game.Do(() => AdsManager.Instance.ShowInterstitial()),
        ["MainMenu-banner"] = _ => { },
        ["EpisodeScreen-banner"] = game => Map(game, GameModes.ClassicMode, 27),
        ["Gameplay-banner"] = game => Play(game, GameModes.ClassicMode, 40, LevelType.Bonus),
        ["LevelCompletedPopup-banner"] = game => Like("LevelCompletedPopup", game),
        ["LevelCompletedPopup-games"] = game =>
        {
            game.HaveOtherGames();
            game.Do(() => AdsManager.Instance.Object.Get<BannerAds>()!.DestroyBanner());
            Like("LevelCompletedPopup", game);
        },
        ["LevelFailedPopupAB-banner"] = game => Like("LevelFailedPopupAB", game),
        ["RescueTimePopupAB-banner"] = game => Like("RescueTimePopupAB", game),
        ["CustomizeShopInGame-banner"] = game => Like("CustomizeShopInGame", game),
        ["onboard1-banner"] = game => Like("onboard1", game),
        ["GiftBarRewardPopup-banner"] = game => Like("GiftBarRewardPopup", game),
        ["OwnPuzzleCropPopup-banner"] = game => Like("OwnPuzzleCropPopup", game),
    }, name => new Outside().With(new AdSwitches(interstitial_ads_enable: name == "SimulatedInterstitial" ? 0 : 1)));

    static void Like(string name, HeadlessGame game) => GroupOf(name)!.Situations[name](game);
}
