using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>Picks the design of the board, and builds an empty one of it at once.</summary>
public sealed class GridSelectionPopup : SmallWindow
{
    static MazeGenerator Editor => MazeGenerator.Instance;

    protected override string Caption => "Design";

    public static string Name(BoardDesign design) => $"{(BoardPattern)design}";

    protected override IPart[] Fill() => [new Grid(2, 6, [.. Enum.GetValues<BoardDesign>().Select(Choice)])];

    DeskKey Choice(BoardDesign design) => Add(Name(design), new DeskKey(null, "", () => SetGrid((int)design + 1))
    {
        Fixed = 89,
        Chosen = () => Editor.LevelBoardDesign == design,
        Sign = (canvas, r, ink) => PaintChoice(canvas, r, design, ink),
    });

    /// <param name="gridId">Counts the designs from 1; with any other number the design stays.</param>
    public void SetGrid(int gridId)
    {
        if (Enum.IsDefined((BoardDesign)(gridId - 1))) Editor.LevelBoardDesign = (BoardDesign)(gridId - 1);
        Dismiss();
        Editor.GridGeneratation();
    }

    static void PaintChoice(SKCanvas canvas, SKRect r, BoardDesign design, SKColor ink)
    {
        SKPoint at = new(r.MidX, r.Top + (design == BoardDesign.Triangle ? 39 : 34));
        if (design == BoardDesign.Circle)
            foreach (float radius in (float[])[9, 20]) canvas.DrawCircle(at, radius, Paper.Line(ink, 4));
        else
            using (var tile = Desk.Tile(at, 22, (BoardPattern)design)) canvas.DrawPath(tile, Paper.Line(ink, 4));
        Text.Draw(canvas, Name(design), r.MidX, r.Bottom - 15, 16, ink);
    }
}
