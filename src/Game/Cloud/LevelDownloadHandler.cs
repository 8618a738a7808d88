using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Rules;

namespace Windlings.Game.Cloud;

/// <summary>Fetches packs of further levels. Nobody offers any yet, so the packaged levels are all there are.</summary>
public sealed class LevelDownloadHandler : Singleton<LevelDownloadHandler>
{
    /// <summary>The player comes near the last level of a mode.</summary>
    public void CheckForRuntimeLevels(GameModes modeToCheck) { }

    public void DownloadBunchOfThisLevel(int levelNo, GameModes modeToCheck, bool showDownloadPopup)
    {
        if (showDownloadPopup) StackManager.Instance.SpawnUIScreen("LevelDownloadingPopup");
    }
}
