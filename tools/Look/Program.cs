using System.Collections.Concurrent;
using SkiaSharp;
using Windlings.Looking;
using Windlings.Rules;

const string usage = """
    Draws windows of the game to PNG files, without a display.

      ./look                        the names it knows
      ./look NAME [NAME ...]        these windows, upright and lying
      ./look all                    every window, on contact sheets
      ./look readme                 the README's pictures, into docs
      ./look play --strip           a short run through a level, picture by picture
      ./look levels [MODE] [FROM-TO]  packaged levels on contact sheets, with their fewest swipes and difficulty

      --out FOLDER                  where the pictures go (out)
      --size WIDTHxHEIGHT           one size instead of 720x1280 and 1280x800
      --all-sizes                   besides these a small, long window and an almost square one, both ways
      --language NAME               "German", say, or several with commas
      --all-languages               each of them
      --theme NUMBER                the landscape, 0 to 7
      --level NUMBER                the level that is played, of a --mode (enemy, say), after --skip swipes for as many --swipes (3), --then a hint or a hit

    Says which texts are cut off, covered or too pale (below 4.5 to 1), which controls overlap, leave the window or are too
    small for a finger (48 units), and then ends with 1. Of many languages or sizes it keeps only pictures with faults;
    without a name it looks at every window.
    """;

var names = new List<string>();
var options = new Dictionary<string, string>();
for (int i = 0; i < args.Length; i++)
{
    if (args[i] is "--all-languages" or "--all-sizes" or "--strip") options[args[i]] = "";
    else if (args[i] is "--out" or "--size" or "--language" or "--theme" or "--level" or "--mode" or "--skip" or "--swipes" or "--then"
        && i + 1 < args.Length) options[args[i]] = args[++i];
    else if (args[i].StartsWith('-')) return Usage(args[i] is "--help" or "-h" ? 0 : 2);
    else names.Add(args[i]);
}
if (args.Length == 0)
{
    Console.WriteLine(string.Join('\n', Situations.Names));
    return 0;
}
string folder = options.GetValueOrDefault("--out", names is ["readme"] ? "docs" : "out");
Directory.CreateDirectory(folder);
if (names is ["levels", ..]) return LevelSheets.Draw([.. names.Skip(1)], folder);
if (names is ["readme"])
{
    Showcase.Draw(folder);
    return 0;
}
bool strip = names is ["play"] && options.ContainsKey("--strip"), all = names is ["all"] or [];
if (strip) names.Clear();
if (all) names = [.. Situations.Names];
if (names.Find(n => !Situations.Names.Contains(n)) is { } unknown)
{
    Console.Error.WriteLine($"There is no window {unknown}.");
    return 2;
}

SKSizeI[] sizes = [new(720, 1280), new(1280, 800)];
if (options.ContainsKey("--all-sizes")) sizes = [.. sizes, new(360, 800), new(1120, 480), new(600, 640), new(640, 600)];
if (options.TryGetValue("--size", out var size))
{
    if (size.Split('x') is not [var w, var h] || !int.TryParse(w, out int width) || !int.TryParse(h, out int height)) return Usage(2);
    sizes = [new(width, height)];
}
if (((string[])["--theme", "--level", "--skip", "--swipes"]).Any(option => options.TryGetValue(option, out var text) && !int.TryParse(text, out _))
    || !Enum.TryParse(options.GetValueOrDefault("--mode", "classic") + "Mode", ignoreCase: true, out GameModes mode)
    || options.GetValueOrDefault("--then") is not (null or "hint" or "hit"))
    return Usage(2);
int theme = Number("--theme", 0);

if (strip)
{
    foreach (var window in sizes)
    {
        var run = new Strip(window, mode, Number("--level", 1));
        run.Record(Number("--skip", 0), Number("--swipes", 3), options.GetValueOrDefault("--then", ""));
        Console.WriteLine(run.Save(folder));
    }
    return 0;
}

string[] languages = options.ContainsKey("--all-languages") ? Sitting.Languages() : options.GetValueOrDefault("--language", "English").Split(',');
if (languages.Except(Sitting.Languages()).FirstOrDefault() is { } foreign)
{
    Console.Error.WriteLine($"The game doesn't speak {foreign}.");
    return 2;
}
bool onlyFaults = languages.Length > 1 || sizes.Length > 2;
var shots = Partitioner.Create(names, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered()
    .SelectMany(name => new Sitting(name, theme).Take(sizes, languages, onlyFaults)).ToArray();

foreach (var same in shots.SelectMany(shot => shot.Faults, (shot, fault) => (shot, fault)).GroupBy(f => (f.shot.Name, f.fault), f => f.shot))
    Console.WriteLine($"{same.First()}{(same.Count() > 1 ? $" and {same.Count() - 1} more" : "")}: {same.Key.fault}");

if (all && !onlyFaults) Contact.Sheets(shots, folder);
else
    foreach (var shot in shots.Where(s => s.Picture != null)) Console.WriteLine(shot.Save(folder));
int faulty = shots.Count(s => s.Faults.Count > 0);
if (onlyFaults) Console.WriteLine($"{shots.Length} looked at, {faulty} with faults");
return faulty > 0 ? 1 : 0;

int Number(string option, int otherwise) => options.TryGetValue(option, out var text) ? int.Parse(text) : otherwise;

static int Usage(int result)
{
    (result == 0 ? Console.Out : Console.Error).WriteLine(usage);
    return result;
}
