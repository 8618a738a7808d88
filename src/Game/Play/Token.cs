using System.Numerics;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// The windling on the board. It flies a walk that is settled already, and tells of every cell it reaches; whoever hears that
/// may end the walk there.
/// </summary>
/// <param name="attire">Without one it wears what the player does.</param>
public sealed partial class Token(BoardView board, Attire? attire = null) : Drawn
{
    const double RunUp = .09, ShrinkIn = .18, GrowOut = .22;

    readonly Track track = new();
    readonly List<Cell> way = [];
    Routine? flight;
    Body body = null!;

    /// <summary>The cell it stands on, or reached last.</summary>
    public Cell Cell { get; private set; }
    public bool IsMoving { get; private set; }

    /// <summary>The cells it came by.</summary>
    public Trail Trail { get; } = new();

    /// <summary>What it trails.</summary>
    public Silk? Ribbon { get; set; }

    /// <summary>The next two cells of its walk, as far as there are any, and how much of the way to the first is behind it.</summary>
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

    protected override void OnCreated() => body = Object.With(new Body(Rules.Reach.Token));
    protected override void OnShown() => Run(Live());

    /// <summary>Puts it on a cell. What it trails winds back to there, if it has been there.</summary>
    public void StandOn(Cell cell)
    {
        Stop();
        Object.Kill();
        Object.Scale = 1;
        (tilt, stretch) = (0, 0);
        Feeling = Feeling.Calm;
        Jump(cell);
        Trail.TraversedPathProcess(cell);
        if (Ribbon == null) return;
        Ribbon.Object.Kill();
        Ribbon.Object.Alpha = 1;
        Ribbon.Follow(this);
    }

    public void Fly(Walk walk)
    {
        if (walk.IsEmpty) return;
        IsMoving = true;
        Object.Kill("land");
        flight = Run(Flight(walk.Steps));
    }

    /// <summary>Ends the walk where it is. <see cref="Cell"/> is the cell it reached last.</summary>
    public void Stop()
    {
        flight?.Stop();
        flight = null;
        IsMoving = false;
        aheadCount = 0;
    }

    IEnumerator<Wait> Flight(IReadOnlyList<Step> steps)
    {
        for (int next = 0; next < steps.Count;)
        {
            if (steps[next].Jumps)
            {
                board.Blow(Cell);
                Object.ScaleTo(0, ShrinkIn).With(Ease.InQuad);
                yield return ShrinkIn;
                Jump(steps[next].Cell);
                board.Blow(Cell);
                Arrive(steps, next++);
                Ribbon?.Follow(this);
                Object.ScaleTo(1, GrowOut).With(Ease.OutBack);
                yield return GrowOut;
                continue;
            }

            int first = next, end = next;
            way.Clear();
            way.Add(Cell);
            for (; end < steps.Count && !steps[end].Jumps; end++) way.Add(steps[end].Cell);
            track.Lay(board.Board, way);
            LookAhead(steps, next);
            double begun = Object.Clock.Now, before = begun;
            bool slides = board.Board.IsIce(Cell);
            for (float flown = 0; next < end;)
            {
                yield return Wait.Frame;
                double now = Object.Clock.Now;
                float seconds = (float)(now - before);
                float speed = slides ? 1 : .5f + .5f * (float)Math.Min(1, (now - begun) / RunUp);
                flown = MathF.Min(track.Length, flown + speed * Pace.Token * seconds);
                before = now;
                while (next < end && flown >= track.Mark(next - first + 1) - 1e-4f)
                {
                    Cell = steps[next].Cell;
                    Arrive(steps, next++);
                    if (!IsMoving) yield break;
                }
                Follow(flown, next - first, seconds);
            }
        }
        IsMoving = false;
        Land();
        Ribbon?.Follow(this);
        Rested.Raise(Cell);
    }

    void Jump(Cell to)
    {
        Cell = to;
        Object.Position = board.At(to);
        body.Jumped();
    }

    void Arrive(IReadOnlyList<Step> steps, int at)
    {
        if (Trail.LoopTo(Cell) is { Length: > 0 } loop) Silk.WindUp(board, attire, loop);
        Trail.TraversedPathProcess(Cell);
        LookAhead(steps, at + 1);
        Reached.Raise(steps[at]);
    }

    void LookAhead(IReadOnlyList<Step> steps, int next)
    {
        Progress = 0;
        for (aheadCount = 0; aheadCount < ahead.Length && next < steps.Count && !steps[next].Jumps; next++)
            ahead[aheadCount++] = steps[next].Cell;
    }

    /// <param name="leg">How many cells of the line are behind it.</param>
    void Follow(float flown, int leg, float seconds)
    {
        var (at, heading) = track.After(flown);
        if (aheadCount > 0) Progress = Math.Clamp((flown - track.Mark(leg)) / (track.Mark(leg + 1) - track.Mark(leg)), 0, 1);
        Object.Position = at * new Vector2(1, -1);
        Lean(heading, track.After(flown + .4f).Heading, seconds);
        Frost(at);
        Ribbon?.Follow(this);
    }
}
