using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Session;

/// <summary>The words of a lesson or a tip, on a panel whose beak can point at what they speak of.</summary>
class HelpInfoPanel : Control
{
    const float SkipRoom = 76;

    readonly Words text;
    SKPoint? beak;

    public HelpInfoPanel(Words text) => (this.text, Border) = (text, 60);

    /// <summary>Who stands beside the words.</summary>
    public Actors? Symbol { get; init; }

    /// <summary>What "Not now" does, where one may say so.</summary>
    public Action? Skip { get; init; }
    Button? skip;

    /// <summary>What the tick on its corner does, where one only has to read it.</summary>
    public Action? Done { get; init; }
    IconButton? done;

    public override float Height(float width) => Skip == null ? 174 : 234;

    protected override void OnCreated()
    {
        if (Skip != null) skip = Object.Add("later", new Button("txtNotNow", Tone.Quiet) { Tapped = Skip });
        if (Done != null) done = Object.Add("done", new IconButton("check", Tone.Confirm) { Tapped = Done, Gate = .3f });
    }

    public void Put(SKRect where, SKPoint? towards)
    {
        beak = towards - where.Location;
        Put(where);
        skip?.Put(new(28, where.Height - 84, where.Width - 28, where.Height - 18));
        done?.Put(SKRect.Create(where.Width - 40, -30, 60, 60));
        Refresh();
    }

    protected override void Paint(SKCanvas canvas, SKRect r) =>
        Pointers.Bubble(canvas, r, text.Heading.ToString(), text.Note.ToString(), beak, Symbol, Skip == null ? 0 : SkipRoom);
}
