using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>A week's picture, cut into one piece for each day.</summary>
/// <param name="HasFiles">It is the week's own, and no stand-in.</param>
/// <param name="Paint">Draws the whole picture into a box, slowly and on any thread.</param>
sealed record WeekPuzzle(int Number, bool HasFiles, PuzzlePicture Shapes, Action<SKCanvas, SKRect> Paint)
{
    const int PackagedWeeks = WeeklyChallengeDownloadHandler.PackagedWeeks;

    /// <summary>The picture of the current week. Weeks without sound files take the packaged cuts and the themes in turn.</summary>
    public static WeekPuzzle Load(World world)
    {
        int number = WeeklySchedule.Instance.Week.Number;
        var files = WeeklyChallengeDownloadHandler.Instance;
        files.DataLoad();
        if (files.IsLevelDownloaded(number))
        {
            var (own, fault) = Own(number, files);
            if (own != null) return own;
            world.Log($"Week {number} is damaged: {fault}");
        }

        int cut = (number - 1) % PackagedWeeks + 1;
        var theme = Themes.All[Math.Max(0, number - PackagedWeeks - 1) % Themes.All.Length];
        return new(number, false, Cut(Package.Bytes($"WeeklyLevel/{cut}/{cut}.xml")).Shapes!, PuzzlePicture.Flight(theme));
    }

    static (WeekPuzzle? Puzzle, string? Fault) Own(int number, WeeklyChallengeDownloadHandler files)
    {
        // The paths stay those of an earlier week where this one lacks a file.
        if (!files.xmlPath.Contains($"/{number}/") || !files.imagePath.Contains($"/{number}/")) return (null, "a file is missing");
        try
        {
            var (shapes, fault) = Cut(files.Read(number <= PackagedWeeks ? files.xmlPath + ".xml" : files.xmlPath) ?? []);
            if (shapes == null) return (null, fault);
            if (files.LoadSpriteFromWeekly() is not { } picture) return (null, "its picture can't be read");
            return (new(number, true, shapes, (canvas, box) => canvas.DrawImage(picture, box, Photos.Smooth)), null);
        }
        catch (IOException e) { return (null, e.Message); }
    }

    static (PuzzlePicture? Shapes, string? Fault) Cut(byte[] document) =>
        !PuzzleFile.TryRead(new MemoryStream(document), out var puzzle, out string? fault) ? (null, fault)
        : puzzle.NoWeek is { } why ? (null, why)
        : (PuzzleShapes.Of(puzzle, puzzle.DayOf), null);
}
