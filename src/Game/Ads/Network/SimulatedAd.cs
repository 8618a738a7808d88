using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>The practice video. It can be closed at any time, even behind a shut gate, and pays when it has run to its end.</summary>
public sealed class SimulatedAd() : PracticeScreen("txtPractice")
{
    const float Seconds = 15;

    Control rail = null!, left = null!, take = null!, close = null!;
    float seen;

    bool IsOver => seen >= Seconds;
    Words TimeLeft => IsOver ? "txtAllSeen" : new Words("txtSecondsLeft", MathF.Ceiling(Seconds - seen));

    protected override void Build()
    {
        base.Build();
        rail = Add("rail", new Picture((c, r) =>
            Widgets.Progress(c, r, seen / Seconds, Themes.Dawn.RibbonTail, Themes.Dawn.RibbonHead, SKColors.White.Alpha(.18f))));
        left = Add("left", new Picture((c, r) =>
            Text.Draw(c, TimeLeft.ToString(), r.MidX, r.MidY, 38, SKColors.White, weight: Weight.Black, maxWidth: r.Width)));
        take = Add("take", new Button("txtTakeReward", Tone.Primary, "check") { Tapped = Close, Side = 8, PassesGate = true });
        take.Enabled = false;
        close = Add("close", new Button("txtCloseWithout") { Tapped = Close, Closes = true, PassesGate = true });
        Object.Number(Seconds, 0, Seconds, Run).Then(() => Tell?.Invoke(AdEvent.EarnedReward));
    }

    void Run(float now)
    {
        bool second = MathF.Ceiling(seen) != MathF.Ceiling(now);
        seen = now;
        rail.Refresh();
        if (second || IsOver) left.Refresh();
        take.Enabled = IsOver;
        close.Visible = !IsOver;
    }

    protected override void Arrange()
    {
        base.Arrange();
        var column = Column;
        rail.Put(SKRect.Create(Film.Area.Left, Film.Area.Bottom + 26, Film.Area.Width, 20));
        left.Put(SKRect.Create(column.Left, column.Top, column.Width, 60));
        take.Put(SKRect.Create(column.Left, column.Top + 88, column.Width, 104));
        close.Put(SKRect.Create(column.Left, column.Top + 216, column.Width, 82));
    }
}
