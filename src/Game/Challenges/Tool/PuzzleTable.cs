using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>The tool's grid, cell by cell. It says which cell is pressed.</summary>
public sealed class PuzzleTable(Func<bool> isColoured, Action<PieceDetails> pressed) : Control, ITouched
{
    /// <summary>For groups without a picture.</summary>
    static readonly SKColor[] colorHexaGon = [.. Gifts.Papers, Ui.Sun, Moods.Hearts, Themes.Tide.Land[1]];

    static readonly SKColor[] Obstacles = [SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.Gray];

    /// <summary>Cells that show their group's number, and those of them that show its colour or picture again.</summary>
    readonly HashSet<PieceDetails> labelled = [], filled = [];
    bool isGrey;

    public HexaPuzzle? Puzzle { get; private set; }
    public SKImage? selectedImageBg { get; private set; }

    public void Show(HexaPuzzle? puzzle, SKImage? picture)
    {
        (Puzzle, selectedImageBg) = (puzzle, picture);
        Wipe(grey: false);
    }

    /// <summary>No cell shows a number any more. They turn grey while groups are made, until each group is fixed.</summary>
    public void Wipe(bool grey)
    {
        isGrey = grey;
        labelled.Clear();
        filled.Clear();
        Refresh();
    }

    /// <summary>A cell keeps a group from now on; with 0 it is free again.</summary>
    public void Fix(PieceDetails cell, int group, bool fill = false)
    {
        (cell.groupId, cell.isManuallySet) = (group, group > 0);
        labelled.Add(cell);
        if (fill) filled.Add(cell);
        Refresh();
    }

    // ---------- the pointer ----------

    /// <summary>From the puzzle's units to the table's.</summary>
    SKMatrix Placing(HexaPuzzle puzzle)
    {
        var box = puzzle.listOfPieces.Select(Box).Aggregate(SKRect.Union);
        return PuzzlePicture.Fit(box, SKRect.Create(Object.Size.X, Object.Size.Y));
    }

    static SKRect Box(PieceDetails cell) =>
        SKRect.Inflate(SKRect.Create(PuzzleShapes.Middle(cell), default), PieceDetails.Width / 2, PieceDetails.Height / 2);

    /// <summary>Where the middle of a cell is on the canvas.</summary>
    public Vector2 Where(PieceDetails cell)
    {
        var at = Placing(Puzzle!).MapPoint(PuzzleShapes.Middle(cell));
        return Object.ToCanvas(new(at.X, at.Y));
    }

    bool ITouched.Feels => Puzzle is { listOfPieces.Count: > 0 };

    void ITouched.Pressed(Touch touch)
    {
        var inside = Object.FromCanvas(touch.At);
        var at = Placing(Puzzle!).Invert().MapPoint(inside.X, inside.Y);
        var nearest = Puzzle!.listOfPieces.MinBy(cell => SKPoint.Distance(PuzzleShapes.Middle(cell), at))!;
        if (Box(nearest).Contains(at)) pressed(nearest);
    }

    // ---------- pictures ----------

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        if (Puzzle is not { listOfPieces.Count: > 0 }) return;
        canvas.Concat(Placing(Puzzle));
        foreach (var cell in Puzzle.listOfPieces)
        {
            var middle = PuzzleShapes.Middle(cell);
            using var hexagon = PuzzlePicture.Hexagon(middle, .97f);
            if (!cell.isVisible)
                canvas.DrawPath(hexagon, cell.obstacleId == 0 ? Paper.Line(Desk.Edge, 2) : Paper.Fill(Tint(cell.obstacleId)));
            else if (isGrey && !filled.Contains(cell)) canvas.DrawPath(hexagon, Paper.Fill(Ui.OffSide));
            else if (!DrawPart(canvas, hexagon, cell))
                canvas.DrawPath(hexagon, Paper.Fill(filled.Contains(cell) ? ColourOf(cell.groupId) : SKColors.White));

            if (!cell.isManuallySet || !labelled.Contains(cell)) continue;
            canvas.DrawCircle(middle, 36, Paper.Fill(Ui.Ink));
            Text.Draw(canvas, $"{cell.groupId}", middle.X, middle.Y, 42, SKColors.White, weight: Weight.Black);
        }
    }

    SKColor Tint(int obstacle) =>
        obstacle is < 1 or > 4 || obstacle == 4 && !isColoured() ? SKColors.White : Obstacles[obstacle - 1];

    static SKColor ColourOf(int group) => colorHexaGon[Math.Abs(group % colorHexaGon.Length)];

    /// <summary>The picture under a cell, within a shape; false if there is none.</summary>
    bool DrawPart(SKCanvas canvas, SKPath shape, PieceDetails cell)
    {
        if (isColoured() || selectedImageBg == null || PuzzleShapes.PictureUnder(cell) is not { } box) return false;
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.DrawImage(selectedImageBg, box, new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
        return true;
    }

    /// <summary>A group on its own, in a small place.</summary>
    public void DrawGroup(SKCanvas canvas, SKRect room, PieceDetails[] cells, int group)
    {
        canvas.Save();
        canvas.Concat(PuzzlePicture.Fit(cells.Select(Box).Aggregate(SKRect.Union), room));
        foreach (var cell in cells)
        {
            using var hexagon = PuzzlePicture.Hexagon(PuzzleShapes.Middle(cell), 1.02f);
            if (!DrawPart(canvas, hexagon, cell)) canvas.DrawPath(hexagon, Paper.Fill(ColourOf(group)));
        }
        canvas.Restore();
    }
}
