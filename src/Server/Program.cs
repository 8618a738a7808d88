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
    Console.WriteLine($"Listening on {server.Address}");
    await ended.Task;
    return 0;
}
catch (Exception fault) when (fault is IOException or InvalidDataException or UnauthorizedAccessException or SqliteException)
{
    Console.Error.WriteLine($"The server can't start: {fault.Message}");
    return 1;
}

void End(PosixSignalContext signal) => signal.Cancel = ended.TrySetResult();       // a second signal ends it at once
