using SkiaSharp;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>The ready parts, in the sizes that all windows share.</summary>
public abstract partial class Window
{
    // ---------- words ----------

    /// <summary>A text in two voices: its first line is the heading, the rest the note.</summary>
    protected IPart[] Say(Words text) => [Title(text.Heading), Note(text.Note)];

    protected LocaleText_uGUI Title(Words text, float size = 38, float above = 26) =>
        Add("title", new LocaleText_uGUI(text) { IsTitle = true, Size = size, Above = above });

    /// <summary>The title of a list, at its left.</summary>
    protected Control Heading(Words text) => Free("title", 48, (c, r) =>
        Text.Draw(c, text.ToString(), r.Left + 8, r.MidY, 38, Ui.Ink, SKTextAlign.Left, Weight.Black, r.Width - 60));

    protected LocaleText_uGUI Note(Words text, float size = 23, float above = 8) => Add("text", new LocaleText_uGUI(text) { Size = size, Above = above });

    /// <summary>The level's name above a title, with the crown of a hard one.</summary>
    protected Control Over(Words text, Func<bool>? hard = null, float above = 20) => Free("over", 34, (c, r) =>
    {
        bool crown = hard?.Invoke() == true;
        string words = text.ToString(), hardWord = new Words("txtHard").ToString();
        float width = Text.Measure(words, 23, Weight.Black), mark = crown ? Hud.HardWidth(hardWord, 32) + 12 : 0, x = r.MidX - (width + mark) / 2;
        Text.Draw(c, words, x, r.MidY, 23, Ui.InkSoft, SKTextAlign.Left, Weight.Black);
        if (crown) Hud.HardMark(c, x + width + 12, r.MidY, hardWord, 32);
    }, above);

    // ---------- choices ----------

    /// <summary>The one yellow thing: the next step.</summary>
    protected Button Primary(string name, Words text, string? icon, Action tapped, Art? treasure = null) =>
        Add(name, new Button(text, Tone.Primary, icon, treasure) { Tapped = tapped, Fixed = 104, Side = 8, Above = 28 });

    /// <summary>Any other choice. A film in front says that it costs a video, a treasure behind what it costs or brings.</summary>
    protected Button Second(string name, Words text, string? icon, Action tapped, Art? treasure = null, Tone tone = Tone.Quiet) =>
        Add(name, new Button(text, tone, icon, treasure) { Tapped = tapped, Fixed = 82, Above = 14 });

    /// <summary>A small way out with its name below; several stand side by side.</summary>
    protected Control Way(string name, Words text, string icon, Action tapped) => Add(name, new Way(text, icon) { Tapped = tapped });

    protected Control Switch(string name, Words text, string icon, Func<bool> isOn, Action toggle, float above = 10) =>
        Add(name, new Switch(text, icon, isOn) { Tapped = toggle, Fixed = 84, Above = above, Delay = 0, Gate = 1 });

    // ---------- pictures ----------

    /// <summary>A window into a paper landscape, its actors placed round the middle. In a lying popup it fills its column.</summary>
    protected Control Scene(Theme theme, Actors actors, float height = 232, float horizon = .60f)
    {
        void Play(SKCanvas canvas, SKRect r) => actors(canvas, new(r.MidX, r.MidY), MathF.Min(r.Width * .60f, MathF.Min(r.Height, 300)) / 2);
        return Add("scene", new Picture((c, r) => Backdrops.Stage(c, r, theme, 28, horizon, Play), _ => height) { Tall = true });
    }

    /// <summary>How something works, shown on a small board.</summary>
    protected Control Lesson(Action<SKCanvas, SKRect> draw, float height = 290) => Add("lesson", new Picture(draw, _ => height) { Tall = true });

    /// <summary>A flat hollow for what one gets or has.</summary>
    protected Control Well(string name, float height, Action<SKCanvas, SKRect> draw) => Free(name, height, (c, r) =>
    {
        Widgets.Well(c, r, 26);
        draw(c, r);
    }, above: 22);

    /// <summary>Anything drawn, of a fixed height.</summary>
    protected Control Free(string name, float height, Action<SKCanvas, SKRect> draw, float above = 16) => Free(name, _ => height, draw, above);

    protected Control Free(string name, Func<float, float> height, Action<SKCanvas, SKRect> draw, float above) =>
        Add(name, new Picture(draw, height) { Above = above });
}
