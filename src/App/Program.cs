using Windlings.App;
using Windlings.Engine;
using Windlings.Game;

if (args is ["--help"])
{
    Console.WriteLine(Options.Usage);
    return 0;
}
if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}

const string Place = "window";
var desktop = new Desktop();
var world = new World(desktop);
var folder = world.Offer(new DataFolder(options.Data ?? DataFolder.Usual("Windlings"), desktop.Log));
var preferences = world.Offer(new Preferences(folder));
var sound = world.Offer(new Sound(desktop.Time, desktop.Chance, desktop.Log));
string remembered = preferences.GetString(Place);
var place = options.Size ?? WindowPlace.Read(remembered);
if (place == null && remembered != "") desktop.Log($"The window's size and place make no sense, so it opens as at first: {remembered}");

try
{
    using var window = new GameWindow(world, desktop, "Windlings", place ?? new(1280, 800), () => Windling.Begin(world));
    if (options.Startup) return 0;
    using var speaker = new Speaker(sound);
    using (var icon = Icon.Draw(64)) window.SetIcon(icon);
    window.Run();
    preferences.SetString(Place, window.Place.ToString());
    folder.Flush();
    return 0;
}
catch (NoDisplayException none)
{
    Console.Error.WriteLine(none.Message);
    return 1;
}
