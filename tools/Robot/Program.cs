using System.Diagnostics;
using Windlings.Game;
using Windlings.Game.Profile;
using Windlings.Headless;
using Windlings.Robots;

const string usage = """
    Lets a robot play round after round in one game, and do all that players do in between.

      dotnet run --project tools/Robot -c Release -- [ROUNDS] [SEED] [--server]      (1000 rounds, seed 1)

    With --server it has one that comes and goes, signs in and out, races a person, and sees all kinds of advertisements.
    Says how it goes every hundred rounds, and in the end how often it did what. Ends with 1 when something is logged
    or paid twice, or when the game answers no more or keeps growing.
    """;

int rounds = 1000, seed = 1;
bool hasServer = args.Contains("--server");
args = [.. args.Where(word => word != "--server")];
if (args.Length > 2 || args.Length > 0 && !int.TryParse(args[0], out rounds) || args.Length > 1 && !int.TryParse(args[1], out seed))
{
    Console.WriteLine(usage);
    return args is ["--help" or "-h"] ? 0 : 2;
}

var rooms = new MemoryRooms();
using var server = hasServer ? new FickleServer() : null;
var outside = server == null ? new Outside() : rooms.Outside.Setting("server", server.Address).With(new AdSwitches());
using var game = new HeadlessGame(360, 640, seed, outside: outside);       // small, since painting takes most of the time
using var rival = hasServer ? new Sparring(rooms, game, seed + 1) : null;
var robot = new Robot(game, seed) { Server = server, Rival = rival };
var clock = Stopwatch.StartNew();
HashSet<string> faults = [];
long settled = 0;
try
{
    for (int told = 0; robot.Rounds < rounds;)
    {
        robot.Play(1);
        foreach (string line in (string[])[.. game.Log, .. rival?.Log ?? [], .. server?.Faults ?? []]) Complain(line);
        if (robot.Rounds < Math.Min(told + 100, rounds)) continue;
        told += 100;
        TellProgress();
    }
}
catch (Exception stuck) when (stuck is InvalidOperationException or TimeoutException)
{
    Complain(stuck.Message);
}
Console.WriteLine(robot.Tally);
return faults.Count == 0 ? 0 : 1;

void Complain(string fault)
{
    if (faults.Add(fault)) Console.WriteLine($"In round {robot.Rounds}: {fault}\n{robot.Diary}");
}

void TellProgress()
{
    long bytes = GC.GetTotalMemory(forceFullCollection: true);
    if (settled == 0) settled = bytes;
    if (bytes > 3 * settled) Complain("The game keeps growing.");
    Console.Write($"{robot.Rounds} rounds in {clock.Elapsed:mm\\:ss}, {bytes / 1e6:0.0} MB in use, ");
    Console.WriteLine($"{Environment.WorkingSet / 1e6:0} MB in all, {game.World.Root.Below.Count()} objects, {faults.Count} faults");
}
