using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// A creature that wanders through its part of the maze, at a steady speed and round every bend. In each door it decides where
/// it goes after the next cell.
/// </summary>
public sealed class Burr(BoardView board, Enemy enemy) : Drawn
{
    /// <summary>The cells that it comes from, crosses and goes to.</summary>
    readonly Cell[] way = new Cell[3];
    readonly Track track = new(cutsShort: false);      // its short tracks must meet in the doors
    float roll;

    public EnemyWalk Walk { get; } = new(board.Board, enemy);

    /// <summary>Which of the sisters it is.</summary>
    public int Kind { get; set; }
    public override float Reach => .3f;

    protected override void OnCreated() => Object.With(new Body(Rules.Reach.Hazard));

    /// <summary>It begins anew wherever it was.</summary>
    protected override void OnShown()
    {
        Object.Position = board.At(Walk.Cell);
        Object.Scale = 0;
        Object.ScaleTo(1, .22).With(Ease.OutBack);
        Run(Wander());
    }

    IEnumerator<Wait> Wander()
    {
        if (enemy.speed <= 0 || Walk.Next(World.Chance) == Walk.Cell) yield break;
        yield return Hazards.Waking;
        way[1] = Walk.Cell;
        way[2] = Walk.Next(World.Chance);
        track.Lay(board.Board, new ArraySegment<Cell>(way, 1, 2));
        float at = 0, end = track.Mark(1) / 2;
        for (double before = Object.Clock.Now; ;)
        {
            yield return Wait.Frame;
            at += enemy.speed * Pace.CellsPerSpeed * (float)(Object.Clock.Now - before);
            before = Object.Clock.Now;
            while (at >= end)
            {
                at -= end;
                Walk.MoveTo(way[2]);
                (way[0], way[1], way[2]) = (way[1], way[2], Walk.Next(World.Chance));
                track.Lay(board.Board, way);
                at += track.Mark(1) / 2;
                end = (track.Mark(1) + track.Mark(2)) / 2;
            }
            GoTo(track.After(at).At);
        }
    }

    void GoTo(Vector2 at)
    {
        var step = at * new Vector2(1, -1) - Object.Position;
        float sideways = board.Lying ? step.Y : step.X;
        roll += step.Length() / .335f * (sideways < 0 ? -1 : 1) * 180 / MathF.PI;
        Object.Position += step;
        Object.Changed();
    }

    public override void Paint(SKCanvas canvas, Vector2 size) =>
        board.Painter.DrawBurr(canvas, new(size.X / 2, size.Y / 2), roll, Kind);
}
