using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Cloud;

/// <summary>Covers all windows while the game waits for the cloud. It isn't on the stack, so no key closes it.</summary>
public sealed class CommonSync : Window
{
    const float Wide = 440, High = 232, Radius = 44;

    Control panel = null!, sign = null!;
    float turn;

    protected override void OnCreated()
    {
        Object.Layer = 5;
        AddVeil();
        base.OnCreated();
        Object.Alpha = 0;
    }

    protected override void Build()
    {
        panel = Add("paper", new Picture(PaintPanel) { Border = 72 });
        sign = Add("sign", new Picture((canvas, r) => Widgets.Turning(canvas, r.MidX, r.MidY, turn, Radius - 8)) { Border = 8 });
    }

    protected override void Arrange()
    {
        panel.Put(SKRect.Create(Room.MidX - Wide / 2, Room.MidY - High / 2, Wide, High));
        sign.Put(SKRect.Create(Room.MidX - Radius, panel.Area.Top + 40, 2 * Radius, 2 * Radius));
    }

    protected override void OnOpened()
    {
        Object.FadeTo(1, .2);
        Spin();
    }

    void Spin() => Object.Number(1, 0, 360, degrees => { turn = degrees; sign.Object.Changed(); }).With(Ease.Linear).Then(Spin);

    static void PaintPanel(SKCanvas canvas, SKRect r)
    {
        Widgets.Panel(canvas, r, Moods.Ask);
        string note = new Words("txtTakeFewSeconds").ToString();
        Text.Draw(canvas, note, r.MidX, r.Bottom - 56, 26, Ui.Ink, SKTextAlign.Center, Weight.Bold, r.Width - 56);
    }
}
