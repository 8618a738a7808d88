using SkiaSharp;
using Windlings.App;
using Windlings.Engine;

if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}
try
{
    var desktop = new Desktop();
    var world = new World(desktop);
    using var window = new GameWindow(world, desktop, "Windlings", options.Size ?? new(1280, 800), () => StandIn.Begin(world));
    if (options.Startup) return 0;
    using (var icon = Icon.Draw(64)) window.SetIcon(icon);
    window.Run();
    return 0;
}
catch (NoDisplayException none)
{
    Console.Error.WriteLine(none.Message);
    return 1;
}
