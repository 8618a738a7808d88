namespace Windlings.Game.Services;

/// <summary>Races tell of these moments, and none of them is reported at present.</summary>
public sealed partial class Analytics
{
    public void LogMultiplayerAIConnectEvent(string Mode) { }
    public void LogMultiplayerActualPlayerConnectEvent(string Mode) { }
    public void LogMultiplayerMatch_Rematch() { }
    public void LogMultiplayerMatchWin() { }
    public void LogMultiplayerMatchLoose() { }
    public void LogOrientationEvent(string orientation) { }
}
