namespace Windlings.Game.Ads;

/// <summary>Which windows may have a banner: all that aren't named here.</summary>
static class BannerScreens
{
    /// <summary>While no banner is loaded, our other games take its place on these.</summary>
    public static readonly HashSet<string> screensForHouseAd =
        ["LevelCompletedPopup", "LevelFailedPopup", "RescueTimePopup", "RescueTimePopupAB", "LevelFailedPopupAB"];

    static readonly HashSet<string> screensForHideAd =
    [
        "PowerPurchasePopup", "GDPRPopup", "CoinShopPopup", "SpeedTimerRoundPopup", "SettingsPopup", "EditProfilePopup",
        "LevelCompleteFunMode_RobotMode", "CustomizationHelp", "FunModeHelp", "HelpMultiplayer", "HelpPopup", "HelpTapToSelect", "HintHelp",
        "customizeHelp", "NightModeHelp", "WinnerScreen", "opponentFindScreen", "MoreGames", "LevelCompletedPopup_RobotMode",
        "AchievementScreen", "StuckOnLevelPopup", "ClassicInfoPopup", "IntermediateInfoPopup", "ExpertInfoPopup", "CustomizeShopPopup",
        "RateUsPopup", "LikeTheGame", "RateUsStarPopup", "LoveOurGame", "PowerShopPopup", "SupportPopup", "SelectLanguage",
        "LeaderBoard_Highest", "LeaderBoard", "LeaderBoard_WellDone", "MoreGamesMainMenu", "MoreGamesOfflineFinal",
        "PersonalizeDataDeleteRequest", "PersonalizeOfferOn", "PersonalizeOfferOff", "PersonalizeDataDeleteInfo", "PersonalizeOfferAccept",

        // They are advertisements themselves.
        "SimulatedAd", "SimulatedInterstitial",

        // The makers' tools fill the window to its edges.
        "GameEditor", "PictureTool",
    ];

    static readonly HashSet<string> ScreensForHideInLandscapeOnly =
    [
        "DailyRewardPopup", "AchievementCollectVideo", "ChestBoxInfoPopup", "LeagueInfoPopup", "LifeRefillPopup", "ThanksForLife",
        "RoundScreenPopup", "levelUpScreen",
    ];

    public static bool Allows(string screen, bool lying) =>
        !screensForHideAd.Contains(screen) && !(lying && ScreensForHideInLandscapeOnly.Contains(screen));
}
