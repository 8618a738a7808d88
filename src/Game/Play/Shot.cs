using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>A paper spinner that flies from its pod's wall to the first wall in its way, and bursts there.</summary>
public sealed class Shot(BoardView board, Trap trap) : Drawn
{
    Vector2 from, to;

    /// <summary>On rings, how far it flies round the middle.</summary>
    float sweep, length;

    public override float Reach => .1f;

    /// <summary>Some pods only hang on their wall.</summary>
    public bool Flies => length > 0;

    /// <summary>Where it flies first, as the board is.</summary>
    public Vector2 Aim { get; private set; }

    protected override void OnCreated()
    {
        Object.Active = false;
        Object.With(new Body(Rules.Reach.Hazard));
        var geometry = board.Board.Geometry;
        var track = trap.Track(board.Board);
        from = geometry.Side(trap.cell, trap.dir.Wall()).Middle;
        Aim = geometry.Centre(trap.cell) - from;
        Object.Position = from * new Vector2(1, -1);
        if (track.Count == 0) return;
        to = geometry.Side(track[^1], trap.dir.Flight()).Middle;
        bool round = board.Board.LevelBoardDesign == BoardDesign.Circle && trap.dir.Flight() is Direction.Left or Direction.Right;
        sweep = round ? track.Count * MathF.Tau / board.Board.GetMazeRow(trap.cell.X) * (trap.dir.Flight() == Direction.Right ? 1 : -1) : 0;
        length = round ? MathF.Abs(sweep) * from.Length() : Vector2.Distance(from, to);
    }

    protected override void OnHidden() => Object.Kill();

    /// <summary>Sets out, and returns how many seconds it will take.</summary>
    public double Fly()
    {
        double seconds = length / (trap.speed * Pace.CellsPerSpeed);
        GoTo(0);
        Object.Active = true;
        Object.Scale = 0;
        Object.ScaleTo(1, .1);
        Object.Number(seconds, 0, 1, GoTo).Then(Burst);
        return seconds;
    }

    /// <summary>Its rim never enters a wall, so it can't touch anybody behind one.</summary>
    void GoTo(float part)
    {
        float rim = Rules.Reach.Hazard / length;
        part = Math.Clamp(part, rim, 1 - rim);
        Object.Position = (sweep == 0 ? Vector2.Lerp(from, to, part) : Vector2.Transform(from, Matrix3x2.CreateRotation(sweep * part))) * new Vector2(1, -1);
        Object.Changed();
    }

    void Burst()
    {
        PrefabSpawner.cannon_wall_blast(board, Object.Position);
        Object.Active = false;
    }

    public override void Paint(SKCanvas canvas, Vector2 size) =>
        board.Painter.DrawSpinner(canvas, new(size.X / 2, size.Y / 2), (float)(Object.Clock.Now * 540 % 360));
}
