using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// The wind spirit. It flies a walk that is settled already, and tells of every cell it reaches; whoever hears that may end
/// the walk there.
/// </summary>
public sealed class Token(BoardView board) : Drawn
{
    const double RunUp = .09, ShrinkIn = .18, GrowOut = .22;

    readonly Track track = new();
    Routine? flight;

    public override float Reach => .3f;

    /// <summary>The cell it stands on, or reached last.</summary>
    public Cell Cell { get; private set; }
    public bool IsMoving { get; private set; }

    /// <summary>The cells it came by.</summary>
    public Trail Trail { get; } = new();

    /// <summary>The cells that it flies to next, and how much of the way to the first of them is behind it.</summary>
    public ReadOnlySpan<Cell> Ahead => ahead.AsSpan(0, aheadCount);
    public float Progress { get; private set; }

    readonly Cell[] ahead = new Cell[2];
    int aheadCount;

    /// <summary>It has got to a cell of its walk.</summary>
    public Signal<Step> Reached { get; } = new();

    /// <summary>Its walk is over.</summary>
    public Signal<Cell> Rested { get; } = new();

    /// <summary>Something has touched it.</summary>
    public Signal<Body> Touched => body.Touches;
    Body body = null!;

    /// <summary>What it trails.</summary>
    public Silk? Ribbon { get; set; }

    protected override void OnCreated() => body = Object.With(new Body(Rules.Reach.Token));
    protected override void OnShown() => Run(Live());

    // ---------- motion ----------

    /// <summary>Puts it on a cell, with nothing behind it but what lay there before.</summary>
    public void StandOn(Cell cell)
    {
        Stop();
        Cell = cell;
        Trail.Reach(cell);
        Object.Position = board.At(cell);
        body.Jumped();
        Ribbon?.Follow();
    }

    public void Fly(Walk walk)
    {
        if (walk.IsEmpty) return;
        IsMoving = true;
        flight = Run(Flight(walk.Steps));
    }

    /// <summary>Ends the walk where it is. <see cref="Cell"/> is the cell it reached last.</summary>
    public void Stop()
    {
        flight?.Stop();
        flight = null;
        IsMoving = false;
    }

    IEnumerator<Wait> Flight(IReadOnlyList<Step> steps)
    {
        for (int next = 0; next < steps.Count;)
        {
            if (steps[next].Jumps)
            {
                Object.ScaleTo(0, ShrinkIn).With(Ease.InCubic);
                yield return ShrinkIn;
                Object.Position = board.At(steps[next].Cell);
                body.Jumped();
                Arrive(steps, next++);
                Object.ScaleTo(1, GrowOut).With(Ease.OutBack);
                yield return GrowOut;
                if (!IsMoving) yield break;
                continue;
            }

            int first = next;
            track.Lay(board.Board, [Cell, .. steps.Skip(first).TakeWhile(step => !step.Jumps).Select(step => step.Cell)]);
            LookAhead(steps, next);
            double begun = Object.Clock.Now, before = begun;
            bool slides = board.Board.IsIce(Cell) || first > 0;
            for (float way = 0; way < track.Length;)
            {
                yield return Wait.Frame;
                double now = Object.Clock.Now;
                float speed = slides ? 1 : .5f + .5f * (float)Math.Min(1, (now - begun) / RunUp);
                way = MathF.Min(track.Length, way + speed * Pace.Token * (float)(now - before));
                before = now;
                Follow(way, next - first);
                while (next < steps.Count && !steps[next].Jumps && way >= track.Mark(next - first + 1) - 1e-4f)
                {
                    Arrive(steps, next++);
                    if (!IsMoving) yield break;
                    Follow(way, next - first);
                }
            }
        }
        IsMoving = false;
        Squash(-.08f);
        Rested.Raise(Cell);
    }

    void Arrive(IReadOnlyList<Step> steps, int at)
    {
        Cell = steps[at].Cell;
        Trail.Reach(Cell);
        LookAhead(steps, at + 1);
        Reached.Raise(steps[at]);
    }

    void LookAhead(IReadOnlyList<Step> steps, int next)
    {
        Progress = 0;
        for (aheadCount = 0; aheadCount < ahead.Length && next < steps.Count && !steps[next].Jumps; next++) ahead[aheadCount++] = steps[next].Cell;
    }

    void Follow(float way, int leg)
    {
        var (at, heading) = track.After(way);
        if (aheadCount > 0)
        {
            float from = track.Mark(leg), to = track.Mark(leg + 1);
            Progress = Math.Clamp((way - from) / (to - from), 0, 1);
        }
        Object.Position = at * new Vector2(1, -1);
        Lean(heading, track.After(way + .4f).Heading);
        Ribbon?.Follow();
    }

    // ---------- life ----------

    float tilt, squash;
    Vector2 axis = Vector2.UnitX;

    /// <summary>Leans into the bend ahead and grows longer in flight.</summary>
    void Lean(Vector2 heading, Vector2 soon)
    {
        float turn = heading.X * soon.Y - heading.Y * soon.X;
        tilt += (12 * turn - tilt) * .4f;
        squash += (.06f - squash) * .4f;
        axis = board.Lying ? new(heading.Y, -heading.X) : heading;
        Object.Changed();
    }

    /// <summary>Along its last heading; it swings back.</summary>
    void Squash(float by)
    {
        Object.Kill("squash");
        Object.Number(.12, by, 0, v => { squash = v; tilt *= .7f; Object.Changed(); }).With(Ease.OutBack).Named("squash");
    }

    /// <summary>At rest it breathes.</summary>
    IEnumerator<Wait> Live()
    {
        for (; ; )
        {
            yield return 1 / 30.0;
            if (!IsMoving) Object.Changed();
        }
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        float breath = IsMoving ? 0 : .015f * MathF.Sin((float)(Object.Clock.Now * Math.Tau / 2.4)), turn = MathF.Atan2(axis.Y, axis.X) * 180 / MathF.PI;
        canvas.Translate(size.X / 2, size.Y / 2);
        canvas.RotateDegrees(turn);
        canvas.Scale(1 + squash, 1 - squash);
        canvas.RotateDegrees(-turn);
        canvas.Scale(1 - breath, 1 + breath);
        Shapes.Draw(canvas, board.Kind, 0, -.04f * board.Body, board.Body * (board.Board.Design == BoardDesign.Hexa ? .42f : .385f), board.Theme, tilt);
    }
}
