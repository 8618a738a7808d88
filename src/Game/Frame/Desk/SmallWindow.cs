using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A card of the makers' tools, with a title, a cross and a few rows. The work behind it stays in sight.</summary>
public abstract class SmallWindow : Window
{
    const float Padding = 14, Head = 48, Gap = 6;

    SceneObject card = null!;
    Control paper = null!, cross = null!;
    IPart rows = null!;

    protected abstract string Caption { get; }
    protected virtual float Width => 264;

    protected abstract IPart[] Fill();

    /// <summary>What its cross does. Most stand on no stack: their owner shows them, and they hide themselves.</summary>
    public virtual void Dismiss() => Object.Active = false;

    /// <summary>Seconds from a tap on the cross to what it does, and for how long that keeps other taps out.</summary>
    protected virtual (float Delay, float Gate) CrossTimes => default;

    protected override SceneObject Holder => card;

    protected override void OnCreated()
    {
        AddVeil().Alpha = .5f;
        base.OnCreated();
        card = Content.Add("MainContent");
    }

    protected override void Build()
    {
        paper = Add("paper", new Picture((c, r) => Desk.Card(c, r, Caption)));
        rows = new Grid(1, Gap, Fill());
        cross = Add("close", new Card(PaintCross) { Tapped = Dismiss, Closes = true, Delay = CrossTimes.Delay, Gate = CrossTimes.Gate });
    }

    protected override void Arrange()
    {
        float height = Head + rows.Height(Width - 2 * Padding) + Padding;
        card.Place = Place.Middle(Width, height);
        paper.Put(new(0, 0, Width, height));
        cross.Put(SKRect.Create(Width - Head, 0, Head, Head));
        rows.Put(new(Padding, Head, Width - Padding, height - Padding));
    }

    /// <summary>A few sentences. A word that is longer than a line, as a path may be, goes on in the next.</summary>
    protected Control Sentences(string name, Func<string> text)
    {
        string Broken() => string.Join('\n', text().Split('\n').Select(line => string.Join(' ', line.Split(' ').Select(Break))));
        string Break(string word) => string.Join(' ', word.Chunk((int)Width / 11).Select(piece => new string(piece)));
        return Free(name, width => Text.Height(Broken(), width - 4, 18) + 4,
            (c, r) => Text.Paragraph(c, Broken(), r.Left + 2, r.Top, r.Width - 4, 18, Ui.InkSoft, SKTextAlign.Left), 0);
    }

    static void PaintCross(SKCanvas canvas, SKRect r, Press press)
    {
        Icons.Draw(canvas, "close", r.MidX, r.MidY + 1 + press.Depth, 24, Ui.InkSoft);
        if (press.HasFocus) Widgets.Focus(canvas, SKRect.Inflate(r, -10, -10), 10);
    }
}
