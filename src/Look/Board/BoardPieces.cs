using System.Numerics;
using static Windlings.Look.Colour;

namespace Windlings.Look;

/// <summary>What moves, breathes or can be taken. Each piece is drawn round a point, in the size that suits the board.</summary>
public sealed partial class BoardPainter
{
    readonly float body = board.Body;

    /// <summary>The player's windling.</summary>
    /// <param name="squash">0 round, 1 as flat as when it bumps into a wall.</param>
    public void DrawToken(SKCanvas canvas, SKPoint at, Shape shape, float tilt = 0,
        float scale = 1, float squash = 0, Feeling feeling = Feeling.Calm)
    {
        float radius = body * (board.Pattern == BoardPattern.Hexagons ? .42f : .385f) * scale;
        canvas.Save();
        canvas.Translate(at.X, at.Y - body * .04f);
        if (squash != 0) canvas.Scale(1 + .08f * squash, 1 - .08f * squash, 0, radius);
        Shapes.Draw(canvas, shape, 0, 0, radius, theme, tilt, feeling);
        canvas.Restore();
    }

    /// <summary>What a windling trails, along a line that is measured as the board is.</summary>
    /// <inheritdoc cref="Ribbon.Lay"/>
    public void DrawRibbon(SKCanvas canvas, Ribbon ribbon, ReadOnlySpan<Vector2> line, float width = 1, float glint = -1, float turned = 0) =>
        ribbon.Lay(canvas, line, body, theme, width, glint, turned: turned);

    static readonly SKPoint[] Petals = [.. Enumerable.Range(0, 10).Select(i => Paper.Polar(default, .265f, i * 36 + 18))];

    /// <summary>Home is a flower with the windling's own shape cut through its middle.</summary>
    /// <param name="breath">-1 to 1.</param>
    public void DrawHome(SKCanvas canvas, SKPoint at, Shape shape, float breath = 0)
    {
        var petal = theme.RibbonHead;
        canvas.Save();
        canvas.Translate(at);
        canvas.Scale(cell * (1 + .05f * breath) * (board.Pattern == BoardPattern.Squares ? 1 : .92f));
        foreach (var p in Petals) canvas.Dot(p.X, p.Y + .04f, .105f, petal.Mix(theme.Shade, .45f));
        for (int i = 0; i < Petals.Length; i++) canvas.Dot(Petals[i].X, Petals[i].Y, .105f, i % 2 == 0 ? petal.Mix(SKColors.White, .16f) : petal);
        canvas.Dot(0, 0, .265f, Rgb(0xFFF4DC));
        canvas.Translate(0, .015f);
        canvas.Scale(.175f);
        var hole = Shapes.Body(shape);
        canvas.DrawPath(hole, Paper.Fill(theme.Shade.Mix(SKColors.Black, .25f)));
        canvas.ClipTo(hole);
        canvas.Translate(0, .26f);
        canvas.DrawPath(hole, Paper.Fill(theme.Shade.Mix(petal, .35f)));
        canvas.Restore();
    }

    /// <summary>The flower's petals as they close over a windling that is home.</summary>
    /// <param name="closed">0 open, 1 shut.</param>
    public void DrawClosing(SKCanvas canvas, SKPoint at, float closed)
    {
        canvas.Save();
        canvas.Translate(at);
        canvas.Scale(cell);
        for (int i = 0; i < Petals.Length; i++)
        {
            float near = 1 - .62f * closed;
            canvas.Dot(Petals[i].X * near, Petals[i].Y * near, .105f + .13f * closed,
                i % 2 == 0 ? theme.RibbonHead.Mix(SKColors.White, .16f) : theme.RibbonHead);
        }
        canvas.Restore();
    }

    // ---------- ways ----------

    static readonly SKPath Chevrons = Paper.Keep("M-.17,-.14 L-.03,0 L-.17,.14 M.05,-.14 L.19,0 L.05,.14"),
        Head = Paper.Keep("M-.11,-.12 L.13,0 L-.11,.12 L-.04,0 Z");

    /// <summary>Two chevrons between two tiles of the way that a hint shows.</summary>
    /// <param name="strength">1 for the next step, less further on.</param>
    public void DrawHint(SKCanvas canvas, SKPoint at, float degrees, float strength = 1)
    {
        canvas.Save();
        canvas.Translate(at.X, at.Y + cell * .035f);
        canvas.Scale(cell);
        canvas.RotateDegrees(degrees);
        canvas.DrawPath(Chevrons, Paper.Line(theme.Shade.Alpha(.40f * strength), .075f)); // keeps them readable on ice
        canvas.Restore();
        canvas.Save();
        canvas.Translate(at);
        canvas.Scale(cell);
        canvas.RotateDegrees(degrees);
        canvas.DrawPath(Chevrons, Paper.Line(theme.RibbonHead.Alpha(strength), .075f));
        canvas.Restore();
    }

    /// <summary>The chevrons of a whole way, from the third tile on, fading with the distance.</summary>
    public void DrawHints(SKCanvas canvas, ReadOnlySpan<int> way)
    {
        for (int i = 2; i < way.Length; i++)
        {
            SKPoint from = board.Centres[way[i - 1]], to = board.Centres[way[i]];
            DrawHint(canvas, new((from.X + to.X) / 2, (from.Y + to.Y) / 2),
                MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI, .95f - .72f * i / way.Length);
        }
    }

    /// <summary>An arrow beside the windling: a swipe this way leads on.</summary>
    /// <param name="onRibbon">The way back is only pressed into the silk.</param>
    /// <param name="isBright">There, too, it is to be seen at once.</param>
    public void DrawWayOn(SKCanvas canvas, SKPoint windling, float degrees, bool onRibbon = false, bool isBright = false)
    {
        var colour = !onRibbon ? theme.RibbonHead : isBright ? theme.Floor : theme.RibbonHead.Mix(theme.Shade, .3f);
        canvas.Save();
        canvas.Translate(Paper.Polar(windling, cell * .74f, degrees));
        canvas.Scale(cell);
        canvas.RotateDegrees(degrees);
        if (onRibbon) canvas.Scale(.7f);
        else canvas.DrawPath(Head, Paper.Line(theme.Floor, .14f));
        canvas.DrawPath(Head, Paper.Line(colour, .06f));
        canvas.DrawPath(Head, Paper.Fill(colour));
        canvas.Restore();
    }

    // ---------- creatures and coins ----------

    public void DrawWhirl(SKCanvas canvas, SKPoint at, int pair, float turn = 0) => Creatures.Whirl(canvas, at, body * .37f, pair, turn);

    public void DrawBurr(SKCanvas canvas, SKPoint at, float roll = 0, int kind = 0) => Creatures.Burr(canvas, at, body * .335f, roll, kind);

    /// <summary>The beat a burr walks: a dotted line. It stands still, and goes on the board's picture.</summary>
    public void DrawBeat(SKCanvas canvas, SKPath beat) =>
        canvas.DrawPath(beat, Paper.Dashed(Rgb(0x7A3E8E).Alpha(theme.Dark ? .8f : .45f), cell * .07f, cell * .001f, cell * .25f));

    public void DrawPod(SKCanvas canvas, SKPoint at, float degrees, float recoil = 0) => Creatures.Pod(canvas, at, body * .38f, degrees, recoil);

    public void DrawSpinner(SKCanvas canvas, SKPoint at, float turn) => Creatures.Spinner(canvas, at, body * .27f, turn);

    public void DrawCoin(SKCanvas canvas, SKPoint at, float scale = 1) => Treasures.Coin(canvas, at.X, at.Y, cell * .52f * scale);
}
