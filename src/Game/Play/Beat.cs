using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>Where a burr may walk: a dotted line through its part of the maze. A glow can run along it, away from the burr.</summary>
public sealed class Beat(BoardView board, Burr burr) : Drawn
{
    /// <summary>The dots, and the cell of the area that each belongs to.</summary>
    readonly List<(Vector2 At, Cell Cell)> dots = [];
    readonly Dictionary<Cell, int> order = [];
    Vector2 low, high;
    float glow = -1;

    public override float Reach => .1f;

    protected override void OnCreated()
    {
        var track = new Track();
        var area = burr.Walk.Area.ToHashSet();
        foreach (var cell in area)
        {
            dots.Add((board.Board.Geometry.Centre(cell), cell));
            foreach (var side in Directions.All)
            {
                if (!board.Board.Leads(cell, side) || !area.Contains(board.Board.Behind(cell, side))) continue;
                track.Lay(board.Board, [cell, board.Board.Behind(cell, side)]);
                int count = (int)MathF.Round(track.Length * 4);
                for (int i = 1; i <= count / 2; i++)        // the other half belongs to the neighbour
                    if (2 * i < count || cell.X < board.Board.Behind(cell, side).X || cell.Y < board.Board.Behind(cell, side).Y)
                        dots.Add((track.After(track.Length * i / count).At, cell));
            }
        }
        (low, high) = (dots.Aggregate(dots[0].At, (a, d) => Vector2.Min(a, d.At)), dots.Aggregate(dots[0].At, (a, d) => Vector2.Max(a, d.At)));
        Object.Place = BoardView.Between(low, high);
    }

    /// <summary>Lights up cell by cell, the nearest to the burr first.</summary>
    public void Glow()
    {
        var from = board.Board.Geometry.Centre(burr.Walk.Cell);
        order.Clear();
        foreach (var cell in burr.Walk.Area.OrderBy(cell => Vector2.Distance(from, board.Board.Geometry.Centre(cell)))) order[cell] = order.Count;
        Object.Kill();
        float end = order.Count + Tail;
        Object.Number(end / 60, 0, end, at => { glow = at; Object.Changed(); }).Then(() => { glow = -1; Changed(); });
    }

    /// <summary>How many cells glow at a time.</summary>
    const float Tail = 12;

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Translate(-low.X, -low.Y);
        var seen = SKRect.Inflate(canvas.LocalClipBounds, .1f, .1f);
        var colour = new SKColor(0x7A, 0x3E, 0x8E);
        foreach (var (at, cell) in dots)
        {
            if (!seen.Contains(at.X, at.Y)) continue;
            float light = glow < 0 ? 0 : glow - order[cell];
            light = light is > 0 and < Tail ? MathF.Sin(light / Tail * MathF.PI) : 0;
            canvas.DrawCircle(at.X, at.Y, .035f + .025f * light, Paper.Fill(colour.Alpha((board.Theme.Dark ? .8f : .45f) + .2f * light)));
        }
    }
}
