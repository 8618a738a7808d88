using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Boards;

/// <summary>Wind that gathers on a cell, closer and closer, before a windling shows there.</summary>
sealed class Gust(BoardView view, double seconds) : Drawn
{
    const int Curls = 3;
    float gathered;

    public override float Reach => 1.4f;

    protected override void OnShown() =>
        Object.Number(seconds, 0, 1, t => { gathered = t; Changed(); }).Then(Object.Destroy);

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        float near = Ease.InOutSine(gathered), radius = 1.8f - 1.55f * near, strength = MathF.Min(1, 4 * MathF.Min(gathered, 1 - gathered));
        for (int i = 0; i < Curls; i++)
        {
            var colour = view.Theme.RibbonTail.Mix(view.Theme.RibbonHead, (i + near) / Curls);
            float r = radius * (1 - .16f * i);
            canvas.DrawArc(new(.5f - r, .5f - r, .5f + r, .5f + r), i * 360 / Curls + 540 * near, 130 - 40 * near, false,
                Paper.Line(colour.Alpha(strength), .14f - .04f * near));
        }
    }
}
