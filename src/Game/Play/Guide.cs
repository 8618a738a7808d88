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
    readonly Track track = new();
    readonly List<(Vector2 At, float Degrees)> marks = [];
    Vector2 low;
    int passed;
    float laid;
    bool dots;

    public override float Reach => .3f;

    /// <summary>Marks all cells of a way but the first, within some seconds.</summary>
    public void Show(Walk walk, bool dots, double seconds)
    {
        Hide();
        Cell[] way = [walk.From, .. walk.Steps.Select(step => step.Cell)];
        if (way.Length < 2) return;
        track.Lay(board.Board, way);
        marks.Clear();
        for (int i = 1; i < way.Length; i++)
        {
            var (at, _) = track.After(track.Mark(i));
            var heading = track.After(track.Mark(i) + .2f).Heading;
            marks.Add((at, MathF.Atan2(heading.Y, heading.X) * 180 / MathF.PI));
        }
        Vector2 high = low = marks[0].At;
        foreach (var (at, _) in marks) (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
        (this.dots, passed, laid) = (dots, 0, 0);
        Object.Place = BoardView.Between(low, high);
        Object.Active = true;
        Object.Number(seconds, 0, marks.Count, v => { laid = v; Changed(); }).Named("lay");
    }

    /// <summary>The token has reached one more cell.</summary>
    public void Pass()
    {
        passed++;
        Changed();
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
        for (int i = passed; i < marks.Count && i < laid; i++)
        {
            var (at, degrees) = marks[i];
            if (dots) canvas.DrawCircle(at.X, at.Y, .07f, Paper.Fill(board.Theme.RibbonHead.Alpha(.45f)));
            else board.Painter.DrawHint(canvas, new(at.X, at.Y), degrees, MathF.Min(1, laid - i) * (.95f - .5f * i / marks.Count));
        }
    }
}
