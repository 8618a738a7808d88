using Windlings.Headless;
using Windlings.Hosting;

namespace Windlings.Robots;

/// <summary>The real server, in the robot's hands.</summary>
sealed class FickleServer : IRobotsServer, IDisposable
{
    readonly TestServer server = new();

    public string Address => server.Address;
    public IEnumerable<string> Faults => server.Faults;

    public void Become(ServerState state)
    {
        server.ForgetRequests();        // they would look like a game that grows
        if (state == ServerState.Stopped) server.Stop();
        else if (state == ServerState.Stalled) server.Stall();
        else
        {
            server.Start();
            server.Resume();
        }
    }

    public void SignIn(string page, string name)
    {
        try { Browser.SignIn(page, name).GetAwaiter().GetResult(); }
        catch (HttpRequestException) { }        // the game has given up on that page by now
    }

    public bool Grant(string identity, int coins)
    {
        if (server.Row(identity) is not { } row || row.GetValueOrDefault("CoinsToAdd")?.N is not (null or "0")) return false;
        server.Grant(identity, coins);
        return true;
    }

    public void Dispose() => server.Dispose();
}
