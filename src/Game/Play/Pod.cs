using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>A seed pod on a wall. It waits, swells, shoots a spinner along its corridor, and waits again when that has burst.</summary>
public sealed class Pod(BoardView board, Trap trap) : Drawn
{
    Shot shot = null!;
    float swell, recoil;

    public override float Reach => .3f;

    protected override void OnCreated()
    {
        shot = board.Put("TrapShuriken", trap.Cell, new Shot(board, trap));
        Object.Position = Vector2.Lerp(shot.Object.Position, board.At(trap.Cell), .4f);
    }

    protected override void OnShown()
    {
        Object.Scale = 0;
        Object.ScaleTo(1, .22).With(Ease.OutBack);
        if (shot.Flies) Run(Fire());
    }

    protected override void OnHidden()
    {
        Object.Kill();
        (swell, recoil) = (0, 0);
        shot.Object.Active = false;
    }

    IEnumerator<Wait> Fire()
    {
        for (; ; )
        {
            yield return trap.Delay;
            Object.Number(Trap.Fuse, 0, 1, v => { swell = v; Object.Changed(); }).With(Ease.InQuad);
            yield return Trap.Fuse;
            Object.Kill();
            swell = 0;
            Object.Number(.3, 1, 0, v => { recoil = v; Object.Changed(); }).With(Ease.OutQuad);
            yield return shot.Fly();
        }
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        var aim = board.OnScreen(shot.Aim);
        canvas.Translate(size.X / 2 + swell * .03f * MathF.Sin(swell * 40), size.Y / 2);
        canvas.Scale(.85f + .13f * swell);
        board.Painter.DrawPod(canvas, default, MathF.Atan2(aim.Y, aim.X) * 180 / MathF.PI, recoil);
    }
}
