using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Windlings.Rules.Races;

/// <summary>
/// A room for two: its seats, its properties and the calls that it keeps. Players are known by their lines, never by what
/// they say. It is there as long as a seat is held.
/// </summary>
/// <param name="secrets">Makes a text that nobody can guess.</param>
/// <param name="send">Takes a notice for a line. Those for one line must arrive in this order.</param>
public sealed class RaceRoom(string name, Func<string> secrets, Action<string, Notice> send)
{
    public const int Size = 2, BufferedCallsASeat = 1000;

    /// <summary>Seconds for which a seat waits for a player whose line is lost.</summary>
    public const double PlayerTtl = 60;

    /// <summary>Seconds after which a room that waits is listed once more.</summary>
    public const double ListingTtl = 5;

    sealed class Seat(int number, string secret, PlayerProperties player)
    {
        public int Number => number;
        public string Secret => secret;
        public RoomPlayer Player => new(number, player, IsInactive: Line == null);
        public List<RemoteCall> Calls { get; } = [];
        public bool HasTurnedAway => Calls.FindLast(call => call is RemoteCall.PauseGame) is RemoteCall.PauseGame(true);
        public string? Line { get; set; }

        /// <summary>When its line was last heard; without a line, when that was lost.</summary>
        public double Since { get; set; }
        public int Done { get; set; }
    }

    readonly List<Seat> seats = [];
    RoomProperties properties = new();
    Listing? listing, listed;
    double listedAt;
    bool isOpen;
    int lastSeat;

    /// <summary>The calls of a player who has gone. The other may be away, and must still learn who was home first.</summary>
    List<RemoteCall> leftBehind = [];

    /// <summary>How the race has ended, if it did so by absence. Each player who comes back is told, so that only one has won.</summary>
    (int Seat, double Time)? forfeit;

    public bool IsEmpty => seats.Count == 0;

    /// <summary>
    /// How the lobby is to show it now: only while somebody is really there and waits, and not before the room names its level. Whoever
    /// joined earlier and lost the line at once would fly in another maze.
    /// </summary>
    public Listing? Listing => isOpen && properties.curruntLevelNo != null && seats is [{ Line: not null }] ? listing : null;

    /// <summary>
    /// Whether the lobby is to be told of this room now: when its listing has changed, and again and again while it waits. The lobby hands
    /// it out only once, perhaps to somebody whose line breaks on the way here.
    /// </summary>
    public bool MustList(double now, out Listing? listing)
    {
        listing = Listing;
        if (listing == listed && (listing == null || now - listedAt < ListingTtl)) return false;
        (listed, listedAt) = (listing, now);
        return true;
    }

    /// <returns>False if it refuses: there is no seat for this line, or it asks too much.</returns>
    public bool Hear(string line, Request request, double now)
    {
        Pass(now);
        if (SeatOf(line) is not { } seat) return request is Request.Entry entry && Admit(line, entry, now);
        seat.Since = now;
        switch (request)
        {
            case Request.Ping: send(line, new Notice.Pong(now, seat.Done)); return true;
            case Request.Leave: End(seat); return true;
            case Request.Act act: return act.Number <= seat.Done || act.Number == seat.Done + 1 && Do(seat, act);
            default: return false;
        }
    }

    public void Lose(string line, double now)
    {
        if (SeatOf(line) is not { } seat) return;
        (seat.Line, seat.Since) = (null, now);
        Judge(now);
        Send(Other(seat), new Notice.RivalLeft(ForGood: false));
    }

    /// <summary>Gives up lines that are silent, and seats that have waited long enough.</summary>
    public void Pass(double now)
    {
        foreach (var seat in seats.ToArray())
        {
            if (seat.Line != null && now - seat.Since > RoomWire.Silence) Lose(seat.Line, seat.Since + RoomWire.Silence);
            if (seat.Line == null && now - seat.Since >= PlayerTtl) End(seat);
        }
    }

    bool Admit(string line, Request.Entry entry, double now)
    {
        var seat = entry switch
        {
            Request.Create create when IsEmpty => Open(create),
            Request.Join join when isOpen && seats.Count is > 0 and < Size => Add(join.Player),
            Request.Rejoin rejoin => seats.Find(held => Same(held.Secret, rejoin.Secret)),     // its old line may not be missed yet
            _ => null,
        };
        if (seat == null) return false;
        (seat.Line, seat.Since) = (line, now);
        Judge(now);
        var rival = Other(seat);
        RemoteCall[] missed = [.. rival?.Calls ?? leftBehind];
        if (forfeit is var (loser, time)) send(line, new Notice.Forfeited(IsOwn: loser == seat.Number, time));
        send(line, new Notice.Seated(name, seat.Number, seat.Secret, seat.Done, properties, missed, rival?.Player));
        Send(rival, new Notice.RivalEntered(seat.Player));
        return true;
    }

    Seat Open(Request.Create create)
    {
        (isOpen, listing, properties) = (true, create.Listing, new());
        return Add(create.Player);
    }

    Seat Add(PlayerProperties player)
    {
        leftBehind = [];
        seats.Add(new(++lastSeat, secrets(), player));
        return seats[^1];
    }

    bool Do(Seat seat, Request.Act act)
    {
        switch (act)
        {
            case Request.Tell(var call):
                if (call.IsBuffered && seat.Calls.Count == BufferedCallsASeat) return false;
                if (call.IsBuffered) seat.Calls.Add(call);
                Send(Other(seat), new Notice.Told(call));
                break;
            case Request.SetProperties(var change):
                properties = properties.With(change);
                foreach (var each in seats) Send(each, new Notice.PropertiesChanged(change));
                break;
            case Request.Close: isOpen = false; break;
            case Request.RemoveCalls:
                seat.Calls.Clear();
                forfeit = null;
                break;
        }
        seat.Done = act.Number;
        return true;
    }

    /// <summary>A player who has turned away and has no line has lost as soon as the other one is there to hear of it.</summary>
    void Judge(double now)
    {
        if (seats.Find(seat => seat is { Line: null, HasTurnedAway: true }) is { } gone && Other(gone)?.Line != null)
            forfeit ??= (gone.Number, now);
    }

    void End(Seat seat)
    {
        Send(Other(seat), new Notice.RivalLeft(ForGood: true));
        seats.Remove(seat);
        leftBehind = seat.Calls;
    }

    Seat? SeatOf(string line) => seats.Find(seat => seat.Line == line);
    Seat? Other(Seat seat) => seats.Find(other => other != seat);

    void Send(Seat? to, Notice notice)
    {
        if (to?.Line is { } line) send(line, notice);
    }

    static bool Same(string secret, string guess) =>
        CryptographicOperations.FixedTimeEquals(MemoryMarshal.AsBytes(secret.AsSpan()), MemoryMarshal.AsBytes(guess.AsSpan()));
}
