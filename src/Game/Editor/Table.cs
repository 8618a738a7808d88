using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>
/// The board as its author sees it: never turned, and with its holes, so that they can be filled again. It shows a copy of the
/// board, and takes a new one after each edit.
/// </summary>
public sealed class Table(MazeGenerator editor) : Drawn
{
    const float Margin = 24;

    public static Theme Theme => Themes.InkMoon;

    /// <summary>The sheet has a picture of its own, which outlasts all edits.</summary>
    SlowPicture<BoardLook> sheet = null!;
    SlowPicture<TableLook> maze = null!;

    /// <summary>The present board without holes; everything is measured by it.</summary>
    Board plain = new(BoardDesign.Square, 1, 1);

    /// <summary>The colours of regions, or of the burrs' grounds.</summary>
    public Dictionary<Cell, SKColor> Tints { get; } = [];

    protected override void OnCreated() => (sheet, maze) = (new(this, look => look.Draw()), new(this, look => look.Draw()));

    /// <summary>Gives some cells one colour; chance picks it, unless it is named.</summary>
    public void Tint(IEnumerable<Cell> cells, SKColor? colour = null)
    {
        var tint = colour ?? Colour.Rgb((uint)World.Chance.Next(1 << 24)).Alpha(.6f);
        foreach (var cell in cells) Tints[cell] = tint;
    }

    public void Wipe(IEnumerable<Cell> cells)
    {
        foreach (var cell in cells) Tints.Remove(cell);
    }

    public void Fit(SKRect area)
    {
        Object.Place = Place.At(area);
        Show();
    }

    /// <summary>The board or its colours have changed.</summary>
    public void Show()
    {
        var board = editor.Board;
        if (plain.LevelBoardDesign != board.LevelBoardDesign || !plain.allCells.SequenceEqual(board.allCells))
            plain = new(board.LevelBoardDesign, board.mazeColumns, board.mazeRows);
        float cell = ToTable(plain).ScaleX * Object.Zoom * World.View.Scale;
        var below = BoardLook.Of(plain, Theme, lying: false, cell, layers: BoardLayers.Sheet);
        sheet.Want(below);
        maze.Want(new(below, board.Resized(board.mazeColumns, board.mazeRows), new(Tints)));
    }

    // ---------- places ----------

    /// <summary>From the cells of a board without holes to the table's units.</summary>
    SKMatrix ToTable(Board whole)
    {
        var (low, high) = whole.Geometry.Bounds();
        var fits = (Object.Size - new Vector2(2 * Margin)) / (high - low + new Vector2(2 * BoardView.Rim));
        float cell = MathF.Min(BoardView.LargestCell, MathF.Min(fits.X, fits.Y));
        var origin = Object.Size / 2 - (low + high) / 2 * cell;
        return SKMatrix.CreateScaleTranslation(cell, cell, origin.X, origin.Y);
    }

    /// <summary>Where the cells lie that aren't cut out, with the rim of their sheet.</summary>
    public SKRect MazeArea
    {
        get
        {
            var (low, high) = editor.Board.Geometry.Bounds();
            return ToTable(plain).MapRect(SKRect.Inflate(new(low.X, low.Y, high.X, high.Y), BoardView.Rim, BoardView.Rim));
        }
    }

    /// <summary>Where the middle of a cell lies on the canvas.</summary>
    public Vector2 OnCanvas(Cell cell) => Object.ToCanvas(ToTable(plain).MapPoint(plain.Geometry.Centre(cell)));

    /// <param name="at">On the canvas.</param>
    public void Tap(Vector2 at)
    {
        var cell = plain.Geometry.CellAt(ToTable(plain).Invert().MapPoint(Object.FromCanvas(at)));
        if (cell.Exists) editor.OnCellClicked(cell);
    }

    // ---------- the picture ----------

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (editor.Test.Shows || sheet.Get(out var below) is not { } paper || maze.Get(out var look) is not { } walls) return;
        Paint(canvas, paper, below);
        Paint(canvas, walls, look.Sheet);
        canvas.Concat(ToTable(look.Sheet.Board));
        foreach (var (path, colour) in editor.Judge.Paths) look.DrawPath(canvas, path, colour);
        look.DrawPieces(canvas);
    }

    void Paint(SKCanvas canvas, SKImage picture, BoardLook look)
    {
        canvas.Save();
        canvas.Concat(ToTable(look.Board));
        var (place, sharp) = BoardPicture.Place(canvas, look);
        canvas.SetMatrix(place);
        canvas.DrawImage(picture, 0, 0, new SKSamplingOptions(sharp ? SKFilterMode.Nearest : SKFilterMode.Linear));
        canvas.Restore();
    }
}
