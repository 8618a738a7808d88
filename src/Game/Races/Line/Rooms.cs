using Windlings.Engine;
using Windlings.Rules.Races;

namespace Windlings.Game.Races;

public enum DisconnectCause
{
    /// <summary>This game has closed the connection and given up its seat.</summary>
    Closed,

    /// <summary>The connection broke or fell silent. The server keeps the seat for <see cref="Rooms.ReconnectAndRejoin"/>.</summary>
    Lost,
}

/// <summary>
/// The connection to the race server ("line"), open from the search to the end of the race. Its events go to
/// <see cref="NetworkManager"/> and the rival's calls to <see cref="GameController"/>, always in a later frame than what caused them.
/// </summary>
public sealed partial class Rooms : Singleton<Rooms>
{
    /// <summary>Seconds for which the line stays open in a minimised game.</summary>
    public const double KeepAliveInBackground = 60;

    // Seconds that a ping may go unanswered: on a new line, on one that tries to come back, and afterwards.
    const int PatienceAtFirst = 15, PatienceToRejoin = 4, Patience = (int)RoomWire.Silence + 1;

    ILine? line;
    Routine? beating, inBackground;
    double? pingedAt;
    double clockAhead, shortestTrip;

    /// <summary>The server has answered since this connection was opened.</summary>
    public bool IsConnectedAndReady { get; private set; }

    public bool IsConnecting => line != null && !IsConnectedAndReady;

    /// <summary>Seconds on the clock that both devices share. It is set by the time the line is ready.</summary>
    public double ServerTime => World.RealTime.Now + clockAhead;

    /// <summary>When the server was last heard, in milliseconds of this game's real time.</summary>
    public int LastAck { get; private set; }

    /// <summary>It has a seat, and the server has been heard lately.</summary>
    public bool IsSound => InRoom && unchecked((int)(long)(World.RealTime.Now * 1000) - LastAck) <= RoomWire.Silence * 1000;

    /// <summary>The name of this line.</summary>
    public string NickName { get; set; } = "";

    static NetworkManager Manager => NetworkManager.Instance;

    protected override void OnCreated() => World.Paused.Tell(this, away =>
    {
        inBackground?.Stop();
        if (away && (line != null || seat != null)) inBackground = Run(StayInBackground(), World.RealTime);
    });

    protected override void OnDestroyed() => HangUp();

    IEnumerator<Wait> StayInBackground()
    {
        yield return KeepAliveInBackground;
        Disconnect();
    }

    /// <summary>Opens the line, unless it is open. A seat that still waits from an earlier race is forgotten.</summary>
    public void Connect()
    {
        if (CanRejoin) LeaveRoom();
        if (line == null) Dial(PatienceAtFirst);
    }

    /// <summary>One try to get back to the seat; nothing while another is under way. A try that fails says nothing.</summary>
    public void ReconnectAndRejoin()
    {
        if (line != null || seat == null) return;
        Dial(PatienceToRejoin);
        Ask(new Request.Rejoin(seat.Room, seat.Secret));
    }

    /// <summary>Closes the line and gives up the seat, so that the rival need not wait for it.</summary>
    public void Disconnect()
    {
        if (line == null && seat == null) return;
        if (IsSound) GameController.Instance.Forfeit ??= (IsOwn: true, ServerTime);
        GiveUp();
        HandIn(() => Manager.OnDisconnected(DisconnectCause.Closed));
    }

    void Dial(int patience)
    {
        if (World.Get<IRoomsServer>() is not { } server)
        {
            HandIn(Manager.OnRefusedConnection);
            return;
        }
        ILine? opened = null;       // so that callbacks of an earlier connection are ignored
        line = opened = server.Open(
            heard: text => HandIn(() => { if (line == opened && RoomWire.ReadNotice(text) is { } notice) Hear(notice); }),
            ended: () => HandIn(() => { if (line == opened) OnBroken(); }));
        shortestTrip = double.PositiveInfinity;
        beating = Run(Beat(patience), World.RealTime);
    }

    /// <summary>
    /// Pings once a second. Silence is measured in turns of this loop, not in seconds: a game that froze for a while doesn't take the
    /// connection for dead.
    /// </summary>
    IEnumerator<Wait> Beat(int patience)
    {
        for (int unanswered = 0; unanswered < (IsConnectedAndReady ? Patience : patience);)
        {
            if (pingedAt == null)
            {
                pingedAt = World.RealTime.Now;
                line!.Send(RoomWire.Write(new Request.Ping()));
            }
            yield return 1;
            unanswered = pingedAt == null ? 0 : unanswered + 1;
        }
        OnBroken();
    }

    void OnPong(double time)
    {
        // The server's time is taken from the quickest answers, whose error is the smallest.
        double now = World.RealTime.Now, trip = now - (pingedAt ?? now);
        if (trip <= shortestTrip + .05) clockAhead = time + trip / 2 - now;
        (pingedAt, shortestTrip) = (null, Math.Min(trip, shortestTrip));
        if (IsConnectedAndReady) return;
        IsConnectedAndReady = true;
        if (seat == null) Manager.OnConnectedToMaster();
    }

    void OnBroken()
    {
        bool wasTry = CanRejoin, wasReady = IsConnectedAndReady;
        HangUp();
        if (wasTry) return;
        if (wasReady) Manager.OnDisconnected(DisconnectCause.Lost);
        else Manager.OnRefusedConnection();
    }

    void HangUp()
    {
        line?.Close();
        beating?.Stop();
        (line, pingedAt, asked, forfeited, IsConnectedAndReady, InRoom) = (null, null, null, null, false, false);
    }

    /// <summary>Sends as an errand, since a game that ends waits a moment for those.</summary>
    void Deliver(Request request)
    {
        var delivered = line!.Deliver(RoomWire.Write(request));
        Send(async cancel =>
        {
            await delivered.WaitAsync(cancel);
            return true;
        }, _ => { });
    }
}
