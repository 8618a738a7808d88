using SkiaSharp;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A text over as many lines as it takes, in the player's language: a title in ink, or a softer note.</summary>
public class LocaleText_uGUI(Words text) : Control
{
    /// <summary>Words that no table knows leave it as it is.</summary>
    public Words Says { get; set { if (value.IsKnown) field = value; Refresh(); } } = text;

    public float Size { get; init; } = 23;
    public bool IsTitle { get; init; }

    Weight Weight => IsTitle ? Weight.Black : Weight.Bold;
    float Leading => Size * (IsTitle ? 1.18f : Text.Leading);
    float Margin => IsTitle ? 0 : 12;

    protected override void OnCreated() => LocaleManager.Instance.OnLocaleChangedEvent.Tell(this, _ => Refresh());
    protected override void OnShown() => Refresh();

    IReadOnlyList<string> Lines(float width) => Text.Wrap(Says.ToString(), width - Margin, Size, Weight);

    public override float Height(float width) => Lines(width).Count * Leading;

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        float y = r.Top + Size * (IsTitle ? .59f : .62f);
        foreach (var line in Lines(r.Width))
        {
            Text.Draw(canvas, line, r.MidX, y, Size, IsTitle ? Ui.Ink : Ui.InkSoft, weight: Weight, maxWidth: r.Width - Margin);
            y += Leading;
        }
    }
}

/// <summary>A text with one place in it filled.</summary>
public sealed class Locale_FormattedText(string txtID, string key, string value) : LocaleText_uGUI(LocalizationExtention.WithKey(txtID, key, value));

/// <summary>Gives a text other words.</summary>
public static class LocalizationExtention
{
    public static void setText(this LocaleText_uGUI label, string text) => label.Says = Words.Plain(text);
    public static void setTextWithID(this LocaleText_uGUI label, string id) => label.Says = id;

    public static void setFormattedTextWithID(this LocaleText_uGUI label, string id, TextFormation formation, TextFormation? formation2 = null) =>
        label.Says = formation2 is { } second ? new(id, formation, second) : new(id, formation);

    public static void setTextWithkey(this Locale_FormattedText label, string id, string value, string key) => label.Says = WithKey(id, key, value);

    public static string? GetTextID(this LocaleText_uGUI label) => label.Says.Id;

    internal static Words WithKey(string id, string key, string value) => key == "" ? new(id) : new(id, new TextFormation(key, value));
}
