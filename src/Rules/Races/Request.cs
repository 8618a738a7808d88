using System.Text.Json.Serialization;

namespace Windlings.Rules.Races;

/// <summary>What a game says to the server.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "is")]
[JsonDerivedType(typeof(Ping), nameof(Ping))]
[JsonDerivedType(typeof(JoinLobby), nameof(JoinLobby))]
[JsonDerivedType(typeof(JoinRandom), nameof(JoinRandom))]
[JsonDerivedType(typeof(Create), nameof(Create))]
[JsonDerivedType(typeof(Join), nameof(Join))]
[JsonDerivedType(typeof(Rejoin), nameof(Rejoin))]
[JsonDerivedType(typeof(Leave), nameof(Leave))]
[JsonDerivedType(typeof(Tell), nameof(Tell))]
[JsonDerivedType(typeof(SetProperties), nameof(SetProperties))]
[JsonDerivedType(typeof(Close), nameof(Close))]
[JsonDerivedType(typeof(RemoveCalls), nameof(RemoveCalls))]
public abstract record Request
{
    /// <summary>Once a second: shows that the line lives, and asks for the time.</summary>
    public sealed record Ping : Request;

    public sealed record JoinLobby(string Lobby) : Request;
    public sealed record JoinRandom(string Lobby, string Filter, PlayerProperties Player) : Request;

    /// <summary>Asks for a seat in a room of this name.</summary>
    public abstract record Entry(string Room) : Request;

    /// <param name="Listing">Without one the room is found by its name alone.</param>
    public sealed record Create(string Room, PlayerProperties Player, Listing? Listing = null) : Entry(Room);
    public sealed record Join(string Room, PlayerProperties Player) : Entry(Room);
    public sealed record Rejoin(string Room, string Secret) : Entry(Room);

    public sealed record Leave : Request;

    /// <summary>What a seated player does. After a lost line it may come twice, and counts once.</summary>
    public abstract record Act : Request
    {
        /// <summary>Runs from 1 for each seat.</summary>
        public int Number { get; init; }
    }

    public sealed record Tell(RemoteCall Call) : Act;
    public sealed record SetProperties(RoomProperties Change) : Act;

    /// <summary>Nobody new may join the room from now on.</summary>
    public sealed record Close : Act;

    /// <summary>Takes the sender's own calls out of the room's buffer.</summary>
    public sealed record RemoveCalls : Act;

    internal bool IsSound => this switch
    {
        JoinLobby(var lobby) => RoomWire.Fits(lobby),
        JoinRandom(var lobby, var filter, var player) => Listing.Wanted(lobby, filter) is { IsSound: true } && player.IsSound,
        Entry { Room: var room } when string.IsNullOrWhiteSpace(room) || !RoomWire.Fits(room) => false,
        Create(_, var player, var listing) => player.IsSound && listing is not { IsSound: false },
        Join(_, var player) => player.IsSound,
        Rejoin(_, var secret) => RoomWire.Fits(secret),
        Tell(var call) => call.IsSound,
        SetProperties(var change) => change.IsSound,
        _ => true,
    };
}
