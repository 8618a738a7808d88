using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Headless;
using Windlings.Rules;
using Windlings.Rules.Races;
using static Windlings.Game.Races.NetworkManager.PhotonResponses;

namespace Windlings.Tests.Game;

/// <summary>Listens to a game's line as the windows of a race do.</summary>
sealed class Ear : Behaviour
{
    public List<NetworkManager.PhotonResponses> Responses { get; } = [];
    public List<string> Words { get; } = [];
    public bool Refused { get; private set; }

    public static Ear On(TestGame game) => game.Ask(() => game.World.Offer(new Ear()));

    protected override void OnCreated()
    {
        UserProfile.Instance.gameMode = GameModes.MultiplayerMode;
        var match = GameController.Instance;
        NetworkManager.Instance.OnPhotonResponse.Tell(this, Responses.Add);
        NetworkManager.Instance.OnRefused.Tell(this, _ => Refused = true);
        match.OnChatMessageReceived.Tell(this, Words.Add);
        match.OnOtherPlayerCompletedPieceReceived.Tell(this, _ => Words.Add(match.TakeHeldMove()!));
    }
}

public sealed class LineTests : IDisposable
{
    readonly MemoryRooms rooms = new();
    readonly TestGame ann, bob;
    readonly Ear annHears, bobHears;

    public LineTests()
    {
        (ann, bob) = (new(outside: rooms.Outside), new(outside: rooms.Outside, seed: 2));
        (annHears, bobHears) = (Ear.On(ann), Ear.On(bob));
    }

    public void Dispose()
    {
        ann.Dispose();
        bob.Dispose();
    }

    static Rooms Line => Rooms.Instance;
    static GameController Match => GameController.Instance;

    void Pass(double seconds) => MemoryRooms.Pass(seconds, ann, bob);

    void Meet()
    {
        MemoryRooms.Seat(ann, bob);
        annHears.Responses.Clear();
        bobHears.Responses.Clear();
    }

    [Fact]
    public void The_fourth_failed_join_makes_a_room_in_which_the_next_player_finds_level_start_and_rival()
    {
        ann.Do(() => UserProfile.Instance._UserProfileData._UserNickName = "Ann\n" + new string('n', 80));
        bob.Pass(3.3);
        MemoryRooms.Seat(ann, bob);
        var failures = Enumerable.Repeat(OnJoinRoomFailed, 4);
        Assert.Equal([OnConnectedToMaster, .. failures, OnJoinedRoom, OnPhotonPlayerConnected], annHears.Responses);
        Assert.Equal([OnConnectedToMaster, OnJoinedRoom], bobHears.Responses);
        Assert.Matches(@"^Room_\d{5,6}$", bob.Ask(() => Line.RoomName));

        foreach (var game in new[] { ann, bob }) game.Do(() => NetworkManager.Instance.PublishStartTime());
        Pass(2);
        Assert.Equal(ann.Ask(() => Line.Properties), bob.Ask(() => Line.Properties));
        Assert.Equal(10, bob.Ask(() => NetworkManager.Instance.StartTime!.Value - Line.ServerTime), .1);
        Assert.Equal(bob.Ask(() => Line.Properties.curruntLevelNo), bob.Ask(() => NetworkManager.Instance.RoomLevel.Level));
        var rival = bob.Ask(() => PlayerCard.Read(Match.otherPlayer!.Properties));
        Assert.Equal(("Ann" + new string('n', 61), 128), (rival.nikName, rival.PlayerDP!.Photo!.Width));
    }

    [Fact]
    public void What_a_dead_line_has_swallowed_goes_out_again_after_the_rejoin_and_the_master_stays()
    {
        Meet();
        ann.Do(() => Match.SendChatMessage("1"));
        rooms.Stall(ann);
        ann.Do(() => Match.SendChatMessage("2"));
        Pass(10);
        Assert.Equal([OnDisconnectedFromPhoton], annHears.Responses);
        Assert.Equal((true, false), bob.Ask(() => (Line.IsRivalAway, Line.IsMasterClient)));
        rooms.Cut(ann);
        ann.Do(() => Line.ReconnectAndRejoin());
        Pass(1);

        rooms.Mend(ann);
        ann.Do(() => Line.ReconnectAndRejoin());
        Pass(1);
        Assert.Equal([OnDisconnectedFromPhoton, OnJoinedRoom], annHears.Responses);
        Assert.Equal([OnPhotonPlayerConnected], bobHears.Responses);
        Assert.Equal(["1", "2"], bobHears.Words);
    }

    [Theory]
    [InlineData("cut", 60)]
    [InlineData("paused and cut", 0)]
    [InlineData("minimised", 60)]
    [InlineData("closed", 0)]
    public void A_rival_counts_as_gone(string how, int after)
    {
        Meet();
        if (how == "paused and cut") ann.Do(() => Match.SendGamePauseStatus(true));
        if (how == "minimised") ann.Do(() => ann.World.Paused.Raise(true));
        else if (how == "closed") ann.Do(() => Line.Disconnect());
        else rooms.Cut(ann);
        Pass(after - 1);
        Assert.Empty(bobHears.Responses);
        Pass(2.5);
        Assert.Equal([OnPhotonPlayerDisconnected], bobHears.Responses);
        Assert.Equal(1, rooms.OpenLines);
    }

    [Fact]
    public void Who_comes_back_to_a_room_that_the_rival_has_left_has_their_last_move_and_hears_that_they_are_gone()
    {
        Meet();
        rooms.Cut(ann);
        bob.Do(() => Match.SendQVXInfo("3-4@1"));
        bob.Do(() => Line.LeaveRoom());
        rooms.Mend(ann);
        Pass(1);
        ann.Do(() => Line.ReconnectAndRejoin());
        Pass(1);
        Assert.Equal([OnDisconnectedFromPhoton, OnJoinedRoom, OnPhotonPlayerDisconnected], annHears.Responses);
        Assert.Equal("3-4@1", ann.Ask(() => Match.HeldMove));
        Assert.Equal([OnRoomLeft], bobHears.Responses);
    }

    [Fact]
    public void Only_the_newest_move_waits_for_the_board_and_none_is_lost_while_it_is_played()
    {
        var play = ann.Play(1, mode: GameModes.MultiplayerMode, seconds: 0);
        Meet();
        ann.Do(() => Match.SendQVXInfo("2-2@1"));
        bob.Do(() => Array.ForEach(["1-1@1", "2-2@1"], Match.SendQVXInfo));
        Pass(.1);
        ann.Do(() => Match.onQVXInfoManaged());
        Pass(1.5);
        bob.Do(() => Match.SendQVXInfo("3-3@1"));
        Pass(.2);
        Assert.Equal(("2-2@1", false), (Assert.Single(annHears.Words), play.MultiplayerGameRedy));
        Pass(.5);
        Assert.Equal(["2-2@1", "3-3@1"], annHears.Words);
        Assert.True(play.MultiplayerGameRedy);
    }

    [Fact]
    public void Without_a_server_or_with_one_that_refuses_no_line_is_lost()
    {
        using var alone = new TestGame();
        var aloneHears = Ear.On(alone);
        rooms.Cut(ann);
        foreach (var (game, hears) in new[] { (alone, aloneHears), (ann, annHears) })
        {
            game.Do(() => NetworkManager.Instance.Connect());
            game.Pass(.1);
            Assert.Equal((true, 0, false), (hears.Refused, hears.Responses.Count, game.Ask(() => NetworkManager.Instance.isConnecting)));
        }
    }

    [Theory]
    [InlineData(105, "MultiplayerMode2", 30, GameModes.MultiplayerMode2, 105, true)]
    [InlineData(106, "MultiplayerMode2", 31, GameModes.MultiplayerMode, 1, false)]
    [InlineData(7, "ClassicMode", 5, GameModes.MultiplayerMode, 1, true)]
    public void A_room_is_believed_only_where_it_makes_sense(int number, string name, int ahead, GameModes mode, int level, bool starts)
    {
        Meet();
        ann.Do(() => Line.SetProperties(new(number, name, Line.ServerTime + ahead)));
        Pass(.5);
        Assert.Equal((mode, level), bob.Ask(() => NetworkManager.Instance.RoomLevel));
        Assert.Equal(starts, bob.Ask(() => NetworkManager.Instance.StartTime != null));
    }

    [Fact]
    public void A_rivals_standing_is_clamped_and_a_picture_that_is_too_large_or_broken_is_left_out()
    {
        using var large = new SKBitmap(257, 10);
        byte[] png = large.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        foreach (byte[] picture in new[] { png, png[..12] })
        {
            var rival = PlayerCard.Read(new(UserRank: -5, UserLeauge: 99, UserName: "Bob", UserNickName: "NA", PlayerDP: picture));
            Assert.Equal(("Bob", 0, 10), (rival.nikName, rival.UserRank, rival.UserLeauge));
            Assert.Equal(UserProfile.OtherPlayerDefaultImage, rival.PlayerDP);
        }
    }
}
