using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;

namespace Windlings.Game.Play;

/// <summary>Scraps of paper that fly apart and are gone.</summary>
public sealed class Scraps(SKColor[] colours, int count, float reach, double seconds) : Drawn
{
    float flown, turn;

    public override float Reach => reach;

    public static void Fly(BoardView board, Vector2 from, SKColor[] colours, int count, float reach, double seconds) =>
        Fly(board.Pieces, Place.Middle(.2f, .2f) with { Position = from }, colours, count, reach, seconds);

    /// <param name="from">Its scale is what a cell would be there.</param>
    public static void Fly(SceneObject layer, Place from, SKColor[] colours, int count, float reach, double seconds)
    {
        var o = layer.Add("scraps");
        o.Place = from;
        o.With(new Scraps(colours, count, reach, seconds));
    }

    protected override void OnCreated()
    {
        turn = World.Chance.NextSingle() * 360;
        Object.Number(seconds, 0, 1, v => { flown = v; Object.Changed(); }).Then(Object.Destroy);
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        float far = Ease.OutCubic(flown) * reach, small = 1 - flown * flown;
        canvas.Translate(size.X / 2, size.Y / 2);
        canvas.RotateDegrees(turn);
        for (int i = 0; i < count; i++)
        {
            canvas.RotateDegrees(360f / count);
            int kind = i * 7 % 5;       // no two neighbours fly alike
            canvas.Save();
            canvas.Translate(far * (.6f + .1f * kind), 0);
            canvas.RotateDegrees(flown * (kind - 2) * 200);
            float w = (.07f + .012f * kind) * small, h = .05f * small;
            canvas.DrawRect(-w, -h, 2 * w, 2 * h, Paper.Fill(colours[i % colours.Length]));
            canvas.Restore();
        }
    }
}
