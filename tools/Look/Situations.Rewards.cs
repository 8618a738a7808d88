using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

/// <summary>How the windows are met in which one gets, buys and wears things.</summary>
static partial class Situations
{
    static readonly Dictionary<string, Action<HeadlessGame>> Rewards = new()
    {
        ["PowerShopPopup"] = game => InLevel(game, "PowerShopPopup"),
        ["CustomizeShopInGame"] = game => InLevel(game, "CustomizeShopInGame"),
        ["CustomizeShopInGame_Vemlor"] = game =>
        {
            InLevel(game, "CustomizeShopInGame_Vemlor");
            game.Pass(1);
            game.Press("CustomizeShopInGame_Vemlor/next");
        },
        ["CustomizeGameplay"] = game => InLevel(game, "CustomizeGameplay"),
        ["onboard1"] = game =>
        {
            InLevel(game, "onboard1");
            game.Pass(1);
            game.Press("onboard1/next");
        },
        ["GiftBarRewardPopup"] = game => OpenGift(game, 3.5),
        ["GiftBarRewardPopup-opening"] = game => OpenGift(game, 0),
        ["GiftBarRewardPopup-race"] = game =>
        {
            game.Do(() => UserProfile.Instance.gameMode = GameModes.MultiplayerMode);
            OpenGift(game, 3.5);
        },
        ["ChestBoxInfoPopup"] = game => ShowWay(game, .52f),
        ["ChestBoxInfoPopup-three"] = game =>
        {
            game.Do(() => RemoteConfig.Instance.remoteConfigData.abtest_levelcomplete_3_gift_on = 1);
            ShowWay(game, .7f);
        },
        ["ChestBoxInfoPopup-begun"] = game => ShowWay(game, .2f),
        ["ChestBoxInfoPopup-full"] = game => ShowWay(game, 1),
        ["DailyRewardPopup-turned"] = game => TurnCard(game),
        ["DailyRewardPopup-video"] = game =>
        {
            TurnCard(game);
            WatchVideo(game, "DailyRewardPopup/video");
        },
        ["AchievementScreen"] = game => ShowAwards(game),
        ["AchievementCollectVideo"] = game => TakeAward(game),
        ["AchievementCollectVideo-video"] = game =>
        {
            TakeAward(game);
            WatchVideo(game, "AchievementCollectVideo/video");
        },
        ["AchievementScreen-collected"] = game =>
        {
            TakeAward(game);
            game.Press("AchievementCollectVideo/ok");
            game.Pass(4);
        },
        ["CustomizeShopPopup"] = game => OpenLooks(game, 0),
        ["CustomizeShopPopup-themes"] = game => OpenLooks(game, 1),
        ["CustomizeShopPopup-faces"] = game => OpenLooks(game, 2),
        ["PurchaseSuccessfulPopup"] = game => ShowBought(game, LookKind.Shape, 4, message: 0),
        ["PurchaseSuccessfulPopup-theme"] = game => ShowBought(game, LookKind.Theme, 5, message: 1),
        ["PurchaseSuccessfulPopup-face"] = game => ShowBought(game, LookKind.Avatar, 11, message: 3),
        ["PurchaseSuccessfulPopup-video"] = game => ShowBought(game, LookKind.Shape, 2, message: -1),
        ["LifeRefillPopup"] = game =>
        {
            game.SpendHearts(5);
            game.Open<Window>("LifeRefillPopup");
        },
        ["LifeRefillPopup-some"] = game =>
        {
            game.SpendHearts(3);
            game.Open<Window>("LifeRefillPopup");
        },
        ["LifePanel"] = game =>
        {
            game.SpendHearts(2);
            game.Do(() => StackManager.Instance.UICanvas.Add("LifePanel").With(new LifePanel()).Put(SkiaSharp.SKRect.Create(290, 20, 240, 90)));
        },
        ["ThanksForLife"] = game => game.Open<ThanksForLife>("ThanksForLife").LifeRefillValue = 3,
    };

    /// <summary>The way to the next gift, for a player who has come so far.</summary>
    static void ShowWay(HeadlessGame game, float fill)
    {
        game.Do(() => GiftBarCalculator.Fill = fill);
        game.Open<Window>("ChestBoxInfoPopup");
    }

    static void OpenLooks(HeadlessGame game, int tab)
    {
        game.World.The<Preferences>().SetInt("LastOpenedCustomiseTab", tab);
        game.World.The<Preferences>().SetInt("themesSeen", 1);
        game.Do(() => UserProfile.Instance.UpdateTotalCoin(1190, CoinType.freeCoins, false));
        game.Open<Window>("CustomizeShopPopup");
    }

    static void ShowBought(HeadlessGame game, LookKind kind, int look, int message)
    {
        game.Do(() => UserProfile.Instance.Wear(kind, look));
        game.Open<PurchaseSuccessfulPopup>("PurchaseSuccessfulPopup").SetMsg(message);
    }

    static void TurnCard(HeadlessGame game)
    {
        game.Open<Window>("DailyRewardPopup");
        game.Pass(1);
        game.Press("DailyRewardPopup/card2");
        game.Pass(3);
    }

    /// <summary>Some awards have been earned, others wait or have begun.</summary>
    static void ShowAwards(HeadlessGame game)
    {
        game.Do(() =>
        {
            var keeper = UserDataManager.Instance;
            keeper.AchievementSaveInXml("1_2_0;2_1_0;3_1_0;8_1_0;10_3_1");
            int[] times = [27, 21, 12, 4, 3, 1, 7, 10, 1];
            foreach (var (award, count) in Enum.GetValues<Award>().Zip(times))
                for (int i = 0; i < count; i++) keeper.UpdateAchievementsProgress(award);
        });
        game.Pass(4);
        game.Open<Window>("AchievementScreen");
    }

    static void TakeAward(HeadlessGame game)
    {
        ShowAwards(game);
        game.Pass(1);
        game.Press("AchievementScreen/collect");
        game.Pass(3.5);
    }

    /// <summary>Watches a video to its end.</summary>
    static void WatchVideo(HeadlessGame game, string button)
    {
        game.Press(button);
        game.Pass(17);
        game.Press("SimulatedAd/take");
        game.Pass(4);
    }

    /// <summary>A window that one meets in a level.</summary>
    static void InLevel(HeadlessGame game, string window)
    {
        Play(game, GameModes.ClassicMode, 27);
        game.Open<Window>(window);
    }

    static void OpenGift(HeadlessGame game, double seconds)
    {
        game.Do(() => GiftBarCalculator.Fill = 1);
        game.Open<Window>("GiftBarRewardPopup");
        game.Pass(seconds);
    }
}
