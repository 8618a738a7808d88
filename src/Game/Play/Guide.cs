using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// Marks on the cells of a way: arrows that a hint lays out one by one, or small dots where a swipe leads. They vanish as the
/// token gets there.
/// </summary>
public sealed class Guide(BoardView board) : Drawn
{
    readonly List<(Vector2 At, float Degrees)> marks = [];
    Vector2 low;
    int passed;
    float laid;
    bool dots;

    public override float Reach => .3f;

    /// <summary>Marks all cells of a way but the first, within some seconds. Each arrow points to the next cell.</summary>
    public void Show(Walk walk, bool dots, double seconds)
    {
        Hide();
        if (walk.IsEmpty) return;
        var (steps, geometry) = (walk.Steps, board.Board.Geometry);
        marks.Clear();
        bool zigzags = board.Board.LevelBoardDesign == BoardDesign.Triangle;       // there the marks keep to the corridor's middle
        var before = geometry.Centre(walk.From);
        for (int i = 0; i < steps.Count; i++)
        {
            var at = geometry.Centre(steps[i].Cell);
            if (i + 1 == steps.Count || steps[i + 1].Jumps) Mark(at, at - before);
            else if (!steps[i].Jumps && zigzags) Mark((before + 2 * at + Next(i)) / 4, Next(i) - before);
            else Mark(at, Next(i) - at);
            before = at;
        }
        Vector2 high = low = marks[0].At;
        foreach (var (at, _) in marks) (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
        (this.dots, passed, laid) = (dots, 0, 0);
        Object.Place = BoardView.Between(low, high);
        Object.Active = true;
        Object.Number(seconds, 0, marks.Count, v => { laid = v; Changed(); });

        Vector2 Next(int i) => geometry.Centre(steps[i + 1].Cell);
        void Mark(Vector2 at, Vector2 heading) => marks.Add((at, MathF.Atan2(heading.Y, heading.X) * 180 / MathF.PI));
    }

    /// <summary>The token has reached one more cell.</summary>
    public void Pass()
    {
        if (passed == marks.Count) return;
        var at = marks[passed++].At - low;
        Object.Changed(SKRect.Create(at.X - Reach, at.Y - Reach, 2 * Reach, 2 * Reach));
    }

    public void Hide()
    {
        Object.Kill();
        Object.Alpha = 1;
        Object.Active = false;
    }

    public void Fade() => Object.FadeTo(0, .4).Then(Hide);

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Translate(-low.X, -low.Y);
        var seen = SKRect.Inflate(canvas.LocalClipBounds, Reach, Reach);
        for (int i = passed; i < marks.Count && i < laid; i++)
        {
            var (at, degrees) = marks[i];
            if (!seen.Contains(at.X, at.Y)) continue;
            if (dots) canvas.DrawCircle(at.X, at.Y, .07f, Paper.Fill(board.Theme.RibbonHead.Alpha(.45f)));
            else board.Painter.DrawHint(canvas, new(at.X, at.Y), degrees, MathF.Min(1, laid - i) * (.95f - .5f * i / marks.Count));
        }
    }
}
