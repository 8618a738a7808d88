using System.Text.Json.Serialization;

namespace Windlings.Rules.Races;

/// <summary>What one player of a race tells the other. There are these eight, each with one value.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "name")]
[JsonDerivedType(typeof(ChatMessage), nameof(ChatMessage))]
[JsonDerivedType(typeof(GetSpeedModeTimer), nameof(GetSpeedModeTimer))]
[JsonDerivedType(typeof(RematchMessage), nameof(RematchMessage))]
[JsonDerivedType(typeof(RematchStartMessage), nameof(RematchStartMessage))]
[JsonDerivedType(typeof(GroupInfo), nameof(GroupInfo))]
[JsonDerivedType(typeof(QVXInfo), nameof(QVXInfo))]
[JsonDerivedType(typeof(PauseGame), nameof(PauseGame))]
[JsonDerivedType(typeof(GameCompleteInfo), nameof(GameCompleteInfo))]
public abstract record RemoteCall
{
    /// <summary>The number of an emoji.</summary>
    public sealed record ChatMessage(string Value) : RemoteCall;

    /// <summary>The server's time at which the sender's clock began, or 0.</summary>
    public sealed record GetSpeedModeTimer(double Value) : RemoteCall;

    public sealed record RematchMessage(string Value) : RemoteCall;
    public sealed record RematchStartMessage(bool Value) : RemoteCall;
    public sealed record GroupInfo(string Value) : RemoteCall;

    /// <summary>A <see cref="Move"/>.</summary>
    public sealed record QVXInfo(string Value) : RemoteCall;

    public sealed record PauseGame(bool Value) : RemoteCall;

    /// <summary>1 won, -1 lost, 0 tied.</summary>
    public sealed record GameCompleteInfo(int Value) : RemoteCall;

    /// <summary>The room keeps it for a player who joins later or comes back.</summary>
    internal bool IsBuffered => this is not ChatMessage;

    internal bool IsSound => this switch
    {
        ChatMessage(var text) => RoomWire.Fits(text),
        RematchMessage(var text) => RoomWire.Fits(text),
        GroupInfo(var text) => RoomWire.Fits(text),
        QVXInfo(var text) => RoomWire.Fits(text),
        GetSpeedModeTimer(var time) => double.IsFinite(time),
        _ => true,
    };
}
