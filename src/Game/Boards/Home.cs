using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Boards;

/// <summary>The flower that every level leads to. On bonus levels a gift lies in it.</summary>
public sealed class Home(BoardView view) : Piece(view)
{
    const int Petals = 14;
    float closed, burst;

    protected override double Beat => closed == 0 ? 1 / 15.0 : 1 / 60.0;
    public override float Reach => burst > 0 ? 1.5f : .6f;

    /// <summary>Rings run out from it, for those who don't know yet where to go.</summary>
    public bool Beckons { get; set; }

    /// <summary>Shows itself at the beginning of a level.</summary>
    public void Appear()
    {
        (Object.Active, Object.Scale, Object.Alpha) = (true, 2, 0);
        Object.ScaleTo(1, .3);
        Object.FadeTo(1, .2);
    }

    /// <summary>A windling is home: the petals close over it and, after 0.7 seconds, burst.</summary>
    public void Receive()
    {
        Beckons = false;
        Object.MoveTo(View.Pieces, keepPlace: false);
        Object.Number(.5, 0, 1, v => closed = v).With(Ease.InOutSine);
        Object.Number(1.2, 0, 1, v => burst = v).After(.7).With(Ease.OutCubic);
    }

    protected override void Paint(SKCanvas canvas, SKPoint at, BoardPainter painter)
    {
        var theme = View.Theme;
        float breath = MathF.Sin(Round(1.6) * MathF.Tau);
        if (Beckons)
            foreach (float far in (float[])[Round(1.6), (Round(1.6) + .5f) % 1])
                canvas.DrawCircle(at, .36f + .4f * far, Paper.Line(theme.RibbonHead.Alpha(.7f * (1 - far)), .06f));
        if (burst == 0)
        {
            painter.DrawHome(canvas, at, View.Kind, breath);
            if (View.Board.isBonusLevel) Treasures.Gift(canvas, at.X, at.Y - .04f, .40f * (1 + .04f * breath));
            canvas.Scale(1 + .4f * closed, 1 + .4f * closed, at.X, at.Y);
            if (closed > 0) painter.DrawClosing(canvas, at, closed);
            return;
        }
        for (int i = 0; i < Petals; i++)
        {
            var petal = Paper.Polar(at, (.3f + .25f * (i % 3)) * (.4f + 1.6f * burst), i * 360f / Petals + 40 * burst);
            petal.Y += .5f * burst * burst;
            float size = .13f * (1 - burst * burst);
            canvas.DrawOval(petal.X, petal.Y, size, size * MathF.Abs(MathF.Cos(i + 7 * burst)), Paper.Fill(i % 2 == 0 ? theme.RibbonHead : theme.RibbonTail));
        }
    }
}
