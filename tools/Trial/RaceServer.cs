using Windlings.Game;
using Windlings.Game.Races;
using Windlings.Headless;
using Windlings.Hosting;
using Windlings.Rules;
using static Windlings.Trial.Facts;

namespace Windlings.Trial;

/// <summary>./serve, prepared so that no time limit of the games runs out on a slow machine.</summary>
sealed class RaceServer : IDisposable
{
    /// <summary>Remote values: nobody gives up on a rival, and no race ends by the clock.</summary>
    public const string Values = """
        {
          "multiplayer_opponentWaitTime": 900, "multiplayer_opponentNotFoundTimeout": 900,
          "multiplayer_GamePlayTime": 540, "RematchTimeIsUp_Time": 900
        }
        """;

    readonly string folder = Directory.CreateTempSubdirectory("windlings-server").FullName;
    readonly Servers servers = new("./serve");

    public RaceServer()
    {
        File.WriteAllText(Path.Combine(folder, "RemoteValues.json"), Values);
        Address = servers.Serve("--data", folder);
    }

    public string Address { get; }

    /// <summary>First answers are slow, so they go to a game whose clock waits for them.</summary>
    public void WarmUp()
    {
        using var game = new HeadlessGame(outside: new Outside().Setting("server", Address));
        game.Pass(3);
        game.Do(() => NetworkManager.Instance.Connect());
        game.AwaitPeer(() => Rooms.Instance.IsConnectedAndReady);
    }

    /// <summary>Ends the server, and reads from its folder the names of all who have a profile.</summary>
    public string?[] End()
    {
        servers.Stop();
        Expect(servers.Log.IsEmpty, "The server's log is not empty.");
        using var reader = new TestServer(options => options with { Data = folder });
        return [.. reader.Rows(Wire.Tables.UserProfile).Select(row => row.Text("UserNickName"))];
    }

    public void Dispose()
    {
        servers.Dispose();
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }
}
