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
    const int PackagedWeeks = 2;

    /// <summary>The picture of the current week. Weeks without sound files take the packaged cuts and the themes in turn.</summary>
    public static WeekPuzzle Load(World world)
    {
        int number = WeeklySchedule.Instance.Week.Number;
        int cut = (number - 1) % PackagedWeeks + 1;
        var theme = Themes.All[Math.Max(0, number - PackagedWeeks - 1) % Themes.All.Length];
        var shapes = Cut(Package.Bytes($"WeeklyLevel/{cut}/{cut}.xml")).Shapes!;
        if (number > PackagedWeeks) return new(number, false, shapes, PuzzlePicture.Flight(theme));
        var picture = SKImage.FromEncodedData(Package.Bytes($"WeeklyLevel/{cut}/{cut}"));
        return new(number, true, shapes, (canvas, box) => canvas.DrawImage(picture, box, Photos.Smooth));
    }

    static (PuzzlePicture? Shapes, string? Fault) Cut(byte[] document) =>
        !PuzzleFile.TryRead(new MemoryStream(document), out var puzzle, out string? fault) ? (null, fault)
        : puzzle.NoWeek is { } why ? (null, why)
        : (PuzzleShapes.Of(puzzle, puzzle.DayOf), null);
}
