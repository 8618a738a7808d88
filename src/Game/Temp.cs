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
namespace Windlings.Game.Services { public sealed class NativeReview_Manager : Singleton<NativeReview_Manager> { public bool IsReviewRewardPopupAvailable(int level) => false; } }
namespace Windlings.Game.Services
{
    public sealed class NativeShareController : Singleton<NativeShareController> { public bool CanShare => false; public void ShareWithImage(string message) { } }
}
namespace Windlings.Game.Menus { public abstract class LevelCompletedPopup : Frame.Window { public abstract void OnClearBarFillValue(); public abstract void OnNextLevelButtonPressed(); } }
