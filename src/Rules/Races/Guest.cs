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
    readonly Allowance requests = new(RoomWire.RequestsASecond, 1);

    /// <summary>Who takes seat after seat only to leave it again ends a search of somebody else's each time.</summary>
    readonly Allowance seats = new(RoomWire.SeatsAMinute, 60);
    string? room;

    /// <summary>One call at a time, in the order of the line.</summary>
    /// <returns>False if the line is to be closed.</returns>
    public async Task<bool> Hear(string? text, double now)
    {
        if (!requests.Spend(now) || RoomWire.ReadRequest(text) is not { } request) return false;
        switch (request)
        {
            case Request.Leave:
                if (room != null) await house.Ask(room, request);
                room = null;
                return true;
            case var _ when room != null: return await house.Ask(room, request);
            case Request.Ping: await house.Send(new Notice.Pong(now)); return true;
            case Request.JoinLobby: await house.Send(new Notice.InLobby()); return true;
            case Request.JoinRandom or Request.Entry when seats.IsSpent(now): await house.Send(new Notice.Refused()); return true;
            case Request.JoinRandom(var lobby, var filter, var player):
                await Enter(await house.Take(Listing.Wanted(lobby, filter)!) is { } found ? new Request.Join(found, player) : null, now);
                return true;
            case Request.Entry entry: await Enter(entry, now); return true;
            default: return false;
        }
    }

    /// <summary>The line has ended.</summary>
    public Task Lost() => room == null ? Task.CompletedTask : house.Lose(room);

    async Task Enter(Request.Entry? entry, double now)
    {
        if (entry != null && await house.Ask(entry.Room, entry))
        {
            room = entry.Room;
            seats.Spend(now);
        }
        else await house.Send(new Notice.Refused());
    }

    /// <summary>So many in so many seconds, even all at once.</summary>
    sealed class Allowance(int count, double seconds)
    {
        double left = count, since;

        public bool IsSpent(double now)
        {
            left = Math.Min(left + Math.Max(0, now - since) * count / seconds, count);
            since = now;
            return left < 1;
        }

        /// <returns>False if none is left.</returns>
        public bool Spend(double now)
        {
            if (IsSpent(now)) return false;
            left--;
            return true;
        }
    }
}
