namespace Windlings.Game.Ads;

/// <summary>Who asks for a video. Results come back with it, and everybody acts on their own only.</summary>
public enum AdPlacement
{
    NotDefine, CustomiseShopPopup, CoinShopPopup, CongratulationsScreen, DailyRewardsPopup, EpisodeVideoReward, FreeExtraTimeGamePlay,
    LevelFailedPopup, LevelFailedRescue, BoostPopup, RescueAttempScreen, RescueTimePopup, WatchMoreVideosPopup, RescueSkipLevel,
    Achievement, LevelCompletedPopup, HintPower, GiftBarRewardPopup, GameplayFreeCoins, GiftRescuePopUp, WeeklyScreen,
    WeeklyLevelCompleteReward, Camera, Gallery, GameplayFreePower,
}
