using Windlings.Engine;

namespace Windlings.Game.Races;

/// <summary>Hears how a match ends on this device. No window tells of it yet.</summary>
public sealed class GamePlayContoller : Singleton<GamePlayContoller>
{
    /// <summary>Rounds that each side has won.</summary>
    public int PlayerCount { get; set; }
    public int OtherPlayerCount { get; set; }

    public Signal<(bool Won, bool Tie)> Ended { get; } = new();

    public void OnGameComplete(bool _isPlayerWon, bool matchTie, float delay) => Call(() => Ended.Raise((_isPlayerWon, matchTie)), delay);
}
