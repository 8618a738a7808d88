using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Editor;

/// <summary>A row of cells that shows as dots.</summary>
public readonly record struct MarkedPath(IReadOnlyList<Cell> Path, SKColor Colour);

/// <summary>Finds in how many ways the level can be won. The verdict is there at once; its paths show one after the other.</summary>
public sealed class Judge(MazeGenerator editor) : Behaviour
{
    const double Pause = .1;

    /// <summary>Deep enough to be seen on paper.</summary>
    static readonly SKColor Yellow = Colour.Rgb(0xE3A008), Red = Ui.Coral, Green = Colour.Rgb(0x3E9B4F),
        Magenta = Colour.Rgb(0xC2389F), Cyan = Colour.Rgb(0x1A9FBA);

    Routine? showing;

    /// <summary>The last verdict on the way from the player's start.</summary>
    public MazeResult MazeResult { get; private set; } = MazeResult.NotClassified;

    /// <summary>Since then something has changed that asks for no new verdict, but might change it.</summary>
    public bool IsDoubtful { get; private set; }

    /// <summary>The paths that show; later ones lie on earlier ones.</summary>
    public List<MarkedPath> Paths { get; } = [];

    public void Doubt() => IsDoubtful = true;

    /// <summary>The board that was judged is gone.</summary>
    public void Forget()
    {
        showing?.Stop();
        Paths.Clear();
        (MazeResult, IsDoubtful) = (MazeResult.NotClassified, false);
    }

    /// <summary>Judges the way from the rival's start, then from the player's. A verdict takes the tool out of the hand.</summary>
    public void MazeSolveAlgo()
    {
        var board = editor.Board;
        Verdict? From(Cell start) => start.Exists && board.lastEndPoint.Exists ? Verdict.Of(board, start) : null;
        var (rival, player) = (From(board.lastStartPoint2), From(board.lastStartPoint));
        if ((player ?? rival) is not { } last) return;

        Forget();
        MazeResult = last.Result;
        editor.pointerOperation = MazeGenerator.PointerOperation.None;
        editor.ShowState();
        editor.Table.Object.Changed();
        if (MazeResult == MazeResult.NoSolution) return;
        showing = Run(Show([.. Coloured(rival, Cyan, Magenta, Red), .. Coloured(player, Green, Red, Yellow)]));
    }

    /// <param name="clockwise">For the first of several ways.</param>
    static IEnumerable<MarkedPath> Coloured(Verdict? verdict, SKColor astray, SKColor clockwise, SKColor way) =>
        verdict is not { Ways: [.. var others, var last] } ? []
        : [new(verdict.extraPath, astray), .. others.Select(other => new MarkedPath(other, clockwise)), new(last, way)];

    IEnumerator<Wait> Show(MarkedPath[] paths)
    {
        var toast = editor.ToastPopup;
        try
        {
            (toast.popupTxt, toast.Visible) = ("Finding Path..", true);
            foreach (var marked in paths.Where(marked => marked.Path.Count > 0))
            {
                yield return Pause;
                Paths.Add(marked);
                editor.Table.Object.Changed();
            }
        }
        finally { toast.Visible = false; }
    }
}
