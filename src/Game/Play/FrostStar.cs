using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;

namespace Windlings.Game.Play;

/// <summary>A star of frost that stays on the ice for a moment.</summary>
sealed class FrostStar : Drawn
{
    static readonly SKPath Star = Paper.Svg("M0,-1 V1 M-.87,-.5 L.87,.5 M-.87,.5 L.87,-.5");

    public override float Reach => .2f;

    public static void Leave(BoardView board, Vector2 at)
    {
        var o = board.Marks.Add("frost");
        o.Place = BoardView.Between(at, at) with { Degrees = board.World.Chance.Next(60) };
        o.With(new FrostStar());
    }

    protected override void OnCreated()
    {
        Object.Scale = .3f;
        Object.ScaleTo(1, .2).With(Ease.OutBack);
        Object.FadeTo(0, .5).After(.25).Then(Object.Destroy);
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(.14f);
        canvas.DrawPath(Star, Paper.Line(new SKColor(0x7F, 0xC4, 0xE4), .45f));
        canvas.DrawPath(Star, Paper.Line(SKColors.White, .22f));
    }
}
