using System.Globalization;
using System.Text;

namespace Windlings.Look;

/// <summary>A line of text, shaped once for all sizes. Letters that one font lacks come from another.</summary>
sealed class Line
{
    readonly record struct Run(Face Face, ushort[] Glyphs, SKPoint[] Places, float At);

    /// <summary>Lines are asked for again and again, to measure and to draw; a full book is thrown away.</summary>
    const int Most = 600;
    [ThreadStatic] static Dictionary<(string, Weight), Line>? book;

    readonly List<Run> runs = [];

    /// <summary>In a type size of 1.</summary>
    public float Width { get; private set; }

    public static Line Of(string text, Weight weight)
    {
        book ??= [];
        if (book.TryGetValue((text, weight), out var line)) return line;
        if (book.Count >= Most) book.Clear();
        return book[(text, weight)] = new Line(text, weight);
    }

    Line(string text, Weight weight)
    {
        bool devanagari = text.AsSpan().IndexOfAnyInRange('\u0900', '\u097F') >= 0;
        Face? face = null;
        int from = 0, at = 0;
        foreach (var letter in text.EnumerateRunes())
        {
            var next = face != null && Follows(letter) ? face : Fonts.For(letter, weight, devanagari);
            if (next != face && face != null)
            {
                Add(face, text.AsSpan(from, at - from));
                from = at;
            }
            face = next;
            at += letter.Utf16SequenceLength;
        }
        if (face != null) Add(face, text.AsSpan(from));
    }

    /// <summary>Spaces, accents and joiners belong to what stands before them.</summary>
    static bool Follows(Rune letter) => letter.Value == ' '
        || Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.Format;

    void Add(Face face, ReadOnlySpan<char> text)
    {
        float width = face.Shape(text, out var glyphs, out var places);
        runs.Add(new(face, glyphs, places, Width));
        Width += width;
    }

    public void Draw(SKCanvas canvas, float left, float baseline, float size, SKPaint paint)
    {
        using var builder = new SKTextBlobBuilder();
        foreach (var run in runs)
        {
            using var font = run.Face.Font(size);
            var places = new SKPoint[run.Places.Length];
            for (int i = 0; i < places.Length; i++) places[i] = new((run.At + run.Places[i].X) * size, run.Places[i].Y * size);
            builder.AddPositionedRun(run.Glyphs, font, places);
        }
        using var blob = builder.Build();
        if (blob != null) canvas.DrawText(blob, left, baseline, paint);
    }
}
