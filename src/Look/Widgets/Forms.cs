using System.Globalization;

namespace Windlings.Look;

public static partial class Widgets
{
    const float FieldMargin = 26;

    /// <summary>A place to type several lines. What doesn't fit moves out at the top, so that the caret stays in sight.</summary>
    public static void FieldOfLines(SKCanvas canvas, SKRect r, string text, bool active, float size, bool wrong,
        Press press, int behindCaret)
    {
        FieldGround(canvas, r, active, wrong, press);
        var rows = RowsOfField(text, r.Width, size);
        float leading = size * Text.Leading, left = r.Left + FieldMargin;
        int caret = text.Length - behindCaret, caretRow = rows.FindLastIndex(row => row.Start.Value <= caret);
        int room = Math.Max(1, (int)((r.Height - 36) / leading)), first = active ? Math.Max(0, caretRow + 1 - room) : 0;
        for (int i = first; i < Math.Min(rows.Count, first + room); i++)
        {
            float y = r.Top + 20 + (i - first + .5f) * leading;
            Text.Draw(canvas, text[rows[i]], left, y, size, Ui.Ink, SKTextAlign.Left);
            if (active && i == caretRow) Caret(canvas, left + Text.Measure(text[rows[i].Start..caret], size), y, size);
        }
        if (press.HasFocus) Focus(canvas, r, 22);
    }

    /// <summary>Where its rows begin and end. The blank or line break between two belongs to neither.</summary>
    public static List<Range> RowsOfField(string text, float width, float size)
    {
        var rows = new List<Range>();
        int start = 0, blank = -1;
        float used = 0;
        for (int i = 0, length; i < text.Length; i += length)
        {
            length = StringInfo.GetNextTextElementLength(text, i);
            if (text[i] == ' ') blank = i;
            if (text[i] == '\n') Break(i, i + 1);
            else if ((used += Text.Measure(text.Substring(i, length), size)) > width - 2 * FieldMargin && i > start)
            {
                if (blank > start) Break(blank, blank + 1);
                else Break(i, i);
                (i, length) = (start, 0);
            }
        }
        rows.Add(start..text.Length);
        return rows;

        void Break(int end, int next)
        {
            rows.Add(start..end);
            (start, used) = (next, 0);
        }
    }

    /// <summary>A field whose text is chosen from a list.</summary>
    public static void Dropdown(SKCanvas canvas, SKRect r, string text, bool open, bool hint, bool wrong, Press press = default)
    {
        FieldGround(canvas, r, open, wrong, press);
        Text.Draw(canvas, text, r.Left + FieldMargin, r.MidY, 24, hint ? Ui.InkSoft : Ui.Ink, SKTextAlign.Left, maxWidth: r.Width - 96);
        Icons.Draw(canvas, "down", r.Right - 38, r.MidY, 30, Ui.Ink);
        if (press.HasFocus) Focus(canvas, r, 22);
    }

    /// <summary>The name of a field, and on the same line what is wrong with it.</summary>
    public static void FieldLabel(SKCanvas canvas, SKRect r, string name, string? miss)
    {
        float width = miss == null ? 0 : Math.Min(Text.Measure(miss, 19), r.Width * .52f);
        Text.Draw(canvas, name, r.Left + 4, r.MidY, 22, Ui.Ink, SKTextAlign.Left, maxWidth: r.Width - width - 48);
        if (miss == null) return;
        Text.Draw(canvas, miss, r.Right - 4, r.MidY, 19, Ui.Coral, SKTextAlign.Right, maxWidth: r.Width * .52f);
        Icons.Draw(canvas, "info", r.Right - width - 22, r.MidY, 26, Ui.Coral);
    }

    static void FieldGround(SKCanvas canvas, SKRect r, bool active, bool wrong, Press press)
    {
        using var field = Paper.Squircle(r, 22);
        canvas.DrawPath(field, Paper.Fill(press.IsOff ? Ui.PaperDeep : SKColors.White));
        Paper.EdgeLight(canvas, field, Ui.PaperSide.Alpha(.9f), 4);
        canvas.DrawPath(field, Paper.Line(active ? Ui.Sky : wrong ? Ui.Coral : Ui.PaperSide, active || wrong ? 4 : 2.5f));
    }

    static void Caret(SKCanvas canvas, float x, float y, float size) =>
        canvas.DrawLine(x + 1, y - size * .6f, x + 1, y + size * .6f, Paper.Line(Ui.Sky, 3));
}
