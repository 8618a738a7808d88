using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>Now and then the ice of a level catches the light, on one cell or another.</summary>
public sealed class IceRootScript(BoardView board) : Drawn
{
    const double Seconds = .5;
    const int LongestPause = 5;

    readonly Cell[] ice = [.. board.Board.allCells.Where(board.Board.IsIce)];
    float shine;

    protected override void OnCreated() => Object.Clips = true;

    protected override void OnShown()
    {
        if (ice.Length > 0) Run(Glint());
    }

    IEnumerator<Wait> Glint()
    {
        for (; ; )
        {
            var at = board.Board.Geometry.Centre(ice[World.Chance.Next(ice.Length)]);
            Object.Place = BoardView.Between(at - new Vector2(.38f), at + new Vector2(.38f));
            Object.Number(Seconds, 0, 1, v => { shine = v; Changed(); });
            yield return Seconds + World.Chance.Next(LongestPause);
        }
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (shine is 0 or 1) return;
        float x = (shine * 2 - .5f) * size.X;
        var light = SKColors.White.Alpha(.8f * MathF.Sin(shine * MathF.PI));
        canvas.DrawLine(x - .25f, size.Y, x + .25f, 0, Paper.Line(light, .12f));
        canvas.DrawLine(x - .45f, size.Y, x + .05f, 0, Paper.Line(light, .04f));
    }
}
