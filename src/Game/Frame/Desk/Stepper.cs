using System.Globalization;
using SkiaSharp;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>
/// A value of the makers' tools: a field between a step down and a step up, named "NAME field", "NAME minus" and "NAME plus".
/// What is typed counts when the typing ends. Its keys take their times and their condition from it.
/// </summary>
public sealed class Stepper : Control
{
    const float KeyWidth = 36, Gap = 4;

    readonly string label;
    readonly Func<string> shown;
    readonly Action<string> entered;
    readonly Action<int> step;
    DeskKey minus = null!, plus = null!;
    DeskField field = null!;

    /// <param name="step">Is given -1 or 1.</param>
    public Stepper(string label, Func<string> shown, Action<string> entered, Action<int> step) =>
        (this.label, this.shown, this.entered, this.step, Delay, Gate, Fixed, Above) = (label, shown, entered, step, 0, 0, DeskKey.Row, 6);

    /// <summary>A whole number. The keys stop at <paramref name="least"/>, typing doesn't; an empty field changes nothing.</summary>
    public static Stepper Whole(string label, Func<int> get, Action<int> set, int least) =>
        new(label, () => $"{get()}", text => { if (text != "") set(Parse(text)); }, by => set(Sum(get(), by, least)));

    /// <summary>A number that the keys move in halves, and never down to 0.</summary>
    public static Stepper Halves(string label, Func<float> get, Action<float> set) => new(label,
        () => get().ToString(CultureInfo.InvariantCulture),
        text => { if (text != "") set(float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float n) ? n : 0); },
        by => set(get() + by * .5f is var next and > 0 ? next : .5f));

    /// <summary>Text that is no whole number counts as 0.</summary>
    public static int Parse(string text) => ExtentionMenthods.TryParseInt(text, 0);

    /// <summary>A step that stays between a least number and the greatest there is.</summary>
    public static int Sum(int number, int by, int least) => (int)Math.Clamp((long)number + by, least, int.MaxValue);

    public float FieldWidth { get; init; } = 56;

    /// <summary>Hears the text while it is being typed.</summary>
    public Action<string>? Edited { get; init; }

    public override bool Keeps => false;

    protected override void OnCreated()
    {
        minus = Key("minus", -1);
        field = Object.Add($"{Object.Name} field", new DeskField(longest: 12)
        {
            Entered = text => Change(() => entered(text)),
            Edited = Edited,
            When = When,
        });
        plus = Key("plus", 1);
        Update();
    }

    DeskKey Key(string sign, int by) => Object.Add($"{Object.Name} {sign}",
        new DeskKey(sign, "", () => Change(() => step(by))) { When = When, Delay = Delay, Gate = Gate, Closes = Closes });

    void Change(Action change)
    {
        change();
        Update();
    }

    /// <summary>The value may have changed elsewhere. What is just being typed stays.</summary>
    public void Update() => field.Offer(shown());

    public override void Put(SKRect where)
    {
        base.Put(where);
        float right = where.Width - KeyWidth, left = right - 2 * Gap - FieldWidth;
        minus.Put(SKRect.Create(left - KeyWidth, 0, KeyWidth, where.Height));
        field.Put(SKRect.Create(left + Gap, 0, FieldWidth, where.Height));
        plus.Put(SKRect.Create(right, 0, KeyWidth, where.Height));
    }

    protected override void Paint(SKCanvas canvas, SKRect r) =>
        Text.Draw(canvas, label, r.Left + 4, r.MidY - 1, 18, Ui.Ink, SKTextAlign.Left, maxWidth: minus.Area.Left - 10);
}
