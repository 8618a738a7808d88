using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Boards;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>
/// The ribbon behind a token: it lies where the token flew and winds back where the token returns. It keeps the pieces it is cut
/// in, so that most of it is ready in every frame. While the token rests, a light runs along it now and then.
/// </summary>
public sealed class Silk(BoardView board, Attire? attire = null) : Drawn
{
    /// <summary>How far from its track a change may show: by its width, and as its last bend settles.</summary>
    const float Loose = .7f;

    readonly Track track = new();
    readonly List<Cell> way = [];

    /// <summary>One for each piece: a teleporter cuts the ribbon.</summary>
    readonly List<Ribbon> ribbons = [];
    readonly List<Vector2> line = [];

    /// <summary>How much of the track it covers, and how much it covered when its colours were last spread over it.</summary>
    float until, dyed;

    /// <summary>All that may show of it on the screen.</summary>
    SKRect covered;
    Vector2 low;
    Glint glint = null!;

    Attire Worn => attire ?? board.Attire;

    protected override void OnCreated()
    {
        (low, var high) = board.Board.Geometry.Bounds();
        Object.Place = BoardView.Between(low, high);
        glint = board.Marks.Add("glint").With(new Glint(this));
    }

    protected override void OnDestroyed()
    {
        glint.Object.Destroy();
        foreach (var ribbon in ribbons) ribbon.Dispose();
    }

    /// <summary>Lies where the token has been until now.</summary>
    public void Follow(Token token)
    {
        var cells = token.Trail.CurruntTraversedPath;
        bool back = token.Ahead.Length > 0 && cells.Count > 1 && cells[^2] == token.Ahead[0];
        way.Clear();
        way.AddRange(cells);
        if (!back) way.AddRange(token.Ahead);
        track.Lay(board.Board, way);
        int at = cells.Count - 1;
        float here = track.Mark(at);
        if (token.Ahead.Length > 0) here += token.Progress * (track.Mark(back ? at - 1 : at + 1) - here);
        glint.Object.Active = !token.IsMoving;
        if (token.IsMoving) Grow(here);
        else Reel(here);
    }

    /// <summary>A loop that the token has closed and flown past. It winds up and is gone.</summary>
    public static void WindUp(BoardView board, Attire? attire, IReadOnlyList<Cell> loop)
    {
        var silk = board.Marks.Add("loop").With(new Silk(board, attire));
        silk.Object.Order = 0;
        silk.glint.Object.Active = false;
        silk.track.Lay(board.Board, loop);
        silk.Reel(silk.track.Length);
        silk.Object.Number(.3, silk.until, 0, silk.Reel).With(Ease.InQuad).Then(silk.Object.Destroy);
    }

    /// <summary>Where the piece begins that the token trails.</summary>
    float LastStart => track.Lengths[track.Piece(track.PieceCount - 1).Start.Value];

    /// <summary>Only its head is painted anew. The rest stays on the screen as it is, until the length has changed by a tenth.</summary>
    void Grow(float to)
    {
        if (MathF.Abs(to - dyed) > .1f * (to - LastStart))
        {
            Reel(to);
            return;
        }
        var head = Around(track.After(to).At, MathF.Abs(to - until) + Loose);
        until = to;
        covered.Union(head);
        Object.Changed(head);
    }

    /// <summary>Shows so much of it, in all its colours.</summary>
    void Reel(float to)
    {
        Object.Changed(covered);
        until = dyed = to;
        covered = Around(track.Points[0], Loose);
        foreach (var point in track.Points[..(track.Next(to) + 1)]) covered.Union(Around(point, Loose));
        Object.Changed(covered);
    }

    SKRect Around(Vector2 point, float reach) => SKRect.Create(point.X - low.X - reach, point.Y - low.Y - reach, 2 * reach, 2 * reach);

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Translate(-low.X, -low.Y);
        for (int piece = 0; piece < track.PieceCount; piece++) Paint(canvas, piece);
    }

    void Paint(SKCanvas canvas, int piece)
    {
        var (first, count) = track.Piece(piece).GetOffsetAndLength(track.Points.Length);
        if (track.Lengths[first] >= until) return;
        if (ribbons.Count == piece) ribbons.Add(new());
        int end = Math.Min(first + count, track.Next(until));
        line.Clear();
        line.AddRange(track.Points[first..end]);
        if (end < first + count) line.Add(track.After(until).At);
        ribbons[piece].Span = piece == track.PieceCount - 1 ? dyed - LastStart : 0;
        Worn.Painter.DrawRibbon(canvas, ribbons[piece], CollectionsMarshal.AsSpan(line), Worn.RibbonWidth, turned: board.Lying ? -90 : 0);
    }

    /// <summary>The light that runs along the last piece: a few veils of white, each shorter than the one below.</summary>
    sealed class Glint(Silk silk) : Drawn
    {
        const double Every = 4;
        const float Speed = 16, Length = 1;
        const int Veils = 4;

        float at, start;

        public override float Reach => .2f;

        protected override void OnShown() => Run(Shine());
        protected override void OnHidden() => at = 0;

        IEnumerator<Wait> Shine()
        {
            for (; ; )
            {
                yield return Every;
                start = silk.LastStart + Length;
                double begun = Object.Clock.Now;
                for (at = start; at < silk.until - Length; at = start + (float)(Object.Clock.Now - begun) * Speed)
                {
                    var middle = silk.track.After(at).At;
                    Object.Place = BoardView.Between(middle - new Vector2(Length), middle + new Vector2(Length));
                    Changed();
                    yield return Wait.Frame;
                }
                at = 0;
                Changed();
            }
        }

        public override void Paint(SKCanvas canvas, Vector2 size)
        {
            if (at == 0) return;
            var track = silk.track;
            var middle = track.After(at).At;
            canvas.Translate(Length - middle.X, Length - middle.Y);
            float strength = Math.Min(1, Math.Min(at - start, silk.until - Length - at) + .2f);
            for (int veil = 1; veil <= Veils; veil++)
            {
                using var path = new SKPathBuilder();
                float far = Length * veil / Veils;
                path.MoveTo(track.After(at - far).At);
                for (int i = track.Next(at - far); i < track.Next(at + far); i++) path.LineTo(track.Points[i]);
                using var light = path.Detach();
                canvas.DrawPath(light, Paper.Line(SKColors.White.Alpha(.16f * strength), .2f * silk.Worn.RibbonWidth));
            }
        }
    }
}
