using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Ads;
using Windlings.Game.Boards;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Looking;

/// <summary>Menus, and the windows between two levels.</summary>
static partial class Situations
{
    static readonly Dictionary<string, Action<HeadlessGame>> Menus = new()
    {
        ["LoadingScene"] = game =>
        {
            game.Do(() => Windling.Restart(game.World));
            game.Pass(.9);
            game.World.Time.Stopped = true;
        },
        ["MainMenu-later"] = game =>
        {
            game.World.The<Preferences>().SetInt("OnCustomizeHelpTip", 1);
            game.Do(() =>
            {
                UserProfile.Instance.LastUnlockLevel = 27;
                UserProfile.Instance.UpdateTotalCoin(1190, CoinType.freeCoins, false);
                GiftBarCalculator.Fill = .55f;
                UserDataManager.Instance.UpdateAchievementsProgress(Award.Levels, 1000);
                UserDataManager.Instance.UpdateAchievementsProgress(Award.ClassicLevels, 1000);
                StackManager.Instance.ChangeTo("MainMenu");
            });
            game.Pass(3);
        },
        ["MainMenu-looks"] = game =>
        {
            game.World.The<Preferences>().SetInt("OnCustomizeHelpTip", 1);
            game.Do(() =>
            {
                (UserProfile.Instance.playerThemeId, UserProfile.Instance.playerShapeId) = (2, 3);
                StackManager.Instance.ChangeTo("MainMenu");
            });
            game.Pass(3);
        },
        ["MainMenu-whole"] = game => game.Do(() =>
        {
            foreach (var door in (string[])["race", "signIn"]) MainMenu.Instance.Find(door)!.Visible = true;
            MainMenu.Instance.Rearrange();
        }),
        ["EpisodeScreen"] = game => Map(game, GameModes.ClassicMode, 27, skipped: 24),
        ["EpisodeScreen-first"] = game => Map(game, GameModes.ClassicMode, 1),
        ["EpisodeScreen-edge"] = game => Map(game, GameModes.TrapMode, 41),          // the first level of a sheet, beside its pod
        ["EpisodeScreen-burrs"] = game => Map(game, GameModes.EnemyMode, 15, skipped: 12),
        ["EpisodeScreen-frost"] = game => Map(game, GameModes.SlipperyMode, 22, skipped: 19),
        ["EpisodeScreen-traps"] = game => Map(game, GameModes.TrapMode, 18, skipped: 15),
        ["EpisodeScreen-expert"] = game => Map(game, GameModes.HardMode, 13, skipped: 10),
        ["EpisodeScreen-last"] = game => Map(game, GameModes.ClassicMode, 199, skipped: 196),
        ["SuccessFullySkipLevelPopup"] = game =>
        {
            Map(game, GameModes.ClassicMode, 27);
            game.Open<SuccessFullySkipLevelPopup>("SuccessFullySkipLevelPopup").Level = 27;
        },

        ["LevelCompletedPopup"] = game => Win(game, 27),
        ["LevelCompletedPopup-hard"] = game => Win(game, 80),
        ["LevelCompletedPopup-bonus"] = game => Win(game, 40, LevelType.Bonus),
        ["LevelCompletedPopup-bonus-empty"] = game =>
        {
            Play(game, GameModes.ClassicMode, 40, LevelType.Bonus);
            game.Do(() => Gameplay.Instance!.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.Timer));
            game.Pass(3);
        },
        ["LevelCompletedPopup-looks"] = game => Win(game, 27, theme: 4, shape: 6),
        ["LevelCompletedPopup-daily"] = game => Win(game, 3, mode: GameModes.DailyChallangeMode),
        ["LevelCompletedPopup-early"] = game =>
        {
            game.Do(() => RemoteConfig.Instance.remoteConfigData.GamePlay_GiftBar_StartLevel = 5);
            Win(game, 3);
        },
        ["LevelFailedPopupAB"] = game => Lose(game, GameModes.EnemyMode, 27, LevelFailedType.Enemy),
        ["LevelFailedPopupAB-trap"] = game => Lose(game, GameModes.TrapMode, 12, LevelFailedType.Trap, form: 2),
        ["LevelFailedPopupAB-time"] = game => Lose(game, GameModes.ClassicMode, 80, LevelFailedType.None, form: 2),

        ["GiftRescuePopup"] = game => Instead(game, "GiftRescuePopup", LevelStatus.Completed, LevelFailedType.None),
        ["GiftRescuePopup-offline"] = game =>
        {
            game.Online = false;
            Instead(game, "GiftRescuePopup", LevelStatus.Completed, LevelFailedType.None);
        },
        ["RescueTimePopupAB"] = game => Instead(game, "RescueTimePopupAB", LevelStatus.Failed, LevelFailedType.Timer),
        ["RescueTimePopupAB-burr"] = game => Instead(game, "RescueTimePopupAB", LevelStatus.Failed, LevelFailedType.Enemy),

        ["InfoPopup-burrs"] = game => game.Open<InfoPopup>("InfoPopup").SetPopupData(GameModes.EnemyMode),
        ["InfoPopup-frost"] = game => game.Open<InfoPopup>("InfoPopup").SetPopupData(GameModes.SlipperyMode),
        ["InfoPopup-traps"] = game => game.Open<InfoPopup>("InfoPopup").SetPopupData(GameModes.TrapMode),
        ["InfoPopup-race"] = game => game.Open<InfoPopup>("InfoPopup").SetPopupData(GameModes.MultiplayerMode),
        ["ModeLockedPopup-frost"] = game => game.Open<ModeLockedPopup>("ModeLockedPopup").setMsgForMode(GameModes.SlipperyMode),
        ["ModeLockedPopup-traps"] = game => game.Open<ModeLockedPopup>("ModeLockedPopup").setMsgForMode(GameModes.TrapMode),
        ["ModeLockedPopup-expert"] = game => game.Open<ModeLockedPopup>("ModeLockedPopup").setMsgForMode(GameModes.HardMode),
        ["ModeLockedPopup-race"] = game => game.Open<ModeLockedPopup>("ModeLockedPopup").setMsgForMode(GameModes.MultiplayerMode),

        ["WatchMoreVideosPopup-none"] = game => game.Open<WatchMoreVideosPopup>("WatchMoreVideosPopup").isVideoAvailable = false,
        ["ThanksForWatchingPopup"] = game =>
        {
            game.Do(() => UserProfile.Instance.UpdateTotalCoin(300, CoinType.freeCoins, false));
            var thanks = game.Open<ThanksForWatchingPopup>("ThanksForWatchingPopup");
            (thanks.coinValue, thanks.powerValue) = (300, 6);
        },
    };

    /// <summary>The map of a player who has come so far.</summary>
    static void Map(HeadlessGame game, GameModes mode, int level, int skipped = 0) => game.Do(() =>
    {
        var player = UserProfile.Instance;
        player.gameMode = mode;
        player.LastUnlockLevel = level;
        player.SetLastUnlockLevelBonus(level - 1);
        if (skipped > 0) Journey.Skipped(false).Add(skipped);
        StackManager.Instance.ChangeTo("EpisodeScreen");
    });

    /// <summary>The windling is home.</summary>
    static void Win(HeadlessGame game, int level,
        LevelType type = LevelType.Regular, GameModes mode = GameModes.ClassicMode, int theme = 0, int shape = 0)
    {
        game.Do(() => GiftBarCalculator.Fill = .5f);
        Play(game, mode, level, type, theme, shape);
        game.Do(() =>
        {
            var play = Gameplay.Instance!;
            foreach (var coin in play.Board.Floor.Children.Select(o => o.Get<Coin>()).OfType<Coin>().ToArray()) play.Bonus.CollectBonusCoin(coin);
            play.OnLevelStatusChange(LevelStatus.Completed, LevelFailedType.None);
        });
        game.Pass(3);
    }

    static void Lose(HeadlessGame game, GameModes mode, int level, LevelFailedType reason, int form = 1)
    {
        game.Do(() => RemoteConfig.Instance.remoteConfigData.LevelFailed_ABValue = form);
        Play(game, mode, level);
        game.Do(() => Gameplay.Instance!.OnLevelStatusChange(LevelStatus.Failed, reason));
    }

    /// <summary>Another window comes at the end of a level than usually does.</summary>
    static void Instead(HeadlessGame game, string window, LevelStatus status, LevelFailedType reason)
    {
        game.Do(() => GiftBarCalculator.Fill = .5f);
        Play(game, GameModes.ClassicMode, 27);
        game.Do(() => Gameplay.Instance!.OnLevelStatusChange(status, reason));
        game.Pass(3);
        game.Do(() =>
        {
            StackManager.Instance.CloseDownTo("Gameplay");
            StackManager.Instance.SpawnUIScreen(window);
        });
    }
}
