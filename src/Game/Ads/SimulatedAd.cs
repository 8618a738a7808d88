using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>Where there is no network of advertisers, a practice video takes their place. It says what it is.</summary>
public sealed class SimulatedVideos : IVideos
{
    public bool IsLoaded => true;
    public void Show(Action<bool> gone) => StackManager.Instance.Open<SimulatedAd>("SimulatedAd")!.Gone = gone;
}

/// <summary>The practice video. It can be closed at any time, and pays when it has run to its end. Whoever asked may keep the gate shut.</summary>
public sealed class SimulatedAd : FullScreen
{
    const float Seconds = 15;

    Control title = null!, film = null!, rail = null!, left = null!, take = null!, close = null!;
    float seen;

    public Action<bool>? Gone { get; set; }

    bool IsOver => seen >= Seconds;

    protected override void OnCreated()
    {
        Object.With(new Picture((c, r) => c.DrawRect(r, Paper.Fill(Ui.Night))));
        Object.With(new Catch());
        base.OnCreated();
    }

    protected override void Build()
    {
        Words practice = "txtPractice";
        title = Add("title", new Picture((c, r) =>
        {
            Text.Draw(c, practice.Heading.ToString(), r.Left, r.Top + 16, 30, SKColors.White, SKTextAlign.Left, Weight.Black, r.Width);
            Text.Draw(c, practice.Note.ToString(), r.Left, r.Top + 50, 20, Ui.PaperSide, SKTextAlign.Left, maxWidth: r.Width);
        }));
        film = Add("film", new Picture((c, r) => Adverts.Banner(c, r, "Windlings", 6, Themes.Rainwood)));
        rail = Add("rail", new Picture((c, r) => Widgets.Progress(c, r, seen / Seconds, Themes.Dawn.RibbonTail, Themes.Dawn.RibbonHead, SKColors.White.Alpha(.18f))));
        left = Add("left", new Picture((c, r) => Text.Draw(c, TimeLeft.ToString(), r.MidX, r.MidY, 38, SKColors.White, weight: Weight.Black, maxWidth: r.Width)));
        take = Add("take", new Button("txtTakeReward", Tone.Primary, "check") { Tapped = Close, Side = 8, PassesGate = true, Enabled = false });
        close = Add("close", new Button("txtCloseWithout") { Tapped = Close, Closes = true, PassesGate = true });
        Object.Number(Seconds, 0, Seconds, Run);
    }

    Words TimeLeft => IsOver ? "txtAllSeen" : new Words("txtSecondsLeft", MathF.Ceiling(Seconds - seen));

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
        var picture = Lying ? new SKRect(36, 122, Room.Width - 420, Room.Height - 160) : new SKRect(28, 150, Room.Width - 28, Room.Height - 430);
        var column = Lying ? SKRect.Create(picture.Right + 48, Room.MidY - 164, 336, 0) : SKRect.Create(Room.MidX - 300, picture.Bottom + 62, 600, 0);
        title.Put(SKRect.Create(36, Lying ? 40 : 54, 600, 64));
        film.Put(picture);
        rail.Put(SKRect.Create(picture.Left, picture.Bottom + 26, picture.Width, 20));
        left.Put(SKRect.Create(column.Left, column.Top, column.Width, 60));
        take.Put(SKRect.Create(column.Left, column.Top + 88, column.Width, 104));
        close.Put(SKRect.Create(column.Left, column.Top + 216, column.Width, 82));
    }

    protected override void OnDestroyed() => Gone?.Invoke(IsOver);
}
