namespace Windlings.Rules.Races;

/// <summary>What a room says about its race. As a change, it names only what is to be new.</summary>
/// <param name="currentMode">The name of the mode from whose levels the number was drawn.</param>
/// <param name="StartTime">When the race begins, on the server's clock.</param>
public sealed record RoomProperties(int? curruntLevelNo = null, string? currentMode = null, double? StartTime = null)
{
    public RoomProperties With(RoomProperties change) =>
        new(change.curruntLevelNo ?? curruntLevelNo, change.currentMode ?? currentMode, change.StartTime ?? StartTime);

    internal bool IsSound => RoomWire.Fits(currentMode) && double.IsFinite(StartTime ?? 0);
}

/// <summary>What a player says about themselves. Nothing proves it.</summary>
/// <param name="NickName">The name of their line; the one to show is <paramref name="UserNickName"/>.</param>
/// <param name="PlayerDP">Their picture, as PNG.</param>
public sealed record PlayerProperties(
    string NickName = "", int UserRank = 1, int UserLeauge = 1, string UserName = "", string UserNickName = "", byte[]? PlayerDP = null)
{
    internal bool IsSound =>
        RoomWire.Fits(NickName) && RoomWire.Fits(UserName) && RoomWire.Fits(UserNickName)
        && PlayerDP is not { Length: > RoomWire.LargestPicture };
}

/// <summary>Somebody who holds a seat, as the other player sees them.</summary>
/// <param name="Seat">Counts up in the order of joining. The lowest in a room is its master.</param>
/// <param name="IsInactive">Their line is lost, and the seat waits for them.</param>
public sealed record RoomPlayer(int Seat, PlayerProperties Properties, bool IsInactive = false);
