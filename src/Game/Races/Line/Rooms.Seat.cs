using Windlings.Engine;
using Windlings.Rules.Races;

namespace Windlings.Game.Races;

/// <summary>The seat in a room, and what is known of that room. Both outlast a lost line.</summary>
public sealed partial class Rooms
{
    /// <summary>Acts that the server hasn't confirmed. They go out again after a rejoin.</summary>
    readonly Queue<Request.Act> unconfirmed = [];
    Notice.Seated? seat;
    RoomProperties confirmed = new();
    Request? asked;

    /// <summary>It counts once the seat is there, and with it the calls that were missed.</summary>
    Notice.Forfeited? forfeited;
    int lastNumber;

    /// <summary>It has a seat and is connected.</summary>
    public bool InRoom { get; private set; }

    /// <summary>The connection is lost, but the server may still keep the seat.</summary>
    public bool CanRejoin => seat != null && !InRoom;

    public string? RoomName => seat?.Room;

    /// <summary>This device's own changes count at once, also while the line is lost.</summary>
    public RoomProperties Properties =>
        unconfirmed.OfType<Request.SetProperties>().Aggregate(confirmed, (all, own) => all.With(own.Change));

    /// <summary>The other player, for as long as they hold their seat.</summary>
    public RoomPlayer? Rival { get; private set; }

    /// <summary>The rival has lost the connection, and may come back.</summary>
    public bool IsRivalAway => Rival is { IsInactive: true };

    /// <summary>Seats that are held, also by those who are away.</summary>
    public int PlayerCount => (seat == null ? 0 : 1) + (Rival == null ? 0 : 1);

    /// <summary>This device leads: it has been in the room longest, or is alone.</summary>
    public bool IsMasterClient => Rival == null || seat!.Seat < Rival.Seat;

    /// <summary>Asks for a lobby or a seat. Without a connection, or while an answer is awaited, nothing happens.</summary>
    internal void Ask(Request request)
    {
        if (line == null || InRoom || asked != null) return;
        asked = request;
        line.Send(RoomWire.Write(request));
    }

    public void SetProperties(RoomProperties change) => Do(new Request.SetProperties(change));

    /// <summary>Nobody new may join from now on.</summary>
    public void CloseRoom() => Do(new Request.Close());

    /// <summary>The room forgets this player's calls, so that no rejoin brings them into the next race.</summary>
    public void RemoveBufferedCalls() => Do(new Request.RemoveCalls());

    /// <param name="atOnce">The game may be about to end.</param>
    internal void Tell(RemoteCall call, bool atOnce) => Do(new Request.Tell(call), atOnce);

    /// <summary>Gives up the seat and closes the connection. Listeners hear only that the room was left.</summary>
    public void LeaveRoom()
    {
        if (seat == null) return;
        GiveUp();
        HandIn(Manager.OnLeftRoom);
    }

    void Do(Request.Act act, bool atOnce = false)
    {
        if (seat == null) return;
        unconfirmed.Enqueue(act = act with { Number = ++lastNumber });
        if (!InRoom) return;
        if (atOnce) Deliver(act);
        else line!.Send(RoomWire.Write(act));
    }

    void GiveUp()
    {
        if (InRoom) Deliver(new Request.Leave());
        else if (seat != null) Run(SayLastWords(seat, [.. unconfirmed, new Request.Leave()]), World.RealTime);
        else if (asked != null) line!.Send(RoomWire.Write(new Request.Leave()));        // a seat may be on its way
        HangUp();
        unconfirmed.Clear();
        (seat, Rival, confirmed, lastNumber) = (null, null, new(), 0);
        GameController.Instance.isOtherPlayerConnected = false;
    }

    /// <summary>
    /// What the rival hasn't heard of a player who gives up the seat without a line, above all the move that has won the race. It has a line
    /// of its own, since another race may begin meanwhile.
    /// </summary>
    IEnumerator<Wait> SayLastWords(Notice.Seated seat, Request[] words)
    {
        var server = World.The<IRoomsServer>();
        bool isHeard = false;
        for (double end = World.RealTime.Now + RaceRoom.PlayerTtl; !isHeard && World.RealTime.Now < end;)
        {
            bool isOver = false;
            ILine line = null!;
            line = server.Open(heard: text => HandIn(() => Hear(RoomWire.ReadNotice(text))), ended: () => HandIn(() => isOver = true));
            line.Send(RoomWire.Write(new Request.Rejoin(seat.Room, seat.Secret)));
            for (int seconds = 0; seconds < PatienceToRejoin && !isHeard && !isOver; seconds++) yield return 1;
            line.Close();

            void Hear(Notice? answer)
            {
                if (answer is Notice.Seated) Array.ForEach(words, word => line.Send(RoomWire.Write(word)));
                isHeard |= answer is Notice.Seated or Notice.Refused;
            }
        }
    }

    void Hear(Notice notice)
    {
        LastAck = (int)(long)(World.RealTime.Now * 1000);
        switch (notice)
        {
            case Notice.Pong(var time, var done):
                Confirm(done);
                OnPong(time);
                break;
            case Notice.InLobby or Notice.Refused or Notice.Seated when asked is { } question:
                asked = null;
                OnAnswer(question, notice);
                break;
            case Notice.Forfeited judged: forfeited = judged; break;
            case Notice.RivalEntered(var rival) when InRoom: Manager.OnPlayerEnteredRoom(Rival = rival); break;
            case Notice.RivalLeft(var forGood) when Rival != null:
                Rival = forGood ? null : Rival with { IsInactive = true };
                Manager.OnPlayerLeftRoom();
                break;
            case Notice.Told(var call): GameController.Instance.Hear(call); break;
            case Notice.PropertiesChanged(var change):
                confirmed = confirmed.With(change);
                Manager.OnRoomPropertiesUpdate(change);
                break;
        }
    }

    void OnAnswer(Request question, Notice answer)
    {
        if (answer is Notice.Seated seated) OnSeated(seated, created: question is Request.Create);
        else if (answer is Notice.InLobby) Manager.OnJoinedLobby();
        else if (question is Request.JoinRandom) Manager.OnJoinRandomFailed();
        else if (question is Request.Rejoin)
        {
            seat = null;
            GiveUp();
        }
    }

    /// <summary>After a lost line, all that was missed is told now: first the rival's calls, then their coming or going.</summary>
    void OnSeated(Notice.Seated seated, bool created)
    {
        var (isBack, before) = (seat != null, Rival);
        (seat, Rival, confirmed, InRoom) = (seated, seated.Rival, seated.Properties, true);
        Confirm(seated.Done);
        foreach (var act in unconfirmed) line!.Send(RoomWire.Write(act));

        foreach (var call in seated.Calls) GameController.Instance.Hear(call);
        if (forfeited is (var isOwn, var time)) GameController.Instance.Forfeit ??= (isOwn, time);
        forfeited = null;
        if (created) Manager.OnCreatedRoom();
        Manager.OnJoinedRoom();
        if (!isBack || !InRoom) return;
        if (Rival is { IsInactive: false } && before is not { IsInactive: false }) Manager.OnPlayerEnteredRoom(Rival);
        else if (Rival is not { IsInactive: false } && before != null) Manager.OnPlayerLeftRoom();
    }

    void Confirm(int done)
    {
        while (unconfirmed.TryPeek(out var act) && act.Number <= done) unconfirmed.Dequeue();
    }
}
