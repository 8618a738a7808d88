using SkiaSharp;
using Windlings.Headless;
using Windlings.Sheets;

// dotnet run --project tools/Sheets -- [folder] [part of a name]   draws the sheets, without a display
// dotnet run -c Release --project tools/Sheets -- speed            says what the costly parts take
// dotnet run --project tools/Sheets -- loading                     makes the first pictures of the game anew
// dotnet run --project tools/Sheets -- weeks                       makes the two weeks that come with the game anew
// dotnet run --project tools/Sheets -- games                       makes the lists and pictures of our other games anew
if (args is ["speed", ..])
{
    Speed.Measure();
    return;
}
if (args is ["loading"])
{
    LoadingPictures.Make();
    return;
}
if (args is ["weeks"])
{
    WeekPictures.Make();
    return;
}
if (args is ["games"])
{
    OtherGames.Make();
    return;
}
string folder = args.Length > 0 ? args[0] : "out", wanted = args.Length > 1 ? args[1] : "";
Directory.CreateDirectory(folder);
Parallel.ForEach(Sheets.All.Where(sheet => sheet.Name.Contains(wanted, StringComparison.OrdinalIgnoreCase)), sheet =>
{
    using var surface = SKSurface.Create(new SKImageInfo(sheet.Width, sheet.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
    sheet.Draw(surface.Canvas);
    using var image = surface.Snapshot();
    image.Save(Path.Combine(folder, sheet.Name + ".png"));
});
