/*
 * Tests the friends list, the coin requests and the once-a-day limit of FacebookManager against a
 * made-up account service. The class plays that service itself: it implements IAccounts, passes
 * itself to the game and records what is asked. The constructor signs in and loads the friends, so
 * every test begins with that data in the manager.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Text;
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Services;

namespace Windlings.Tests.Game.Services;

public sealed class FriendsTests : IDisposable, IAccounts
{
    /// <summary>
    /// Filled by Ask and Download; a concurrent queue takes entries from any thread.
    /// </summary>
    readonly ConcurrentQueue<string> asked = [];
    readonly TestGame game;
    readonly FacebookManager manager;

    public FriendsTests()
    {
        game = new(outside: new Outside().With<IAccounts>(this));
        game.Pass(2.5);
        manager = game.Ask(() => FacebookManager.Instance);
        // The login must be complete before friends and requests are loaded, hence the wait
        // between the two calls.
        game.Do(manager.Login);
        game.AwaitPeer(manager.IsUserLoggedIn);
        game.Pass(.2);
        game.Do(manager.GetOtherDataAfterVarification);
        game.Pass(1);
    }

    public void Dispose() => game.Dispose();

    Task<Login> IAccounts.SignIn(string permission, Action<string> open, string farewell, CancellationToken cancel) =>
        Task.FromResult(new Login("token", [permission, "user_friends"]));

    Task<WebAnswer> IAccounts.Ask(HttpMethod method, string path, Login login, string? deviceKey, CancellationToken cancel)
    {
        // Method and path are recorded together, so a deletion reads "DELETE /r2". Paths without
        // an answer of their own, such as that one, get an empty object and count as successful.
        asked.Enqueue($"{method} {path}");
        string json = path switch
        {
            "/me" => """{"id":"10","name":""}""",
            "/me/friends" => """{"data":[{"id":"20","name":"Bob"},{"id":"20","name":"Bob"}]}""",
            "/me/apprequests" => """
                {"data":[{"id":"r1","data":"ask_coins","from":{"id":"20","name":"Bob"}},
                         {"id":"r2","data":"ask_coins","from":{"id":"20","name":"Bob"}},
                         {"id":"r3","data":"an_invite","from":{"id":"30","name":"Cy"}}]}
                """,
            _ => "{}",
        };
        return Task.FromResult(new WebAnswer(HttpStatusCode.OK, Encoding.UTF8.GetBytes(json)));
    }

    string IAccounts.PictureAddress(string id) => $"picture of {id}";

    Task<byte[]> IAccounts.Download(string address, int mostBytes, CancellationToken cancel)
    {
        // Recorded before the failure, so that each attempt can be counted.
        asked.Enqueue(address);
        throw new IOException("The line breaks.");
    }

    Task<string[]?> IAccounts.Show(FriendsDialog dialog, CancellationToken cancel) => Task.FromResult<string[]?>(dialog.Recipients);

    [Fact]
    public void Doubles_and_invitations_are_dropped_and_a_missing_picture_is_asked_for_twice()
    {
        Assert.Equal(("Bob", "r1"),
            (Assert.Single(manager.lstPlayingFriendsData).Name, Assert.Single(manager.lstAppRequestsData).request_id));
        // Of two equal requests the first, r1, stays. The double and the invitation are also
        // deleted at the service.
        Assert.Equal(["DELETE /r2", "DELETE /r3"], asked.Where(request => request[0] == 'D').Order());
        Assert.Equal(2, asked.Count(request => request == "picture of 20"));
    }

    [Fact]
    public void Coins_go_to_a_friend_once_a_day()
    {
        var bob = manager.lstPlayingFriendsData[0];
        bool sent = false;
        game.Do(() => manager.SendAppRequest("Coins", "For you", "send_coins", "20", (done, _) => sent = done));
        game.AwaitPeer(() => sent);
        game.Pass(2);
        // UpdateRequest works out both flags anew on the same friend object. Sending blocks only
        // further sending; asking Bob for coins remains possible.
        game.Do(manager.UpdateRequest);
        Assert.Equal((false, true), (bob.CanSendCoins, bob.CanRequestCoins));
        // Fifteen hours are enough here, so the limit does not demand a full 24 hours since the
        // last gift.
        game.SetClock(TimeSpan.FromHours(15));
        game.Do(manager.UpdateRequest);
        Assert.True(bob.CanSendCoins);
    }
}
