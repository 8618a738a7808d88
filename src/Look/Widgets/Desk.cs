using static Windlings.Look.Colour;

namespace Windlings.Look;

/// <summary>
/// Small parts for the level editor, a work tool: small type, close rows, one quiet ground; colour only for what is chosen (blue)
/// and for saving (yellow).
/// </summary>
public static class Desk
{
    public static readonly SKColor Ground = Rgb(0xE9E4DC), Bar = Rgb(0xF7F4EE), Edge = Rgb(0xCFC7BB);

    /// <summary>A key with a sign, a word and what is set now. One that opens another panel has an arrow.</summary>
    public static void Key(SKCanvas canvas, SKRect r, string? icon, string label, bool chosen = false, bool main = false,
        bool centred = false, string? value = null, bool opens = false, Press press = default)
    {
        var (face, side, ink) = press.IsOff ? (Ui.Off, Ui.OffSide, Ui.OffInk)
            : chosen ? (Ui.Sky, Ui.SkySide, SKColors.White)
            : main ? (Ui.Sun, Ui.SunSide, Ui.Ink)
            : (SKColors.White, Edge, Ui.Ink);
        float sink = 2 * press.Depth, y = r.MidY + sink;
        Widgets.Well(canvas, new(r.Left, r.Top + 3, r.Right, r.Bottom + 3), 11, side);
        Widgets.Well(canvas, new(r.Left, r.Top + sink, r.Right, r.Bottom + sink), 11, face);
        float sign = icon == null ? 0 : 24, gap = icon != null && label != "" ? 8 : 0;
        float x = centred ? r.MidX - (sign + gap + Text.Measure(label, 18)) / 2 : r.Left + 12;
        if (icon != null) Icons.Draw(canvas, icon, x + 12, y, 24, ink);
        float end = r.Right - (opens ? 32 : 12);
        if (value != null) Text.Draw(canvas, value, end, y, 17, chosen ? ink : Ui.InkSoft, SKTextAlign.Right);
        if (opens) Icons.Draw(canvas, "next", r.Right - 17, y, 18, ink.Alpha(.75f));
        x += sign + gap;
        Text.Draw(canvas, label, x, y, 18, ink, SKTextAlign.Left, maxWidth: end - x - (value == null ? -6 : Text.Measure(value, 17) + 8));
        if (press.HasFocus) Widgets.Focus(canvas, r, 11);
    }

    /// <summary>A number to type.</summary>
    /// <param name="behindCaret">While it is typed, how many letters follow the caret; less than none if all are marked.</param>
    public static void Number(SKCanvas canvas, SKRect r, string value, bool active = false, int? behindCaret = null)
    {
        canvas.DrawRoundRect(r, 8, 8, Paper.Fill(SKColors.White));
        canvas.DrawRoundRect(r, 8, 8, Paper.Line(active ? Ui.Sky : Edge, active ? 3 : 2));
        float width = Text.Measure(value, 19, Weight.Black), room = r.Width - 8;
        if (behindCaret is not { } behind)
        {
            Text.Draw(canvas, value, r.MidX, r.MidY, 19, Ui.Ink, weight: Weight.Black, maxWidth: room);
            return;
        }
        float caret = Text.Measure(value[..^Math.Max(0, behind)], 19, Weight.Black);
        float left = width <= room ? r.MidX - width / 2 : r.Left + 3 - Math.Max(0, caret - room);      // the caret stays in sight
        canvas.Save();
        canvas.ClipRect(SKRect.Inflate(r, -2, 0));
        if (behind < 0) canvas.DrawRect(left - 2, r.MidY - 12, width + 4, 24, Paper.Fill(Ui.Sky.Alpha(.25f)));
        else canvas.DrawLine(left + caret + 1, r.MidY - 10, left + caret + 1, r.MidY + 10, Paper.Line(Ui.Sky, 2));
        Text.Draw(canvas, value, left, r.MidY, 19, Ui.Ink, SKTextAlign.Left, Weight.Black);
        canvas.Restore();
    }

    /// <summary>The paper of a small window, with its title.</summary>
    public static void Card(SKCanvas canvas, SKRect r, string title)
    {
        Paper.Shadow(canvas, r, 16, 7, Ui.Shadow);
        Widgets.Well(canvas, r, 16, SKColors.White);
        Text.Draw(canvas, title, r.Left + 16, r.Top + 25, 20, Ui.Ink, SKTextAlign.Left, Weight.Black, r.Width - 60);
    }

    /// <summary>One tile of a pattern; of rings, one at twelve o'clock.</summary>
    public static SKPath Tile(SKPoint at, float radius, BoardPattern pattern)
    {
        if (pattern == BoardPattern.Rings) return Paper.Placed("M-.92,-.5 Q0,-.95 .92,-.5 L.48,.7 Q0,.46 -.48,.7 Z", at.X, at.Y, radius);
        (int corners, float first) = pattern switch { BoardPattern.Squares => (4, 45), BoardPattern.Hexagons => (6, -90), _ => (3, -90) };
        return Paper.Polygon([.. Enumerable.Range(0, corners).Select(i => Paper.Polar(at, radius, first + i * 360f / corners))]);
    }

    /// <summary>A number on the corner of a piece.</summary>
    public static void Badge(SKCanvas canvas, SKPoint piece, float cell, string number)
    {
        SKPoint at = new(piece.X + cell * .27f, piece.Y - cell * .27f);
        canvas.DrawCircle(at, cell * .17f, Paper.Fill(Ui.Ink));
        Text.Draw(canvas, number, at.X, at.Y, cell * (number.Length > 2 ? .15f : .22f), SKColors.White, weight: Weight.Black);
    }

    /// <summary>A letter on the board that marks a place: the start, a rival's start.</summary>
    public static void Flag(SKCanvas canvas, SKPoint at, float cell, string letter, SKColor colour)
    {
        canvas.DrawCircle(at, cell * .30f, Paper.Fill(colour));
        Text.Draw(canvas, letter, at.X, at.Y, cell * .36f, SKColors.White, weight: Weight.Black);
    }

    /// <summary>A cut-out tile.</summary>
    public static void Hole(SKCanvas canvas, SKPoint at, float cell) =>
        Icons.Draw(canvas, "close", at.X, at.Y, cell * .5f, Edge.Mix(Ui.Ink, .25f));
}
