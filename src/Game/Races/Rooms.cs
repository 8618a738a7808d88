using Windlings.Engine;

namespace Windlings.Game.Races;

/// <summary>Where two players of a match meet. The one whose device leads the room, or who plays the computer, begins at the first start.</summary>
public sealed class Rooms : Singleton<Rooms>
{
    public bool BeginsFirst { get; set; } = true;
}

/// <summary>Hears how a match ends on this device. There are none yet.</summary>
public sealed class GamePlayContoller : Singleton<GamePlayContoller>
{
    public void OnGameComplete(bool _isPlayerWon, bool matchTie) { }
}
