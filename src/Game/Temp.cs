// Stand-ins for services that are being built elsewhere: whoever lands the real one deletes its line here.
using Windlings.Engine;
using Windlings.Rules;
namespace Windlings.Game.Services { public sealed class CrashReports : Singleton<CrashReports> { public void SetKey(string k, string v) { } } }
namespace Windlings.Game.Frame
{
    public sealed class UIAudioController : Singleton<UIAudioController> { public void OnButtonTap(SceneObject b) { } public void PlayButtonCloseSound(SceneObject b) { } public void OnPlayAudioOneShot(string clip) { } }
    public static class Constants { public const float MethodInvokeDelay = .2f; }
}
namespace Windlings.Game.Profile
{
    public sealed class UserProfile : Singleton<UserProfile>
    {
        public int CurrentLevel { get; private set; } = 1;
        public LevelType CurrentLevelType { get; private set; }
        public GameModes gameMode { get; set; }
        public int playerShapeId { get; set; }
        public int playerThemeId { get; set; }
        public int LastUnlockLevel { get; set; } = 1;
        public void SetCurrentLevel(int levelNo, LevelType leveltype) => (CurrentLevel, CurrentLevelType) = (levelNo, leveltype);
        public LevelChoice LevelFiles => new(Package.Has, World.The<DataFolder>().Has) { Mode = gameMode };
        public void HideCommonLoadingScreen() { }
    }
    public sealed class RemoteConfigData
    {
        public int abtest_ingame_theme_view { get; set; } = 3;
        public List<int> abtest_ingame_theme_display_levelno_list => [16];
    }
    public sealed class RemoteConfig : Singleton<RemoteConfig> { public RemoteConfigData remoteConfigData { get; } = new(); }
}
namespace Windlings.Game.Races
{
    /// <summary>Where two players of a match meet. The one whose device leads the room, or who plays the computer, begins at the first start.</summary>
    public sealed class Room : Singleton<Room> { public bool BeginsFirst { get; set; } = true; }
}
namespace Windlings.Game.Session { public sealed class GamePlayUI : Singleton<GamePlayUI> { public bool ResetWatchVideoPowers() => false; } }
namespace Windlings.Game.Services { public sealed class NativeReview_Manager : Singleton<NativeReview_Manager> { public bool IsReviewRewardPopupAvailable(int level) => false; } }
namespace Windlings.Game.Menus { public abstract class InfoPopup : Frame.Window { public abstract void SetPopupData(int page); } }
