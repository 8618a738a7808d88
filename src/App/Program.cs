using Windlings.App;
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Profile;
using Windlings.Game.Reminders;
using Windlings.Look;

if (args is ["--help"])
{
    Console.WriteLine(Options.Usage);
    return 0;
}
if (args is ["--notice", var notice])
{
    DesktopNotices.ShowAlone(notice);
    return 0;
}
if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}

const string Place = "window";
while (true)
{
    var desktop = new Desktop();
    var world = new World(desktop);
    var hasNetwork = desktop.IsOnline;
    desktop.IsOnline = () => world.The<ServiceSettings>().IsServerHere || hasNetwork();
    try { SavedGame.Open(world, options.Folder); }
    catch (StorageException refused)
    {
        Console.Error.WriteLine(refused.Message);
        if (options.Data == null) Desktop.Alert("Windlings", refused.Message);      // who started it by a click sees no error stream
        return 1;
    }
    var (folder, preferences) = (world.The<DataFolder>(), world.The<Preferences>());
    var sound = world.Offer(new Sound(desktop.Time, desktop.Chance, desktop.Log));
    string remembered = preferences.GetString(Place);
    var place = options.Size ?? WindowPlace.Read(remembered);
    if (place == null && remembered != "") desktop.Log($"The window's size and place make no sense, so it opens as at first: {remembered}");

    try
    {
        using var window = new GameWindow(world, desktop, "Windlings", place ?? new(1280, 800), () =>
        {
            Task.Run(Text.Prepare);     // while the saved game is read
            Windling.Begin(world, options.Handed);
        });
        if (options.Startup) return 0;
        using var speaker = new Speaker(sound);
        using (var icon = Icon.Draw(64)) window.SetIcon(icon);
        window.Run();
        Windling.End(world, TimeSpan.FromSeconds(.5));
        preferences.SetString(Place, window.Place.ToString());
        folder.Dispose();
        if (!desktop.BeginsAgain) return 0;
    }
    catch (NoDisplayException none)
    {
        Console.Error.WriteLine(none.Message);
        return 1;
    }
}
