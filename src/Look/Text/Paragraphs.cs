namespace Windlings.Look;

public static partial class Text
{
    /// <summary>Breaks a text into as few lines as fit, all of about the same length: no word stands alone at the end.</summary>
    public static IReadOnlyList<string> Wrap(string text, float width, float size, Weight weight = Weight.Bold)
    {
        var lines = new List<string>();
        foreach (var part in text.Split('\n'))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var widths = Array.ConvertAll(words, word => Measure(word, size, weight));
            float space = Measure(" ", size, weight), narrow = widths.DefaultIfEmpty(0).Max(), wide = Math.Max(width, narrow);
            int count = Lines(widths, space, wide);
            // The narrowest column that needs no further line makes them even.
            while (wide - narrow > 1)
            {
                float half = (narrow + wide) / 2;
                if (Lines(widths, space, half) > count) narrow = half;
                else wide = half;
            }
            Lines(widths, space, wide, (from, to) => lines.Add(string.Join(' ', words, from, to - from)));
        }
        return lines;
    }

    /// <summary>Fills lines with words and counts them.</summary>
    static int Lines(float[] words, float space, float width, Action<int, int>? line = null)
    {
        int count = 1, from = 0;
        float at = 0;
        for (int i = 0; i < words.Length; i++)
        {
            if (i > from && at + space + words[i] > width)
            {
                line?.Invoke(from, i);
                (from, at) = (i, 0);
                count++;
            }
            at += (i > from ? space : 0) + words[i];
        }
        line?.Invoke(from, words.Length);
        return count;
    }

    /// <summary>How high a paragraph is.</summary>
    public static float Height(string text, float width, float size, Weight weight = Weight.Bold) => Wrap(text, width, size, weight).Count * size * Leading;

    /// <summary>Draws a text over as many lines as it takes. Returns where it ends.</summary>
    public static float Paragraph(SKCanvas canvas, string text, float x, float top, float width, float size, SKColor colour,
        SKTextAlign align = SKTextAlign.Center, Weight weight = Weight.Bold)
    {
        foreach (var line in Wrap(text, width, size, weight))
        {
            Draw(canvas, line, x, top + size * .62f, size, colour, align, weight, width);
            top += size * Leading;
        }
        return top;
    }

    /// <summary>Draws a text in the middle of a box. It shrinks until all its lines have room; what doesn't fit even then is cut.</summary>
    public static void Box(SKCanvas canvas, string text, SKRect box, float size, SKColor colour,
        SKTextAlign align = SKTextAlign.Center, Weight weight = Weight.Bold, float least = Smallest)
    {
        while (size > least && Height(text, box.Width, size, weight) > box.Height) size = Math.Max(least, size - 1);
        var lines = Wrap(text, box.Width, size, weight);
        int room = Math.Max(1, (int)(box.Height / (size * Leading) + .01f));
        if (lines.Count > room)
        {
            misfit?.Invoke(text);
            lines = [.. lines.Take(room - 1), lines[room - 1] + "…"];
        }
        float x = align switch { SKTextAlign.Left => box.Left, SKTextAlign.Right => box.Right, _ => box.MidX };
        float y = box.MidY - (lines.Count - 1) * size * Leading / 2;
        foreach (var line in lines)
        {
            Draw(canvas, line, x, y, size, colour, align, weight, box.Width, least);
            y += size * Leading;
        }
    }
}
