using System.Globalization;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;
using static Windlings.Trial.Facts;

namespace Windlings.Trial;

/// <summary>
/// Two real games side by side meet on a real server. One flies home, they chat, and in their rematch the winner quits. Their twins
/// race on rooms in memory, and are told the maze that the real ones have drawn.
/// </summary>
sealed class RaceTrial(RealGame ann, RealGame bob, Wiretap toAnn, Wiretap toBob)
{
    public static void Run(string program, Screen screen)
    {
        using var server = new RaceServer();
        server.WarmUp();
        using Wiretap toAnn = new(new(server.Address)), toBob = new(new(server.Address));
        var rooms = new MemoryRooms();
        using RealGame ann = Player("Ann", toAnn, left: 0), bob = Player("Bob", toBob, left: 640);
        new RaceTrial(ann, bob, toAnn, toBob).Play();
        Expect(server.End() is var names && names.Contains("Ann") && names.Contains("Bob"), "The server doesn't have both profiles.");

        RealGame Player(string name, Wiretap tap, int left) =>
            new(program, screen, ["--server", tap.Address], rooms.Outside, SKRectI.Create(left, 0, 640, 800), game =>
            {
                game.World.The<DataFolder>().Write("RemoteValues.json", RaceServer.Values);
                game.MayRace(begun: 3);
                game.Do(() => UserProfile.Instance._UserProfileData.setUserNickName(name));     // which saves the record
            });
    }

    void Play()
    {
        foreach (var tap in new[] { toAnn, toBob }) Await(() => tap.HasSaid("RematchTimeIsUp_Time"), "No remote values are asked for.");
        Wait(1);
        foreach (var game in new[] { ann, bob }) game.Click("race");
        ann.Click("play");
        Await(() => toAnn.Values("curruntLevelNo").Length > 0, "The first game makes no room.");
        Twins(() => Rooms.Instance.InRoom);
        bob.Click("play");
        Start(race: 1);
        FlyHome();

        Twins(() => StackManager.Instance.IsOpen("WinnerScreen") && InputController.Instance.canInput);
        ExpectSame();       // one has won, on both screens
        Wait(7);
        bob.Click("chat");
        bob.Click("5");
        Await(() => toAnn.Values("ChatMessage") is ["5"], "The emoji doesn't arrive.");
        foreach (var game in new[] { ann, bob }) game.Click("again");
        Start(race: 2);

        ann.End();
        Await(() => toBob.HasSaid("ForGood"), "The rival doesn't hear that the other has quit.");
        RealGame.Live(3, bob);
        bob.Quit();
        Expect(Record(ann) == (1, 0) && Record(bob) == (1, 1), "The saved games don't have a win for each, and the one loss.");
    }

    /// <summary>Until the count is over, in both windows.</summary>
    void Start(int race)
    {
        Await(() => Starts(toAnn).Length == race && Starts(toBob).Length == race, "The games don't meet.");
        Expect(Starts(toAnn)[^1] == Starts(toBob)[^1], "The games have two starts.");
        Twins(() => Rooms.Instance.Properties.StartTime > Rooms.Instance.ServerTime);
        int level = int.Parse(toBob.Values("curruntLevelNo")[^1], CultureInfo.InvariantCulture);
        ann.Twin.Do(() => Rooms.Instance.SetProperties(new(level, toBob.Values("currentMode")[^1])));
        Twins(Racing.IsOff);

        double off = double.Parse(Starts(toAnn)[^1], CultureInfo.InvariantCulture) + 2;
        Await(() => DateTime.UtcNow > DateTime.UnixEpoch.AddSeconds(off), "The start is too far ahead.");
        Wait(.5);
        ExpectSame();
    }

    /// <summary>A new maze comes with a 0, as its start isn't known yet.</summary>
    static string[] Starts(Wiretap tap) => [.. tap.Values("StartTime").Where(time => time != "0")];

    /// <summary>The twin makes a move only when the real rival has heard of it, so a swipe that came too early is made again.</summary>
    void FlyHome()
    {
        var play = ann.Twin.Ask(() => Gameplay.Instance!);
        for (int heard = 0, tries = 0; play.IsPlaying; tries++)
        {
            Expect(tries < 200, "The moves don't reach the rival.");

            var next = Solver.Search(play.Board.Board, play.Player.Token.Cell)[0];
            if (toBob.Values("QVXInfo").Length == heard) ann.SwipeAlone(ann.Twin.WayTowards(next.Steps[0].Side));
            for (int i = 0; i < 20 && toBob.Values("QVXInfo").Length == heard; i++) RealGame.Live(.1, ann, bob);
            if (toBob.Values("QVXInfo").Length == heard) continue;

            Expect(Move.TryParse(toBob.Values("QVXInfo")[heard++], play.Board.Board, out var move), "A move makes no sense.");
            ann.Twin.Swipe(move.Side);
            while (play.Player.Token.IsMoving) Wait(.1);
            if (heard == 2) bob.ExpectSame();
        }
    }

    void Wait(double seconds)
    {
        RealGame.Live(seconds, ann, bob);
        MemoryRooms.Pass(seconds, ann.Twin, bob.Twin);
    }

    void Twins(Func<bool> what) => MemoryRooms.Await(what, ann.Twin, bob.Twin);

    void ExpectSame()
    {
        ann.ExpectSame();
        bob.ExpectSame();
    }

    static (int Won, int Lost) Record(RealGame ended)
    {
        using var game = new HeadlessGame(folder: ended.Folder);
        var record = game.Ask(() => UserProfile.Instance._UserProfileData);
        return (record._TotalMultiplayerWon, record._TotalMultiplayerLost);
    }
}
