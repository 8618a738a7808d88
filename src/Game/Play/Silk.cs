using System.Numerics;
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
    const float Grain = 64;     // the ribbon is drawn in units as fine as pixels

    readonly Track track = new();
    readonly List<Cell> way = [];
    float until;
    SKRect area;

    public override float Reach => .25f;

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

        Vector2 low = track.Points[0], high = low;
        for (int i = 0; i <= track.Next(until); i++) (low, high) = (Vector2.Min(low, track.Points[i]), Vector2.Max(high, track.Points[i]));
        area = new(low.X, low.Y, high.X, high.Y);
        Object.Kept = !token.IsMoving;
        Object.Place = Place.At(SKRect.Create(area.Left + .5f, area.Top + .5f, area.Width, area.Height));
        Object.Changed();
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Translate(-area.Left, -area.Top);
        canvas.Scale(1 / Grain);
        for (int piece = 0; piece < track.Pieces.Count; piece++)
        {
            int first = track.Pieces[piece], end = piece + 1 < track.Pieces.Count ? track.Pieces[piece + 1] : track.Points.Count;
            if (track.Lengths[first] > until) return;
            using var line = new SKPathBuilder();
            line.MoveTo(track.Points[first].X * Grain, track.Points[first].Y * Grain);
            int i = first + 1;
            for (; i < end && track.Lengths[i] <= until; i++) line.LineTo(track.Points[i].X * Grain, track.Points[i].Y * Grain);
            if (i < end)
            {
                var head = track.After(until).At * Grain;
                line.LineTo(head.X, head.Y);
            }
            using var path = line.Detach();
            Ribbon.Draw(canvas, path, Grain, board.Theme);
        }
    }
}
