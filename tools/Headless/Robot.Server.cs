using Windlings.Game.Cloud;
using Windlings.Game.Services;

namespace Windlings.Headless;

public enum ServerState { Running, Stalled, Stopped }

/// <summary>What the robot can do to the server of its game.</summary>
public interface IRobotsServer
{
    void Become(ServerState state);

    /// <summary>Signs in on the page that the game has opened.</summary>
    void SignIn(string page, string name);

    /// <summary>Leaves coins in a player's profile, if it has one and none wait there.</summary>
    bool Grant(string identity, int coins);
}

// The robot in its browser, and as the fate of the server.
public sealed partial class Robot
{
    static readonly string[] Accounts = ["Ann", "Bob", "Cy"];

    ServerState state;
    string? page;
    bool wasSignedIn;

    public IRobotsServer? Server { get; init; }

    /// <summary>Somebody to race with. Their line breaks and stalls with the server.</summary>
    public Sparring? Rival { get; init; }

    void UseServer(IRobotsServer server)
    {
        if (dice.Next(state == ServerState.Running ? 600 : 40) == 0) ComeOrGo(server);
        bool isSignedIn = game.Ask(() => FacebookManager.Instance.IsUserLoggedIn());
        if (isSignedIn && !wasSignedIn) Count("sign-ins");
        wasSignedIn = isSignedIn;
        if (state != ServerState.Running) return;

        if (dice.Next(300) == 0 && server.Grant(game.Ask(() => AWSManager.Instance.UniqueId), auditor.NewGrant())) Count("grants of coins");
        if (page is not { } address || dice.Next(4) > 0) return;        // people take their time, and play meanwhile
        page = null;
        string name = Accounts[dice.Next(Accounts.Length)];
        Note($"sign in as {name}");
        server.SignIn(address, name);
    }

    void ComeOrGo(IRobotsServer server)
    {
        state = state != ServerState.Running ? ServerState.Running : dice.Next(2) == 0 ? ServerState.Stalled : ServerState.Stopped;
        Note($"the server is {state}");
        if (state != ServerState.Running) Count("times without the server");
        server.Become(state);
        Rival?.Become(state);
        game.WaitsForErrands = state != ServerState.Stalled;
    }
}
