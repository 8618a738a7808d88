using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Races;

/// <summary>A maze by its chapter. Races name theirs by mode and number instead.</summary>
public sealed record SendMultiplayerLevelData(string CategoryName = "", int LevelNo = 1, string LevelType = "");

/// <summary>From the search to the play screen: which maze the race is flown in, and the change behind the cover.</summary>
static class LoadMultiplayerGameplay
{
    static UserProfile Player => UserProfile.Instance;

    public static void Begin()
    {
        SetLevel();
        (Player.gameMode, Player.gameType) = (GameModes.MultiplayerMode, GameType.NormalMode);
        Player.BehindLoadingScreen(() => StackManager.Instance.ChangeTo("Gameplay"));
    }

    static void SetLevel()
    {
        var (mode, level) = Constants.Instance.isAIPlayer ? ComputersLevel() : NetworkManager.Instance.RoomLevel;
        Player.curruntMultiplayerMode = mode;
        Player.SetCurrentLevel(level, LevelType.Regular);
        if (Constants.Instance.isAIPlayer) GameController.Instance.meWordCompleteTime.AddRange(new int[Math.Max(0, Player.currentRoundNo)]);
    }

    /// <summary>A player's first races are the computer's own easy mazes, in their order.</summary>
    static (GameModes, int) ComputersLevel() =>
        Constants.Instance.isCreator ? (GameModes.MultiplayerMode, Player.CurrentLevel)
        : Race.IsBeginner ? (GameModes.MultiplayerModeAI, Race.Begun + 1)
        : NetworkManager.Instance.DrawLevel();
}
