using System.Numerics;
using SkiaSharp;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Boards;

[Flags]
enum BoardLayers { Sheet = 1, Walls = 2, All = 3 }

/// <summary>
/// All that a picture of a board depends on. Pictures are drawn as they show in the window, turned before they are lit,
/// because the light always comes from above.
/// </summary>
/// <param name="Cell">Pixels for a cell.</param>
/// <param name="Area">What is drawn, in pixels from the middle of the board.</param>
sealed record BoardLook(Board Board, Theme Theme, bool Lying, float Cell, SKRectI Area, BoardLayers Layers = BoardLayers.All)
{
    /// <summary>How far the sheet and its shadow reach beyond the maze, in cells.</summary>
    public const float Reach = BoardView.Rim + .8f;

    /// <summary>A picture that lies in the sheet.</summary>
    public SKImage? Backdrop { get; init; }

    /// <summary>The whole board, as far as it has to be seen in a place.</summary>
    public static BoardLook Of(Board board, Theme theme, bool lying, float cell, SKRectI? seen = null, BoardLayers layers = BoardLayers.All)
    {
        var (low, high) = board.Geometry.Bounds();
        var (a, b) = (Turned(low, lying), Turned(high, lying));
        (low, high) = ((Vector2.Min(a, b) - new Vector2(Reach)) * cell, (Vector2.Max(a, b) + new Vector2(Reach)) * cell);
        var area = SKRectI.Ceiling(new SKRect(low.X, low.Y, high.X, high.Y), true);
        return new(board, theme, lying, cell, seen is { } part ? SKRectI.Intersect(area, part) : area, layers);
    }

    /// <summary>Where a point of the board lies when the board is turned, or not.</summary>
    public static Vector2 Turned(Vector2 point, bool lying) => lying ? new(point.Y, -point.X) : point;

    /// <summary>From the picture's pixels to the board's cells.</summary>
    public SKMatrix ToBoard
    {
        get
        {
            var matrix = SKMatrix.CreateScaleTranslation(1 / Cell, 1 / Cell, Area.Left / Cell, Area.Top / Cell);
            return Lying ? new SKMatrix(0, -1, 0, 1, 0, 0, 0, 0, 1).PreConcat(matrix) : matrix;
        }
    }

    /// <summary>An empty picture of its size, on which the middle of the board is 0.</summary>
    public SKSurface Surface()
    {
        var size = new SKImageInfo(Math.Max(1, Area.Width), Math.Max(1, Area.Height), SKColorType.Bgra8888, SKAlphaType.Premul);
        var surface = SKSurface.Create(size);
        surface.Canvas.Translate(-Area.Left, -Area.Top);
        return surface;
    }

    public SKImage Draw()
    {
        using var surface = Surface();
        var canvas = surface.Canvas;
        var painter = new BoardPainter(Board.Shape().Placed(default, Cell, Lying), Theme);
        if (Layers.HasFlag(BoardLayers.Sheet))
        {
            painter.DrawSheet(canvas, Backdrop);
            painter.DrawIce(canvas, Enumerable.Range(0, Board.allCells.Length).Where(i => Board.IsIce(Board.allCells[i])));
            if (Board.lastStartPoint.Exists) painter.DrawStart(canvas, Board.IndexOf(Board.lastStartPoint));
        }
        if (Layers.HasFlag(BoardLayers.Walls)) painter.DrawWalls(canvas);
        return surface.Snapshot();
    }
}
