using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Challenges;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Play;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Game.Rewards;
using Windlings.Game.Services;
using Windlings.Game.Session;

namespace Windlings.Game;

/// <summary>What the game is made of, in the order in which it comes to life.</summary>
public static class Windling
{
    public static void Begin(World world) => world.Do(() =>
    {
        world.Offer<ICloudProfile>(new OfflineProfile());
        world.Offer<IVideos>(new SimulatedVideos());
        world.Offer<IReports>(new ReportsFile(world.The<DataFolder>()));
        world.Offer<IRemoteValues>(new RemoteValuesFile(world.The<DataFolder>()));
        world.Offer(new RemoteConfig());
        world.Offer(new UserProfile());
        world.Offer(new UserDataManager());
        world.Offer(new SessionManager());
        world.Offer(new Analytics());
        world.Offer(new AdsAttemptCounter());

        world.Offer(new LocaleManager());
        world.Offer(new OrientationDetector());
        world.Offer(new ScreenTest());
        world.Offer(new InputController());
        world.Offer(new StackManager());
        world.Offer(new Focus());
        world.Offer(new UIAudioController());
        world.Offer(new LifeController());
        world.Offer(new DailyRewardManager());
        world.Offer(new ThemeSamples());
#if DEBUG
        world.Offer(new AudioReplaceManager());
#endif
        Windows(StackManager.Instance);
        foreach (var kind in (PlayKind[])[new Race(), new DailyMaze(), new WeeklyMaze(), new PhotoMaze()]) PlayKinds.Instance.Know(kind);

        Restart(world);
    });

    /// <summary>From the first moment on, as after the editor.</summary>
    public static void Restart(World world) => world.Change(scene => scene.Add("LoadingScene").With(new LoadingScene(MainScene)));

    /// <summary>The scene with the menu and all other windows.</summary>
    public static void MainScene(SceneObject scene)
    {
        StackManager.Instance.PushScreen(StackManager.Instance.Prespawn("MainMenu"));
        StackManager.Instance.SpawnUIScreen("MainMenu");
    }

    static void Windows(StackManager stack)
    {
        stack.Know("MainMenu", () => new MainMenu());
        stack.Know("EpisodeScreen", () => new EpisodeScreen());
        stack.Know("Gameplay", () => new Gameplay());
        stack.Know("PausePopup", () => new PausePopup());
        stack.Know("IceStuckPopup", () => new IceStuckPopupScript());
        stack.Know("LevelCompletedPopup", () => new LevelCompletedPopup());
        stack.Know("LevelFailedPopupAB", () => new LevelFailedPopupAB());
        stack.Know("GiftRescuePopup", () => new GiftRescuePopup());
        stack.Know("RescueTimePopupAB", () => new RescueTimePopupAB());
        stack.Know("StuckOnLevelPopup", () => new StuckOnLevelPopup());
        stack.Know("morelevelscommingsoon", () => new MoreLevels());
        stack.Know("SuccessFullySkipLevelPopup", () => new SuccessFullySkipLevelPopup());
        stack.Know("InfoPopup", () => new InfoPopup());
        stack.Know("ModeSelection", () => new GameModeSelection());
        stack.Know("HelpTipsPopup", () => new HelpTipsPopup());
        stack.Know("ClassicModeHelpPopup", () => new ClassicModeHelpPopup());
        stack.Know("ExpertModeHelpPopup", () => new ExpertModeHelpPopup());
        stack.Know("ModeVideoHelpPopup", () => new ModeVideoHelpPopup());
        stack.Know("ModeLockedPopup", () => new ModeLockedPopup());
        stack.Know("ConnectionLostPopup", () => new ConnectionLostPopup());
        stack.Know("LevelDownloadingPopup", () => new LevelDownloadingPopup());
        stack.Know("BrightnessPopup", () => new BrightnessPopup());
        stack.Know("DateTimePopup", () => new DateTimePopup());
        stack.Know("CategoryPopup", () => new CategoryPopup());
        stack.Know("UpdateAvailablePopup", () => new UpdateAvailablePopup());
        stack.Know("WatchMoreVideosPopup", () => new WatchMoreVideosPopup());
        stack.Know("ThanksForWatchingPopup", () => new ThanksForWatchingPopup());
        stack.Know("SimulatedAd", () => new SimulatedAd());
        stack.Know("CoinShopPopup", () => new CoinShopPopup());
        stack.Know("PowerShopPopup", () => new PowerShopPopup());
        stack.Know("GiftBarRewardPopup", () => new GiftRewardPopup());
        stack.Know("ChestBoxInfoPopup", () => new ChestBoxInfo());
        stack.Know("DailyRewardPopup", () => new DailyRewardPopup());
        stack.Know("AchievementScreen", () => new AchievementScreen());
        stack.Know("AchievementCollectVideo", () => new AchievementCollectVideo());
        stack.Know("CustomizeShopPopup", () => new CustomizeShopPopup());
        stack.Know("CustomizeShopInGame", () => new CustomizeShopInGame(SeparateList: false));
        stack.Know("CustomizeShopInGame_Vemlor", () => new CustomizeShopInGame(SeparateList: true));
        stack.Know("CustomizeGameplay", () => new CustomizeGameplay());
        stack.Know("onboard1", () => new CustomizeOnBoard1());
        stack.Know("PurchaseSuccessfulPopup", () => new PurchaseSuccessfulPopup());
        stack.Know("GiftboxInfoPopup", () => new GiftboxInfoPopup());
        stack.Know("AlreadyClaimedRewardPopup", () => new AlreadyClaimedReward());
        stack.Know("EarnMoreCoins", () => new EarnMoreCoins());
        stack.Know("FreeRewards", () => new FreeRewards());
        stack.Know("LifeRefillPopup", () => new LifeRefillPopup());
        stack.Know("ThanksForLife", () => new ThanksForLife());
        stack.Know("QuitGamePopup", () => new QuitGamePopup());
        stack.Know("SelectLanguage", () => new SelectLanguage());
#if DEBUG
        stack.Know("TestButtons", () => new TestButtons());
        stack.Know("ReplaceSound", () => new ReplaceSounds());
#endif
    }
}
