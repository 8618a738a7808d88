using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// The ribbon behind a token: it lies where the token flew and winds back where the token returns. While the token rests it is
/// a kept picture.
/// </summary>
public sealed class Silk(BoardView board, Token token) : Drawn
{
    readonly Track track = new();
    readonly List<Cell> way = [];

    /// <summary>One for each piece: a teleporter cuts the ribbon.</summary>
    readonly List<Ribbon> ribbons = [];
    readonly List<Vector2> line = [];
    float until;
    Vector2 low;

    public override float Reach => .25f;

    protected override void OnDestroyed()
    {
        foreach (var ribbon in ribbons) ribbon.Dispose();
    }

    /// <summary>Lies where the token has been until now.</summary>
    public void Follow()
    {
        var cells = token.Trail.Cells;
        bool back = token.Ahead.Length > 0 && cells.Count > 1 && cells[^2] == token.Ahead[0];
        way.Clear();
        way.AddRange(cells);
        if (!back) way.AddRange(token.Ahead);
        track.Lay(board.Board, way);
        int at = cells.Count - 1;
        until = track.Mark(at);
        if (token.Ahead.Length > 0) until += token.Progress * (track.Mark(back ? at - 1 : at + 1) - until);
        while (ribbons.Count < track.PieceCount) ribbons.Add(new());

        Vector2 high = low = track.Points[0];
        foreach (var point in track.Points[..(track.Next(until) + 1)]) (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        Object.Kept = !token.IsMoving;
        Object.Place = BoardView.Between(low, high);
        Object.Changed();
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Translate(-low.X, -low.Y);
        for (int piece = 0; piece < track.PieceCount; piece++)
        {
            var (first, count) = track.Piece(piece).GetOffsetAndLength(track.Points.Length);
            if (track.Lengths[first] >= until) return;
            int end = Math.Min(first + count, track.Next(until));
            line.Clear();
            line.AddRange(track.Points[first..end]);
            if (end < first + count) line.Add(track.After(until).At);
            board.Painter.DrawRibbon(canvas, ribbons[piece], CollectionsMarshal.AsSpan(line), turned: board.Lying ? -90 : 0);
        }
    }
}
