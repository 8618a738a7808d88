// Stand-ins for services that are being built elsewhere: whoever lands the real one deletes its line here.
using Windlings.Engine;
namespace Windlings.Game.Races
{
    /// <summary>Where two players of a match meet. The one whose device leads the room, or who plays the computer, begins at the first start.</summary>
    public sealed class Rooms : Singleton<Rooms> { public bool BeginsFirst { get; set; } = true; }
    public sealed class GamePlayContoller : Singleton<GamePlayContoller> { public void OnGameComplete(bool _isPlayerWon, bool matchTie) { } }
}
namespace Windlings.Game.Cloud
{
    public sealed class LevelDownloadHandler : Singleton<LevelDownloadHandler>
    {
        public void CheckForRuntimeLevels(Rules.GameModes modeToCheck) { }
        public void DownloadBunchOfThisLevel(int levelNo, Rules.GameModes modeToCheck, bool showDownloadPopup)
        {
            if (showDownloadPopup) Frame.StackManager.Instance.SpawnUIScreen("LevelDownloadingPopup");
        }
    }
}
namespace Windlings.Game.Services
{
    public sealed class NativeReview_Manager : Singleton<NativeReview_Manager>
    {
        public bool IsReviewRewardPopupAvailable(int level) => false;
        public bool IsFirstReviewAvailable(int level) => false;
        public bool IsSecondRateUsFlow(int level) => false;
        public void LaunchReviewFlow() { }
    }
    public sealed class NativeShareController : Singleton<NativeShareController> { public bool CanShare => false; public void ShareWithImage(string message) { } }
    public sealed class FacebookManager : Singleton<FacebookManager> { public bool IsUserLoggedIn() => false; public void Login() { } }
    public sealed class GDPRController : Singleton<GDPRController> { public bool IsDeleteRequestInProcess() => false; }
}
namespace Windlings.Game.Ads
{
    public enum Ads_Location { ClassicLevelComplete }
    public sealed class InterstitialAdsManager : Singleton<InterstitialAdsManager> { public void ShowAd(Ads_Location Adlocation, int LevelNo, Rules.GameModes mode) { } }
}
