using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>The wind spirit. It flies a walk that is settled already, and tells of every cell it reaches.</summary>
public sealed class Token(BoardView board) : Drawn
{
    public override float Reach => .2f;

    /// <summary>The cell it stands on, or reached last.</summary>
    public Cell Cell { get; private set; }
    public bool IsMoving { get; private set; }

    /// <summary>It has got to a cell of its walk. Whoever hears it may stop the walk there.</summary>
    public Signal<Step> Reached { get; } = new();

    /// <summary>Its walk is over.</summary>
    public Signal<Cell> Rested { get; } = new();

    public void StandOn(Cell cell)
    {
        Stop();
        Cell = cell;
        Object.Position = board.At(cell);
    }

    public void Fly(Walk walk)
    {
        if (walk.IsEmpty) return;
        IsMoving = true;
        flight = Run(Flight(walk));
    }

    Routine? flight;

    /// <summary>Ends the walk at the cell it reached last.</summary>
    public void Stop()
    {
        flight?.Stop();
        flight = null;
        Object.Kill("flight");
        IsMoving = false;
    }

    IEnumerator<Wait> Flight(Walk walk)
    {
        foreach (var step in walk.Steps)
        {
            var to = board.At(step.Cell);
            if (!step.Jumps)
            {
                double seconds = 1 / Pace.Token;
                Object.MoveTo(to, seconds).Named("flight");
                yield return seconds;
            }
            Object.Position = to;
            Cell = step.Cell;
            Reached.Raise(step);
        }
        IsMoving = false;
        Rested.Raise(Cell);
    }

    public override void Paint(SKCanvas canvas, Vector2 size) =>
        Shapes.Draw(canvas, Shapes.Kind.Drop, size.X / 2, size.Y / 2, .385f, Themes.Dawn.RibbonHead, Themes.Dawn.Shade);
}
