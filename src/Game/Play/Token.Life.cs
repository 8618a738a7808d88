using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Play;

/// <summary>How the windling feels its way: it leans, stretches and squashes, breathes, blinks, and is cold on ice.</summary>
public sealed partial class Token
{
    const float MostLean = 12, Stretch = .06f, Squash = .08f;

    /// <summary>Seconds by which its body follows the way.</summary>
    const float Lag = .04f;

    float tilt, stretch;
    Vector2 axis = Vector2.UnitX, lastFrost;
    bool blinks;

    public override float Reach => .35f;

    public Feeling Feeling { get; set { field = value; Object.Changed(); } }

    /// <summary>A light round it says that nothing can touch it now.</summary>
    public bool Glows { get; set { field = value; Object.Changed(); } }

    /// <summary>Leans into the bend ahead and grows longer in flight.</summary>
    void Lean(Vector2 heading, Vector2 soon, float seconds)
    {
        float turn = heading.X * soon.Y - heading.Y * soon.X, caughtUp = 1 - MathF.Exp(-seconds / Lag);
        tilt += (MostLean * turn - tilt) * caughtUp;
        stretch += (Stretch - stretch) * caughtUp;
        axis = board.OnScreen(heading);
        Changed();
    }

    /// <summary>Where it stops it is flat for a moment.</summary>
    void Land()
    {
        float lean = tilt;
        Object.Number(.12, 1, 0, t =>
        {
            (stretch, tilt) = (-Squash * MathF.Sin(t * MathF.PI), lean * t);
            Changed();
        }).Named("land");
    }

    /// <summary>At home it makes itself small under the petals, and jumps out when they burst.</summary>
    public void Nestle()
    {
        Feeling = Feeling.Happy;
        Object.ScaleTo(.6f, .4).With(Ease.InOutSine);
        Object.ScaleTo(1, .35).After(.7).With(Ease.OutBackBy(3));
    }

    /// <summary>On ice it leaves a star of frost every half cell.</summary>
    void Frost(Vector2 at)
    {
        if (!board.Board.IsIce(Cell) || Vector2.DistanceSquared(at, lastFrost) < .25f) return;
        lastFrost = at;
        FrostStar.Leave(board, at);
    }

    IEnumerator<Wait> Live()
    {
        for (double nextBlink = Object.Clock.Now + 2; ;)
        {
            yield return Object.Clock.ToBeat(1 / 30.0);
            blinks = Object.Clock.Now > nextBlink;
            if (Object.Clock.Now > nextBlink + .12) nextBlink = Object.Clock.Now + 2 + 3 * World.Chance.NextDouble();
            if (!IsMoving) Changed();
        }
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        float beat = (float)(Object.Clock.Now % 2.4 / 2.4) * MathF.Tau, breath = IsMoving ? 0 : .015f * MathF.Sin(beat);
        float turn = MathF.Atan2(axis.Y, axis.X) * 180 / MathF.PI;
        canvas.Translate(size.X / 2, size.Y / 2);
        if (Glows)
            for (int ring = 0; ring < 2; ring++)
                canvas.DrawCircle(0, 0, .5f + .04f * MathF.Sin(beat * 4 + ring),
                    Paper.Line(board.Theme.RibbonTail.Alpha(.3f + .2f * MathF.Sin(beat * 4)), .12f - .07f * ring));
        canvas.RotateDegrees(turn);
        canvas.Scale(1 + stretch, 1 - stretch);
        canvas.RotateDegrees(-turn);
        canvas.Scale(1 - breath, 1 + breath);
        var worn = attire ?? board.Attire;
        var feeling = blinks && !IsMoving && Feeling == Feeling.Calm ? Feeling.Happy : Feeling;
        worn.Painter.DrawToken(canvas, default, worn.Kind, tilt, worn.Size, feeling: feeling);
    }
}
