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
    Routine? firing;
    float swell, recoil;

    public override float Reach => .3f;

    protected override void OnCreated()
    {
        shot = board.Put("TrapShuriken", trap.cell, new Shot(board, trap));
        Object.Position = Vector2.Lerp(shot.Object.Position, board.At(trap.cell), .4f);
    }

    protected override void OnShown()
    {
        Object.Scale = 0;
        Object.ScaleTo(1, .22).With(Ease.OutBack);
        if (shot.Flies) firing = Run(TrapLoop());
    }

    protected override void OnHidden() => Cease();

    /// <summary>Its shot is gone, and no other comes until it is shown anew.</summary>
    public void Cease()
    {
        firing?.Stop();
        Object.Kill();
        (Object.Scale, swell, recoil) = (1, 0, 0);
        Changed();
        shot.Object.Active = false;
    }

    IEnumerator<Wait> TrapLoop()
    {
        yield return Hazards.Waking;
        for (; ; )
        {
            yield return trap.delay;
            Object.Number(Trap.Fuse, 0, 1, v => { swell = v; Object.Changed(); }).With(Ease.InQuad).Named("swell");
            yield return Trap.Fuse;
            Object.Kill("swell");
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
