// Measures the game: PROGRAM SERVER [--skeleton PROGRAM] [--against FILE]. Needs a display of its own.
// Or the race rooms: rooms SERVER COUNT.
using Windlings.Bench;
using Windlings.Headless;

if (args is ["rooms", var server, var count] && int.TryParse(count, out int rooms))
{
    bool whole;
    using (var one = new Servers(server)) whole = await Racers.Run("One server", rooms, one.Serve());
    using var two = new Servers(server);
    string redis = two.Redis();
    return await Racers.Run("Two servers", rooms, two.Serve("--redis", redis), two.Serve("--redis", redis)) && whole ? 0 : 1;
}

string? skeleton = null, against = null;
for (int i = 2; i < args.Length; i++)
    switch (args[i])
    {
        case "--skeleton" when i + 1 < args.Length: skeleton = args[++i]; break;
        case "--against" when i + 1 < args.Length && File.Exists(args[i + 1]): against = args[++i]; break;
        default:
            Console.Error.WriteLine("Usage: ./bench [--against FILE] [--skeleton FOLDER]");
            return 2;
    }

var (start, otherStart) = Starting.Of(args[0], skeleton);
Table table = [start];
var otherRest = skeleton == null ? null : Resting.Of(skeleton);
using (var servers = new Servers(args[1])) table.AddRange(await Resting.InTheMenu(args[0], servers.Serve()));
Table? other = otherRest == null ? null : [otherStart!, .. await otherRest];
table.AddRange(
[
    .. Frames.At(1280, 800), .. Frames.At(1920, 1080), .. Busy.At(1280, 800), .. TwoTokens.At(1280, 800), .. Loading.At(1280, 800),
    .. Shop.At(720, 1280), Editing.At(1280, 800),
]);

table.Print(("before", against == null ? null : Table.Read(against)), ("skeleton", other));
Console.WriteLine($"\nKept in {table.Save()}");
return 0;
