using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>A week's picture, cut into one piece for each day.</summary>
/// <param name="HasFiles">It is the week's own, and no stand-in.</param>
/// <param name="Paint">Draws the whole picture into a box, slowly and on any thread.</param>
sealed record WeekPuzzle(int Number, bool HasFiles, PuzzlePicture Shapes, Action<SKCanvas, SKRect> Paint)
{
    const int PackagedWeeks = WeeklyChallengeDownloadHandler.PackagedWeeks;

    /// <summary>
    /// The picture of the current week. Weeks without sound files take the packaged cuts and the themes in turn, and where no cut is
    /// sound either, the plainest. So there is always something to play for.
    /// </summary>
    public static WeekPuzzle Load(World world)
    {
        int number = WeeklySchedule.Instance.Week.Number, cut = (number - 1) % PackagedWeeks + 1;
        var flight = PuzzlePicture.Flight(Themes.All[Math.Max(0, number - PackagedWeeks - 1) % Themes.All.Length]);
        var files = WeeklyChallengeDownloadHandler.Instance;
        files.DataLoad();
        if (files.IsLevelDownloaded(number))
        {
            var (own, fault) = Own(number, files, flight);
            if (own != null) return own;
            world.Log($"Week {number} is damaged: {fault}");
        }

        var (shapes, damage) = Cut(files.Read($"WeeklyLevel/{cut}/{cut}.xml"));
        if (shapes == null && cut != number) world.Log($"The cut of week {cut} is damaged: {damage}");
        return new(number, false, shapes ?? Columns(), flight);
    }

    static (WeekPuzzle? Puzzle, string? Fault) Own(int number, WeeklyChallengeDownloadHandler files, Action<SKCanvas, SKRect> standIn)
    {
        // The paths stay those of an earlier week where this one lacks a file.
        if (!files.xmlPath.Contains($"/{number}/") || !files.imagePath.Contains($"/{number}/")) return (null, "a file is missing");
        try
        {
            var (shapes, fault) = Cut(files.Read(number <= PackagedWeeks ? files.xmlPath + ".xml" : files.xmlPath));
            if (shapes == null) return (null, fault);
            return files.LoadSpriteFromWeekly() is { } picture ? (new(number, true, shapes, Drawing(picture, files.World, standIn)), null)
                : (null, "its picture can't be read");
        }
        catch (IOException e) { return (null, e.Message); }
    }

    /// <summary>Reading the whole picture takes longer than a frame, so one that is cut off is noticed only as it is drawn.</summary>
    static Action<SKCanvas, SKRect> Drawing(SKImage picture, World world, Action<SKCanvas, SKRect> standIn) => (canvas, box) =>
    {
        try
        {
            using var whole = PictureFile.Read(picture.EncodedData.AsStream(), _ => SKRectI.Round(box).Size);
            canvas.DrawImage(whole, box, Photos.Smooth);
        }
        catch (RefusedException broken)
        {
            world.Log($"The week's picture is damaged: {broken.Message}");
            standIn(canvas, box);
        }
    };

    static (PuzzlePicture? Shapes, string? Fault) Cut(byte[]? document) =>
        !PuzzleFile.TryRead(new MemoryStream(document ?? []), out var puzzle, out string? fault) ? (null, fault)
        : puzzle.NoWeek is { } why ? (null, why)
        : (PuzzleShapes.Of(puzzle, puzzle.DayOf), null);

    /// <summary>The plainest cut, a column for each day. It needs no file.</summary>
    static PuzzlePicture Columns() =>
        PuzzleShapes.Of(HexaPuzzle.CreateNewPuzzle(Week.Days, Week.Days, pictured: true), cell => cell.colId + 1);
}
