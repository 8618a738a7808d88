using System.Net.Sockets;
using System.Runtime.InteropServices;
using Microsoft.Data.Sqlite;
using Windlings.Server;

if (args is ["--help"])
{
    Console.WriteLine(ServerOptions.Usage);
    return 0;
}
if (ServerOptions.Read(args) is not { } options)
{
    Console.Error.WriteLine(ServerOptions.Usage);
    return 2;
}

var ended = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
try
{
    await using var server = await GameServer.Start(options);
    await WarmUp(server);
    Console.WriteLine($"Listening on {server.Address}");
    await ended.Task;
    return 0;
}
catch (Exception fault)
    when (fault is IOException or InvalidDataException or UnauthorizedAccessException or SocketException or SqliteException)
{
    Console.Error.WriteLine($"The server can't start: {fault.Message}");
    return 1;
}

void End(PosixSignalContext signal) => signal.Cancel = ended.TrySetResult();       // a second signal ends it at once

// The first request sets the sign-in up, which is slow. It shouldn't be a player's.
static async Task WarmUp(GameServer server)
{
    using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
    (await http.GetAsync(server.Address + "/.well-known/openid-configuration")).Dispose();
}
