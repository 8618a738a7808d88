using Windlings.Engine;

namespace Windlings.Game.Races;

/// <summary>The line to the rooms in which players meet. They can't be reached yet.</summary>
public sealed class NetworkManager : Singleton<NetworkManager>
{
    public void Connect() { }
    public void ClearRoomDataAndDisconnect() { }
}
