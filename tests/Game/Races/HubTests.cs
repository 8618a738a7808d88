using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;
using Windlings.Game;
using Windlings.Game.Races;
using Windlings.Hosting;
using Windlings.Rules.Races;
using static Windlings.Game.Races.NetworkManager.PhotonResponses;

namespace Windlings.Tests.Game;

/// <summary>The real client against the real hub and grains. All clocks stand still, so no line falls silent on a slow machine.</summary>
public class HubTests
{
    static Rooms Line => Rooms.Instance;

    [Fact]
    public async Task Two_games_meet_and_lose_nothing_in_a_break_and_a_stranger_who_talks_nonsense_is_thrown_out()
    {
        using var server = new TestServer(options => options with { Time = new Standstill() });
        ConcurrentQueue<HttpContext> sockets = [];
        server.Intercept = http =>
        {
            if (http.Request.Path == RoomWire.Path) sockets.Enqueue(http);
            return Task.FromResult(false);
        };
        var outside = new Outside().Setting("server", server.Address);
        using TestGame ann = new(outside: outside), bob = new(outside: outside, seed: 2);
        ann.WaitsForErrands = bob.WaitsForErrands = false;
        var (annHears, bobHears) = (Ear.On(ann), Ear.On(bob));

        foreach (var game in new[] { ann, bob })
        {
            game.Do(() => NetworkManager.Instance.Connect());
            game.Do(() => NetworkManager.Instance.StartMatchMaking());
            Await(game, () => Line.Properties.curruntLevelNo != null);
        }
        Assert.Equal((2, false, true), bob.Ask(() => (Line.PlayerCount, Line.IsMasterClient, Line.Rival!.Properties.PlayerDP != null)));

        ann.Do(() => GameController.Instance.SendChatMessage("1"));
        Await(bob, () => bobHears.Words.Count == 1);
        sockets.First().Abort();
        ann.Do(() => GameController.Instance.SendChatMessage("2"));
        Await(ann, () => Line.CanRejoin);
        Await(bob, () => Line.IsRivalAway);
        bob.Do(() => GameController.Instance.SendQVXInfo("3-4@1"));
        ann.Do(() => Line.ReconnectAndRejoin());
        Await(ann, () => GameController.Instance.HeldMove == "3-4@1");
        ann.Do(() => GameController.Instance.SendChatMessage("3"));
        ann.Do(() => Line.LeaveRoom());
        Await(bob, () => bobHears.Responses.Contains(OnPhotonPlayerDisconnected));
        Assert.Equal(["1", "2", "3"], bobHears.Words);
        Assert.Single(annHears.Responses, OnDisconnectedFromPhoton);

        var thrownOut = new TaskCompletionSource();
        new HubServer(server.Address, Assert.Fail).Open(_ => { }, thrownOut.SetResult).Send(RoomWire.Write(new Request.Close()));
        await thrownOut.Task.WaitAsync(TimeSpan.FromMinutes(2), TestContext.Current.CancellationToken);

        server.Stop();
        Await(bob, () => Line.CanRejoin);
        Assert.Empty(server.Faults);

        void Await(TestGame game, Func<bool> what) => game.AwaitPeer(what, ann, bob);
    }

    sealed class Standstill : TimeProvider
    {
        readonly DateTimeOffset moment = DateTimeOffset.UtcNow;

        public override DateTimeOffset GetUtcNow() => moment;
    }
}
