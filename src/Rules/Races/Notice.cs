using System.Text.Json.Serialization;

namespace Windlings.Rules.Races;

/// <summary>What the server says to a game.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "is")]
[JsonDerivedType(typeof(Pong), nameof(Pong))]
[JsonDerivedType(typeof(InLobby), nameof(InLobby))]
[JsonDerivedType(typeof(Refused), nameof(Refused))]
[JsonDerivedType(typeof(Seated), nameof(Seated))]
[JsonDerivedType(typeof(Forfeited), nameof(Forfeited))]
[JsonDerivedType(typeof(RivalEntered), nameof(RivalEntered))]
[JsonDerivedType(typeof(RivalLeft), nameof(RivalLeft))]
[JsonDerivedType(typeof(Told), nameof(Told))]
[JsonDerivedType(typeof(PropertiesChanged), nameof(PropertiesChanged))]
public abstract record Notice
{
    /// <param name="Time">Unix time in seconds.</param>
    /// <param name="Done">The number of the last act that the room has of this player.</param>
    public sealed record Pong(double Time, int Done = 0) : Notice;

    public sealed record InLobby : Notice;

    /// <summary>There is no seat for whoever asked.</summary>
    public sealed record Refused : Notice;

    /// <summary>All that a player must know who has joined or come back.</summary>
    /// <param name="Secret">Opens the seat again after a lost line.</param>
    /// <param name="Calls">The rival's buffered calls, in the order in which they were made.</param>
    public sealed record Seated(
        string Room, int Seat, string Secret, int Done, RoomProperties Properties, RemoteCall[] Calls, RoomPlayer? Rival = null) : Notice;

    /// <summary>
    /// The race was lost by absence: one of the two had turned away, and then their line broke. It comes just before
    /// <see cref="Seated"/>, and by itself, since older games pass over a notice that they don't know.
    /// </summary>
    /// <param name="IsOwn">It was the player who hears this.</param>
    /// <param name="Time">When the other player was told of it, on the server's clock.</param>
    public sealed record Forfeited(bool IsOwn, double Time) : Notice;

    /// <summary>Somebody has joined or come back.</summary>
    public sealed record RivalEntered(RoomPlayer Rival) : Notice;

    /// <param name="ForGood">Their seat has ended; otherwise only their line is lost.</param>
    public sealed record RivalLeft(bool ForGood) : Notice;

    public sealed record Told(RemoteCall Call) : Notice;
    public sealed record PropertiesChanged(RoomProperties Change) : Notice;
}
