using System.Text.Json;
using Windlings.Rules.Races;
using static Windlings.Rules.Races.RemoteCall;

namespace Windlings.Rules.Tests;

public class RoomTests
{
    static readonly Listing Listed = new("UserGameMode", 0, 2);
    static readonly PlayerProperties Anyone = new();

    readonly List<(string Line, Notice Notice)> sent = [];
    readonly RaceRoom room;
    int secrets;

    /// <summary>Ann has made the room and Bob has joined it, at second 0.</summary>
    public RoomTests()
    {
        room = new("R", () => $"secret {++secrets}", (line, notice) => sent.Add((line, notice)));
        room.Hear("ann", new Request.Create("R", Anyone, Listed), 0);
        room.Hear("bob", new Request.Join("R", Anyone), 0);
        sent.Clear();
    }

    Notice[] Heard(string line) => [.. sent.Where(each => each.Line == line && each.Notice is not Notice.Pong).Select(each => each.Notice)];
    bool Tell(string line, int number, RemoteCall call) => room.Hear(line, new Request.Tell(call) { Number = number }, 0);

    /// <summary>Time passes while only Bob's line is heard.</summary>
    void BobWaits(int from, int to)
    {
        for (int second = from; second <= to; second++) room.Hear("bob", new Request.Ping(), second);
    }

    [Fact]
    public void A_silent_line_is_lost_after_seven_seconds_and_its_seat_ends_a_minute_later()
    {
        BobWaits(1, 7);
        Assert.Empty(Heard("bob"));
        BobWaits(8, 66);
        Assert.Equal([new Notice.RivalLeft(ForGood: false)], Heard("bob"));
        BobWaits(67, 67);
        Assert.Equal(new Notice.RivalLeft(ForGood: true), Heard("bob")[^1]);
        Assert.False(room.Hear("ann 2", new Request.Rejoin("R", "secret 1"), 67));
        room.Hear("bob", new Request.Leave(), 67);
        Assert.True(room.IsEmpty);
    }

    [Fact]
    public void A_seat_opens_only_with_its_secret_and_then_brings_all_but_the_chat()
    {
        room.Lose("ann", 0);
        RemoteCall[] calls = [new QVXInfo("1-1@1"), new ChatMessage("3"), new PauseGame(true), new QVXInfo("4-1@2")];
        for (int i = 0; i < calls.Length; i++) Tell("bob", i + 1, calls[i]);
        Assert.False(room.Hear("eve", new Request.Join("R", Anyone), 1));
        Assert.False(room.Hear("eve", new Request.Create("R", Anyone), 1));
        Assert.False(room.Hear("eve", new Request.Rejoin("R", "secret 3"), 1));
        Assert.False(Tell("eve", 1, new PauseGame(true)));

        Assert.True(room.Hear("ann 2", new Request.Rejoin("R", "secret 1"), 1));
        var seated = Assert.IsType<Notice.Seated>(Assert.Single(Heard("ann 2")));
        Assert.Equal([calls[0], calls[2], calls[3]], seated.Calls);
        Assert.Equal((1, 2), (seated.Seat, seated.Rival!.Seat));
    }

    [Fact]
    public void A_call_that_comes_again_on_a_new_line_counts_once_and_the_old_line_counts_no_more()
    {
        Tell("ann", 1, new QVXInfo("a"));
        room.Hear("ann 2", new Request.Rejoin("R", "secret 1"), 0);
        room.Lose("ann", 0);
        Assert.False(Tell("ann", 2, new QVXInfo("late")));
        Assert.True(Tell("ann 2", 1, new QVXInfo("a")) && Tell("ann 2", 2, new QVXInfo("b")));
        Assert.Equal([new QVXInfo("a"), new QVXInfo("b")], Heard("bob").OfType<Notice.Told>().Select(told => told.Call));
        Assert.Empty(Heard("bob").OfType<Notice.RivalLeft>());
    }

    [Fact]
    public void A_seat_buffers_a_thousand_calls_until_they_are_removed()
    {
        for (int number = 1; number <= 1000; number++) Assert.True(Tell("ann", number, new PauseGame(true)));
        Assert.False(Tell("ann", 1001, new PauseGame(true)));
        room.Hear("ann", new Request.RemoveCalls { Number = 1001 }, 0);
        Assert.True(Tell("ann", 1002, new PauseGame(true)));
    }

    [Fact]
    public void The_lobby_shows_a_room_only_while_it_is_open_names_its_level_and_somebody_is_there_alone()
    {
        room.Hear("bob", new Request.Leave(), 0);
        Assert.Null(room.Listing);
        room.Hear("ann", new Request.SetProperties(new(curruntLevelNo: 7)) { Number = 1 }, 0);
        Assert.Equal(Listed, room.Listing);
        Assert.Equal([true, false, true, false], ((int[])[0, 4, 5, 6]).Select(second => room.MustList(second, out _)));
        room.Hear("bob", new Request.Join("R", Anyone), 0);
        Assert.Null(room.Listing);
        room.Hear("bob", new Request.Leave(), 0);
        room.Lose("ann", 0);
        Assert.Null(room.Listing);
        room.Hear("ann", new Request.Rejoin("R", "secret 1"), 0);
        room.Hear("ann", new Request.Close { Number = 2 }, 0);
        Assert.Null(room.Listing);
        Assert.False(room.Hear("eve", new Request.Join("R", Anyone), 0));
    }

    /// <summary>They read no notice that has a value which they don't know, and would wait for their seat in vain.</summary>
    [Fact]
    public void Who_has_lost_by_absence_is_told_so_in_a_way_that_leaves_older_games_their_seat()
    {
        Tell("ann", 1, new PauseGame(true));
        room.Lose("ann", 5);
        room.Hear("ann 2", new Request.Rejoin("R", "secret 1"), 6);
        Assert.Equal(new Notice.Forfeited(IsOwn: true, 5), Heard("ann 2")[0]);
        using var seated = JsonDocument.Parse(RoomWire.Write(Heard("ann 2")[1]));
        Assert.Equal(["is", "Room", "Seat", "Secret", "Done", "Properties", "Calls", "Rival"],
            seated.RootElement.EnumerateObject().Select(value => value.Name));
    }

    [Fact]
    public void The_lobby_hands_out_each_fitting_room_once_and_the_oldest_first()
    {
        var lobby = new Lobby();
        lobby.List("other", Listed with { C0 = 1 });
        lobby.List("old", Listed);
        lobby.List("new", Listed);
        var wanted = Listing.Wanted("UserGameMode", "C0=0 AND C1=2")!;
        Assert.Equal(("old", "new", null), (lobby.Take(wanted), lobby.Take(wanted), lobby.Take(wanted)));
    }

    [Fact]
    public void One_who_begins_to_search_waits_for_each_who_is_about_to_open_a_room()
    {
        var lobby = new Lobby();
        Assert.Equal([false, true, false], [Waits(0), Waits(1), Waits(1)]);
        lobby.List("R", Listed);
        Assert.Equal([false, false, true], [Waits(1), Waits(4), Waits(5)]);

        bool Waits(double now) => lobby.MustWait(Listed, now);
    }

    [Fact]
    public async Task A_line_may_ask_twenty_times_a_second()
    {
        var guest = new Guest(new OpenHouse());
        string ping = RoomWire.Write(new Request.Ping());
        for (int i = 0; i < 40; i++) Assert.True(await guest.Hear(ping, 100 + i / 20));
        Assert.False(await guest.Hear(ping, 101));
    }

    [Fact]
    public async Task A_line_may_take_three_seats_a_minute()
    {
        var house = new OpenHouse();
        var guest = new Guest(house);
        foreach (int second in (int[])[100, 101, 102, 103, 119, 120, 121])
        {
            Assert.True(await guest.Hear(RoomWire.Write(new Request.JoinRandom("L", "C0=0 AND C1=2", Anyone)), second));
            Assert.True(await guest.Hear(RoomWire.Write(new Request.Leave()), second));
        }
        Assert.Equal((4, 3), (house.Taken, house.Refused));
    }

    /// <summary>There is always somebody who waits for a rival.</summary>
    sealed class OpenHouse : IHouse
    {
        public int Taken { get; private set; }
        public int Refused { get; private set; }

        public Task Send(Notice notice)
        {
            if (notice is Notice.Refused) Refused++;
            return Task.CompletedTask;
        }

        public Task<string?> Take(Listing wanted)
        {
            Taken++;
            return Task.FromResult<string?>("R");
        }

        public Task<bool> Ask(string room, Request request) => Task.FromResult(true);
        public Task Lose(string room) => throw new NotSupportedException();
    }

    [Theory]
    [InlineData(true, "{'is':'Tell','Call':{'name':'QVXInfo','Value':'TEXT'},'Number':1}")]
    [InlineData(false, "{'is':'Tell','Call':{'name':'QVXInfo','Value':'TEXTx'},'Number':1}")]
    [InlineData(false, "{'is':'Tell','Call':{'name':'QVXInfo','Value':null},'Number':1}")]
    [InlineData(false, "{'is':'Tell','Call':{'name':'PauseGame','Value':'yes'},'Number':1}")]
    [InlineData(false, "{'is':'Tell','Call':{'name':'GetSpeedModeTimer','Value':1e999},'Number':1}")]
    [InlineData(false, "{'is':'Tell','Call':{'name':'GiveCoins','Value':5},'Number':1}")]
    [InlineData(false, "{'is':'Tell','Call':{'name':'PauseGame','Value':true},'Sender':2}")]
    [InlineData(false, "{'is':'SetProperties','Change':{'C0':1},'Number':1}")]
    [InlineData(true, "{'is':'JoinRandom','Lobby':'L','Filter':'C0=0 AND C1=2','Player':{}}")]
    [InlineData(false, "{'is':'JoinRandom','Lobby':'L','Filter':'C0=0 OR C1=2','Player':{}}")]
    [InlineData(true, "{'is':'Join','Room':'R','Player':{'PlayerDP':'PICTURE'}}")]
    [InlineData(false, "{'is':'Join','Room':'R','Player':{'PlayerDP':'AAAAPICTURE'}}")]
    [InlineData(false, "{'is':'Join','Room':'R','Player':{'UserName':'TEXTx'}}")]
    [InlineData(false, "{'is':'Join','Room':' ','Player':{}}")]
    [InlineData(false, "{'is':'Join','Room':'R'}")]
    [InlineData(false, "{}")]
    [InlineData(false, "[")]
    public void The_server_takes_only_what_it_knows_within_its_limits(bool taken, string text)
    {
        text = text.Replace('\'', '"').Replace("TEXT", new('x', 64)).Replace("PICTURE", Convert.ToBase64String(new byte[70 * 1024]));
        Assert.Equal(taken, RoomWire.ReadRequest(text) != null);
    }
}
