using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Boards;

/// <summary>
/// What stands still on a board: the sheet, the ice and the walls, as one kept picture. While one looks closer at the board
/// that picture is drawn larger; where the eye rests, sheet and walls have pictures of their own, as sharp as the window.
/// </summary>
sealed class BoardPicture(BoardView view) : Drawn
{
    SlowPicture<BoardLook> whole = null!, sheet = null!, walls = null!;

    public override float Reach => Reaching(view.Board.Geometry.Bounds());

    static float Reaching((Vector2 Low, Vector2 High) b) => MathF.Max(MathF.Max(-b.Low.X, -b.Low.Y), MathF.Max(b.High.X, b.High.Y)) + 1;

    protected override void OnCreated() => (whole, sheet, walls) = (new(this, look => look.Draw()), new(this, look => look.Draw()), new(this, look => look.Draw()));

    /// <summary>Everything is drawn that the next seconds show.</summary>
    public bool Ready => whole.Ready && sheet.Ready && walls.Ready;

    /// <param name="cell">Pixels for a cell when the whole board shows.</param>
    /// <param name="middle">Where the eye rests in the window.</param>
    /// <param name="at">The point of the board that lies there, so many times as large as usual.</param>
    public void Ask(float cell, SKPoint middle, Vector2 at, float times)
    {
        whole.Want(BoardLook.Of(view.Board, view.Theme, view.Lying, cell));
        if (times == 1)
        {
            sheet.Leave();
            walls.Leave();
            return;
        }
        at = BoardLook.Turned(at, view.Lying) * cell * times;
        var window = SKRectI.Ceiling(SKRect.Create(at.X - middle.X, at.Y - middle.Y, World.View.Pixels.Width, World.View.Pixels.Height), true);
        sheet.Want(BoardLook.Of(view.Board, view.Theme, view.Lying, cell * times, window, BoardLayers.Sheet));
        walls.Want(BoardLook.Of(view.Board, view.Theme, view.Lying, cell * times, window, BoardLayers.Walls));
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Translate(size.X / 2, size.Y / 2);
        if (sheet.Get(out var near) is { } below && walls.Get(out _) is { } above && Place(canvas, near) is (var exact, true))
        {
            canvas.SetMatrix(exact);
            canvas.DrawImage(below, 0, 0, SKSamplingOptions.Default);
            canvas.DrawImage(above, 0, 0, SKSamplingOptions.Default);
        }
        else if (whole.Get(out var look) is { } picture && look.Board == view.Board)
        {
            var (place, sharp) = Place(canvas, look);
            canvas.SetMatrix(place);
            canvas.DrawImage(picture, 0, 0, new SKSamplingOptions(sharp ? SKFilterMode.Nearest : SKFilterMode.Linear));
        }
    }

    /// <summary>Where a picture lies now, and whether each of its pixels is one of the window's.</summary>
    static (SKMatrix, bool) Place(SKCanvas canvas, BoardLook look)
    {
        var place = canvas.TotalMatrix.PreConcat(look.ToBoard);
        bool sharp = MathF.Abs(place.ScaleX - 1) < .0005f && MathF.Abs(place.SkewX) < .0005f;
        return (sharp ? SKMatrix.CreateTranslation(MathF.Round(place.TransX), MathF.Round(place.TransY)) : place, sharp);
    }
}
