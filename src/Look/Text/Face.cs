using System.Diagnostics.CodeAnalysis;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp.HarfBuzz;

namespace Windlings.Look;

/// <summary>One font, for drawing and for shaping. It never changes, so all threads share it.</summary>
[SuppressMessage("Design", "CA1001", Justification = "Fonts are kept as long as the program runs.")]
sealed class Face
{
    /// <summary>Shaping counts in these parts of the type size.</summary>
    const int Units = 1024;

    readonly SKTypeface typeface;
    readonly SKFont letters;
    readonly Lazy<Font> shaper;

    public Face(SKTypeface typeface)
    {
        this.typeface = typeface;
        letters = new SKFont(typeface);
        shaper = new(MakeShaper);
    }

    Font MakeShaper()
    {
        using var data = typeface.OpenStream(out int index).ToHarfBuzzBlob();
        using var face = new HarfBuzzSharp.Face(data, index);
        var font = new Font(face);
        font.SetScale(Units, Units);
        font.SetFunctionsOpenType();
        return font;
    }

    public bool Has(Rune letter) => letters.ContainsGlyph(letter.Value);

    public SKFont Font(float size) =>
        new(typeface, size) { Subpixel = true, LinearMetrics = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None };

    /// <summary>Letters become glyphs with their places in a type size of 1. Returns how far they reach.</summary>
    public float Shape(ReadOnlySpan<char> text, out ushort[] glyphs, out SKPoint[] places)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        var font = shaper.Value;
        font.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        glyphs = new ushort[infos.Length];
        places = new SKPoint[infos.Length];
        bool tight = buffer.Script == Script.Latin || buffer.Script == Script.Cyrillic;
        float x = 0;
        for (int i = 0; i < infos.Length; i++)
        {
            glyphs[i] = (ushort)infos[i].Codepoint;
            places[i] = new((x + positions[i].XOffset) / Units, -positions[i].YOffset / (float)Units);
            // Letters may move together but not apart: Nunito leaves a hole between the first two letters of our own name.
            x += tight ? Math.Min(positions[i].XAdvance, font.GetHorizontalGlyphAdvance(infos[i].Codepoint)) : positions[i].XAdvance;
        }
        return x / Units;
    }
}
