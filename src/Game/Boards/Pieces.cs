using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Boards;

/// <summary>Something that lies on a cell and never stands quite still.</summary>
public abstract class Piece(BoardView view) : Drawn
{
    /// <summary>Seconds from one picture to the next: small motions need few.</summary>
    protected virtual double Beat => 1 / 30.0;

    protected BoardView View => view;
    public override float Reach => .2f;

    /// <summary>Goes from 0 to 1 in so many seconds, again and again.</summary>
    protected float Round(double seconds) => (float)(Object.Clock.Now % seconds / seconds);

    protected override void OnShown() => Run(Live());

    IEnumerator<Wait> Live()
    {
        for (; ; )
        {
            yield return Object.Clock.ToBeat(Beat);
            Changed();
        }
    }

    public sealed override void Paint(SKCanvas canvas, Vector2 size) => Paint(canvas, new SKPoint(size.X / 2, size.Y / 2), view.Painter);

    protected abstract void Paint(SKCanvas canvas, SKPoint at, BoardPainter painter);
}

/// <summary>One end of a teleporter. Both ends wear the same sign.</summary>
sealed class TeleporterScript(BoardView view, int pair) : Piece(view)
{
    float blown = 1;

    protected override void OnShown()
    {
        base.OnShown();
        Object.Scale = 0;
        Object.ScaleTo(1, .22).With(Ease.OutBack);
    }

    /// <summary>A windling goes in or comes out.</summary>
    public void Blow() => Object.Number(.6, 0, 1, v => blown = v).With(Ease.OutCubic);

    protected override void Paint(SKCanvas canvas, SKPoint at, BoardPainter painter)
    {
        float grown = 1 + .16f * MathF.Sin(blown * MathF.PI);
        canvas.Scale(grown, grown, at.X, at.Y);
        painter.DrawWhirl(canvas, at, pair, 360 * (Round(3) + blown));
    }
}

/// <summary>A coin that waits to be taken. Now and then it turns and catches the light.</summary>
public sealed class Coin(BoardView view) : Drawn
{
    const double Turn = .5;
    float turned, gone;

    public override float Reach => gone > 0 ? .6f : 0;

    protected override void OnShown() => Run(Live());

    IEnumerator<Wait> Live()
    {
        // Coins beside each other don't turn together.
        yield return (Object.Position.X * 1.7 + Object.Position.Y * 2.3 + 1000) % 4;
        for (; ; )
        {
            Object.Number(Turn, 0, 1, v => { turned = v; Changed(); });
            yield return 4;
        }
    }

    /// <summary>It jumps up, bursts into light and is gone.</summary>
    public void Take()
    {
        Object.Name = "taken coin";     // who comes back at once finds none on its cell
        Object.Number(.4, 0, 1, v => { gone = v; Changed(); }).Then(Object.Destroy);
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        var at = new SKPoint(size.X / 2, size.Y / 2);
        if (gone > 0) canvas.DrawCircle(at, .2f + .5f * gone, Paper.Line(Ui.Sun.Alpha(1 - gone), .12f * (1 - gone)));
        canvas.Translate(0, -.45f * Ease.OutCubic(gone));
        canvas.Scale(MathF.Max(.08f, MathF.Abs(MathF.Cos(turned * MathF.PI))), 1, at.X, at.Y);
        view.Painter.DrawCoin(canvas, at, 1 - gone);
    }
}
