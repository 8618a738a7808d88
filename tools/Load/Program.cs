// Measures the server under load. Clients and server share this process, and so the machine.
using Windlings.Hosting;
using Windlings.Load;

// Beside the other results, since the folder for passing files may be no disk.
using var server = new TestServer(options => options with { Data = Path.Combine("out", $"load-{Environment.ProcessId}") });
var writes = await ProfileWrites.Of(server, players: 200);

await writes.Run(seconds: 5, perSecond: null);      // until the code is compiled for speed
Console.WriteLine($"{"profile writes, 200 players",-30}{"a second",10}{"half within",14}{"99 % within",14}");
foreach (var (name, perSecond) in new (string, int?)[] { ("2,000 a second", 2000), ("as fast as they can", null) })
{
    var (rate, half, most) = await writes.Run(seconds: 10, perSecond);
    Console.WriteLine($"{"  " + name,-30}{rate,10:0}{half,11:0.0} ms{most,11:0.0} ms");
}

foreach (string fault in server.Faults) Console.Error.WriteLine(fault);
return server.Faults.Count == 0 ? 0 : 1;
