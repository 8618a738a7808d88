using Windlings.Engine;

namespace Windlings.Game.Races;

/// <summary>Where two players of a match meet. There is no server yet, so nobody is ever in a room.</summary>
public sealed class Rooms : Singleton<Rooms>
{
    /// <summary>This device leads the room.</summary>
    public bool IsMasterClient { get; set; } = true;

    /// <summary>The rival has lost the connection, and may come back.</summary>
    public bool IsRivalAway { get; set; }

    /// <summary>Seconds on the clock that both devices share.</summary>
    public double ServerTime => World.RealTime.Now;

    /// <summary>For good: what was sent and hasn't arrived yet is taken back.</summary>
    public void LeaveRoom() { }
}
