using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <summary>A window to be filled in. What is wrong with an entry shows on the line of its name.</summary>
public abstract class Form : Popup
{
    protected override Action Cross => Close;

    protected Field EmailText { get; private set; } = null!;
    protected string Address => EmailText.Value.Trim();

    /// <summary>The player has typed something.</summary>
    protected abstract void OnValueChange();

    protected Column Labelled(Words name, Words miss, Func<bool> isWrong, Control entry) =>
        new(Free("label", 30, (c, r) => Widgets.FieldLabel(c, r, $"{name}", isWrong() ? $"{miss}" : null), above: 22), entry);

    protected Field Line(string name, int longest) => Entry(name, longest, hasLines: false, height: 72);
    protected Field Lines(string name) => Entry(name, 2000, hasLines: true, height: 250);

    Field Entry(string name, int longest, bool hasLines, float height) => Add(name, new Field(Words.Plain(""), longest)
    {
        Edited = _ => OnValueChange(),
        HasLines = hasLines,
        Size = 24,
        Fixed = height,
        Above = 8,
        Delay = 0,
        Gate = 0,
    });

    protected Column EmailEntry()
    {
        EmailText = Line("email", 254);
        return Labelled("txtEmail", "txtMissEmail", () => EmailText.IsWrong, EmailText);
    }

    protected Column MessageEntry(Field message) => Labelled("txtMessageLabel", "txtMissMessage", () => message.IsWrong, message);

    /// <summary>Short entries on the left of a lying window, the long one and the button on its right.</summary>
    protected Sheet Lay(Control heading, Column first, Column second, Column message, Button send)
    {
        var letter = Free("letter", 130, (c, r) => Posters.Letter(c, r.MidX, r.MidY), above: 24);
        IPart upright = new Column(first, second, message, send);
        IPart lying = new Side(new Column(first, second, letter), new Column(message, send)) { Gap = 32 };
        return new()
        {
            Mood = Moods.Ask,
            UprightWidth = 640,
            LyingWidth = 1060,
            First = [heading, new Either(() => (letter.Visible = Lying) ? lying : upright)],
        };
    }

    /// <summary>Shows the marks as they are now.</summary>
    protected void ShowMarks()
    {
        foreach (var label in Panel.Children.Where(o => o.Name == "label")) label.Changed();
    }
}
