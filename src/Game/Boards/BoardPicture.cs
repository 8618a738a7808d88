using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Boards;

/// <summary>
/// What stands still on a board: the sheet, the ice and the walls, as one kept picture. While one looks closer at the board
/// that picture is drawn larger; where the eye rests, sheet and walls have pictures of their own, as sharp as the window.
/// </summary>
sealed class BoardPicture(BoardView view) : Drawn
{
    SlowPicture<BoardLook> whole = null!, sheet = null!, walls = null!;

    public override float Reach
    {
        get
        {
            var (low, high) = view.Board.Geometry.Bounds();
            return MathF.Max(MathF.Max(-low.X, -low.Y), MathF.Max(high.X, high.Y)) + BoardLook.Reach;
        }
    }

    protected override void OnCreated()
    {
        whole = new(this, look => look.Draw());
        sheet = new(this, look => look.Draw());
        walls = new(this, look => look.Draw());
    }

    /// <summary>Everything is drawn that the next moments show.</summary>
    public bool Ready => whole.Ready && sheet.Ready && walls.Ready;

    /// <param name="cell">Pixels for a cell when the whole board shows.</param>
    /// <param name="middle">Where the eye rests in the window.</param>
    /// <param name="at">The point of the board that lies there, so many times as large as usual.</param>
    public void Ask(float cell, SKPoint middle, Vector2 at, float times)
    {
        whole.Want(Look(cell));
        if (times == 1)
        {
            sheet.Leave();
            walls.Leave();
            return;
        }
        at = BoardLook.Turned(at, view.Lying) * cell * times;
        var window = SKRectI.Ceiling(SKRect.Create(at.X - middle.X, at.Y - middle.Y, World.View.Pixels.Width, World.View.Pixels.Height), true);
        sheet.Want(Look(cell * times, window, BoardLayers.Sheet));
        walls.Want(Look(cell * times, window, BoardLayers.Walls));
    }

    BoardLook Look(float cell, SKRectI? seen = null, BoardLayers layers = BoardLayers.All) =>
        BoardLook.Of(view.Board, view.Theme, view.Lying, cell, seen, layers) with { Backdrop = view.Backdrop };

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (entered == 0) return;
        canvas.Translate(size.X / 2, size.Y / 2);
        if (view.Rests && sheet.Get(out var near) is { } below && walls.Get(out var upper) is { } above
            && upper with { Layers = near.Layers } == near && Place(canvas, near) is (var exact, true))
        {
            var from = canvas.TotalMatrix.MapPoint(source.X, source.Y);
            canvas.SetMatrix(exact);
            PaintEntering(canvas, below, above, new(from.X - exact.TransX, from.Y - exact.TransY), near.Cell);
        }
        else if (whole.Get(out var look) is { } picture && look.Board == view.Board)
        {
            var (place, sharp) = Place(canvas, look);
            canvas.SetMatrix(place);
            canvas.DrawImage(picture, 0, 0, new SKSamplingOptions(sharp ? SKFilterMode.Nearest : SKFilterMode.Linear));
        }
    }

    /// <summary>Where a picture lies now, and whether each of its pixels is one of the window's.</summary>
    internal static (SKMatrix, bool) Place(SKCanvas canvas, BoardLook look)
    {
        var place = canvas.TotalMatrix.PreConcat(look.ToBoard);
        bool sharp = MathF.Abs(place.ScaleX - 1) < .0005f && MathF.Abs(place.SkewX) < .0005f;
        return (sharp ? SKMatrix.CreateTranslation(MathF.Round(place.TransX), MathF.Round(place.TransY)) : place, sharp);
    }

    // ---------- how it comes ----------

    const float SheetLands = .26f, WallsBegin = .08f, WallsStand = .5f, OneStands = .16f;
    const int Rings = 12;

    /// <summary>Seconds since the sheet began to drop in.</summary>
    float entered = WallsStand;
    Vector2 source;

    /// <summary>Nothing shows until it enters.</summary>
    public void Await() => Show(0);

    /// <summary>The sheet drops in, and the walls rise from it, those at a point first.</summary>
    public void Enter(Vector2 from)
    {
        source = from;
        Object.Number(WallsStand, 0, WallsStand, Show);
    }

    void Show(float seconds)
    {
        entered = seconds;
        Changed();
    }

    void PaintEntering(SKCanvas canvas, SKImage sheet, SKImage walls, SKPoint from, float cell)
    {
        float landed = Ease.OutCubic(MathF.Min(1, entered / SheetLands));
        canvas.Translate(0, MathF.Round((landed - 1) * cell));
        canvas.DrawImage(sheet, 0, 0, SKSamplingOptions.Default, Paper.Fill(SKColors.White.Alpha(landed)));

        // The wave takes all its time for the part that one sees.
        float nearest = SKPoint.Distance(from, new(Math.Clamp(from.X, 0, walls.Width), Math.Clamp(from.Y, 0, walls.Height)));
        float farthest = new SKPoint(MathF.Max(from.X, walls.Width - from.X), MathF.Max(from.Y, walls.Height - from.Y)).Length;
        float Radius(int ring) => float.Lerp(nearest, farthest, (float)ring / Rings);
        for (int inner = 0, outer; inner < Rings && Risen(inner) is var risen and > 0; inner = outer)
        {
            for (outer = inner + 1; outer < Rings && Risen(outer) == risen;) outer++;
            canvas.Save();
            if (outer - inner < Rings) ClipRing(canvas, from, Radius(inner), Radius(outer));
            canvas.DrawImage(walls, 0, MathF.Round((1 - Ease.OutBack(risen)) * .15f * cell),
                SKSamplingOptions.Default, Paper.Fill(SKColors.White.Alpha(risen)));
            canvas.Restore();
        }
    }

    /// <summary>How far the walls stand that lie in a ring round the point where they begin to rise.</summary>
    float Risen(int ring) => Math.Clamp((entered - WallsBegin - (WallsStand - WallsBegin - OneStands) * ring / (Rings - 1)) / OneStands, 0, 1);

    static void ClipRing(SKCanvas canvas, SKPoint middle, float inner, float outer)
    {
        using var circles = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        circles.AddCircle(middle.X, middle.Y, outer);
        if (inner > 0) circles.AddCircle(middle.X, middle.Y, inner);
        using var ring = circles.Detach();
        canvas.ClipPath(ring);
    }
}
