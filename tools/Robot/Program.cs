using System.Diagnostics;
using Windlings.Game;
using Windlings.Headless;
using Windlings.Hosting;

const string usage = """
    Lets a robot play level after level in one game, and do all that players do in between.

      dotnet run --project tools/Robot -c Release -- [LEVELS] [SEED] [--server]      (1000 levels, seed 1)

    With --server it has one, and signs in and out.
    Says how it goes every hundred levels. Ends with 1 when the game logs an error, answers no more, or keeps growing.
    """;

int levels = 1000, seed = 1;
bool hasServer = args.Contains("--server");
args = [.. args.Where(word => word != "--server")];
if (args.Length > 2 || args.Length > 0 && !int.TryParse(args[0], out levels) || args.Length > 1 && !int.TryParse(args[1], out seed))
{
    Console.WriteLine(usage);
    return args is ["--help" or "-h"] ? 0 : 2;
}

using var server = hasServer ? new TestServer() : null;
using var game = new HeadlessGame(outside: new Outside().Setting("server", server?.Address ?? ""));
var robot = new Robot(game, seed) { Browser = SignIn };
var clock = Stopwatch.StartNew();
long settled = 0;
while (robot.Levels < levels)
{
    try { robot.Play(Math.Min(100, levels - robot.Levels)); }
    catch (InvalidOperationException e)
    {
        Console.WriteLine(e.Message);
        return 1;
    }
    long bytes = GC.GetTotalMemory(forceFullCollection: true);
    if (settled == 0) settled = bytes;
    bool grows = bytes > 3 * settled;
    Console.Write($"{robot.Levels} levels ({robot.Races} races, {robot.SignIns} sign-ins) in {clock.Elapsed:mm\\:ss}, ");
    Console.WriteLine($"{bytes >> 20} MB in use, {game.World.Root.Below.Count()} objects, {game.Log.Count} errors{(grows ? ", and growing" : "")}");
    if (game.Log.Count > 0 || grows)
    {
        Console.WriteLine($"{string.Join('\n', game.Log.Take(10))}\n{robot.Diary}");
        return 1;
    }
}
return 0;

// The game may have given up on that page by now.
static void SignIn(string page, string name)
{
    try { Browser.SignIn(page, name).GetAwaiter().GetResult(); }
    catch (HttpRequestException) { }
}
