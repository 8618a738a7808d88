using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A place in a free text and what is to stand there.</summary>
public readonly record struct TextFormation_Gorsel(string Key, string Value);

/// <summary>A text that stands free round the middle of its object. One that its language lacks shows nothing.</summary>
/// <param name="textFontSize">Its size before language and text have had their say.</param>
public sealed class LocaleText_Gorsel(float textFontSize) : Drawn
{
    public string TxtID { get; set; } = "";

    /// <summary>The width at which lines break; 0 for none.</summary>
    public float TextWrapWidth { get; set; }
    public SKColor Colour { get; init; } = Ui.Ink;

    /// <summary>What shows, and how large.</summary>
    public string text { get; private set; } = "";
    public float fontSize { get; private set; }

    static LocaleManager_Gorsel Language => LocaleManager_Gorsel.Instance;

    protected override void OnCreated() => Language.OnLocaleChangedEvent.Tell(this, _ => OnShown());
    protected override void OnShown() => SetLocaleTextID(TxtID, TextWrapWidth);

    /// <summary>Shows a text of the table with its places filled, one after the other.</summary>
    public void SetLocaleTextID(string id, float wrapWidth, params ReadOnlySpan<TextFormation_Gorsel> formations)
    {
        TxtID = id;
        SetLocaleString(Language.GetLocaleString(id) ?? "", id, wrapWidth, formations);
    }

    /// <summary>Shows any text, in the size that the table has for an id if one is given.</summary>
    public void SetLocaleString(string words, string id, float wrapWidth, params ReadOnlySpan<TextFormation_Gorsel> formations)
    {
        if (id != "") TxtID = id;
        foreach (var (key, value) in formations) words = words.Replace(key, value);
        fontSize = MathF.Round((int)(textFontSize * Language.currentLocaleScale / 100) * Language.ScaleFactor(id));
        TextWrapWidth = wrapWidth;
        text = wrapWidth == 0 ? words : WrapText(words);
        Changed();
    }

    /// <summary>Fills line after line; a word that is too long stands alone.</summary>
    string WrapText(string words)
    {
        var lines = new List<string>();
        foreach (var word in words.Split(' '))
            if (lines is [.., var last] && Width($"{last} {word}") <= TextWrapWidth) lines[^1] = $"{last} {word}";
            else lines.Add(word);
        return string.Join('\n', lines);
    }

    /// <summary>Breaks a text once, after so many words.</summary>
    public static string WrapBySpace(string text, int placeToBreak) =>
        text.Split(' ') is var words && placeToBreak > 0 && placeToBreak < words.Length
            ? $"{string.Join(' ', words[..placeToBreak])}\n{string.Join(' ', words[placeToBreak..])}"
            : text;

    float Width(string line) => Text.Measure(line, fontSize);
    string[] Lines => text.Split('\n');
    float Leading => fontSize * Text.Leading;

    public override float Reach => MathF.Max(Lines.Max(Width), Lines.Length * Leading) / 2;

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        float y = (size.Y - (Lines.Length - 1) * Leading) / 2;
        foreach (var line in Lines)
        {
            Text.Draw(canvas, line, size.X / 2, y, fontSize, Colour);
            y += Leading;
        }
    }
}
