using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Boards;

/// <summary>What stands still on a board: the sheet, the ice and the walls, drawn in cells round the board's middle.</summary>
sealed class BoardPicture(BoardView view) : Drawn
{
    public override float Reach => 40;

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Translate(size.X / 2, size.Y / 2);
        var theme = Themes.Dawn;
        var (low, high) = view.Board.Geometry.Bounds();
        using var floor = new SKPaint { Color = theme.Floor, IsAntialias = true };
        using var wall = new SKPaint { Color = theme.Wall, IsAntialias = true, IsStroke = true, StrokeWidth = .2f, StrokeCap = SKStrokeCap.Round };
        canvas.DrawRoundRect(new SKRect(low.X - .4f, low.Y - .4f, high.X + .4f, high.Y + .4f), .4f, .4f, floor);
        foreach (var line in view.Board.Geometry.Walls())
            if (line.Radius > 0) canvas.DrawArc(new(-line.Radius, -line.Radius, line.Radius, line.Radius), line.Start, line.Sweep, false, wall);
            else canvas.DrawLine(line.From.X, line.From.Y, line.To.X, line.To.Y, wall);
    }
}
