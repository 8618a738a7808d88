namespace Windlings.Rules.Races;

/// <summary>The lobby and the rooms as one line reaches them, wherever they run.</summary>
public interface IHouse
{
    /// <summary>Answers this line.</summary>
    Task Send(Notice notice);

    /// <inheritdoc cref="Lobby.Take"/>
    Task<string?> Take(Listing wanted);

    /// <inheritdoc cref="RaceRoom.Hear"/>
    Task<bool> Ask(string room, Request request);

    /// <summary>Tells a room that this line is lost.</summary>
    Task Lose(string room);
}

/// <summary>One line at the server: checks what comes over it, finds it a room, and passes on to that room and no other.</summary>
public sealed class Guest(IHouse house)
{
    string? room;
    double allowance = RoomWire.RequestsASecond, heard;

    /// <summary>One call at a time, in the order of the line.</summary>
    /// <returns>False if the line is to be closed.</returns>
    public async Task<bool> Hear(string? text, double now)
    {
        allowance = Math.Min(allowance + Math.Max(0, now - heard) * RoomWire.RequestsASecond, RoomWire.RequestsASecond) - 1;
        heard = now;
        if (allowance < 0 || RoomWire.ReadRequest(text) is not { } request) return false;
        switch (request)
        {
            case Request.Leave:
                if (room != null) await house.Ask(room, request);
                room = null;
                return true;
            case var _ when room != null: return await house.Ask(room, request);
            case Request.Ping: await house.Send(new Notice.Pong(now)); return true;
            case Request.JoinLobby: await house.Send(new Notice.InLobby()); return true;
            case Request.JoinRandom(var lobby, var filter, var player):
                await Enter(await house.Take(Listing.Wanted(lobby, filter)!) is { } found ? new Request.Join(found, player) : null);
                return true;
            case Request.Entry entry: await Enter(entry); return true;
            default: return false;
        }
    }

    /// <summary>The line has ended.</summary>
    public Task Lost() => room == null ? Task.CompletedTask : house.Lose(room);

    async Task Enter(Request.Entry? entry)
    {
        if (entry != null && await house.Ask(entry.Room, entry)) room = entry.Room;
        else await house.Send(new Notice.Refused());
    }
}
