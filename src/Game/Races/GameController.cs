using Windlings.Engine;

namespace Windlings.Game.Races;

/// <summary>What the two devices of a match tell each other. Without a room nothing is sent and nothing arrives.</summary>
public sealed class GameController : Singleton<GameController>
{
    /// <summary>This player's moves, each once. Nobody is there yet to receive them.</summary>
    public List<string> QVXInfoRPCManaged { get; } = [];

    public void SendQVXInfo(string move)
    {
        if (!QVXInfoRPCManaged.Contains(move)) QVXInfoRPCManaged.Add(move);
    }

    /// <summary>When the rival's clock began, in the server's time; 0 until that is known.</summary>
    public double PhotonTimeSpeedMode { get; set; }

    public void SendSpeedModeTimer(double serverTime) { }

    /// <param name="isWinner">1 won, -1 lost, 0 tied.</param>
    public void SendGameCompleteInfo(int isWinner) { }

    /// <summary>Plays the rival's moves that came before the board was ready.</summary>
    public void onQVXInfoManaged() { }
}
