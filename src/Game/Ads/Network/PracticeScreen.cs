using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>A practice advertisement that fills the screen: what it is, a game's picture, and a column for its buttons.</summary>
public abstract class PracticeScreen(Words what) : FullScreen
{
    Control title = null!;

    public InventedGame Game { get; set; } = InventedGame.All[0];

    /// <summary>Who hears how it ends.</summary>
    public Action<AdEvent>? Tell { get; set; }

    protected Control Film { get; private set; } = null!;

    /// <summary>Where the buttons begin: beside the picture, or below it.</summary>
    protected SKRect Column => Lying
        ? SKRect.Create(Film.Area.Right + 48, Room.MidY - 164, 336, 0)
        : SKRect.Create(Room.MidX - 300, Film.Area.Bottom + 62, 600, 0);

    protected override void OnCreated()
    {
        Object.With(new Picture((c, r) => c.DrawRect(r, Paper.Fill(Ui.Night))));
        Object.With(new Catch());
        base.OnCreated();
    }

    protected override void Build()
    {
        title = Add("title", new Picture((c, r) =>
        {
            Text.Draw(c, what.Heading.ToString(), r.Left, r.Top + 16, 30, SKColors.White, SKTextAlign.Left, Weight.Black, r.Width);
            Text.Draw(c, what.Note.ToString(), r.Left, r.Top + 50, 20, Ui.PaperSide, SKTextAlign.Left, maxWidth: r.Width);
        }));
        Film = Add("film", new Picture((c, r) => Adverts.Banner(c, r, Game.Name, Game.Hero, Game.Theme)));
    }

    protected override void Arrange()
    {
        title.Put(SKRect.Create(36, Lying ? 40 : 54, 600, 64));
        Film.Put(Lying ? new SKRect(36, 122, Room.Width - 420, Room.Height - 160) : new(28, 150, Room.Width - 28, Room.Height - 430));
    }

    protected override void OnDestroyed() => Tell?.Invoke(AdEvent.Closed);
}

/// <summary>The practice advertisement between two levels. It can be closed at once.</summary>
public sealed class SimulatedInterstitial() : PracticeScreen("txtPracticeAd")
{
    Control close = null!;

    protected override void Build()
    {
        base.Build();
        close = Add("close", new Button("txtGoOn", Tone.Primary, "arrow") { Tapped = Close, Closes = true, Side = 8, PassesGate = true });
    }

    protected override void Arrange()
    {
        base.Arrange();
        close.Put(SKRect.Create(Column.Left, Column.Top + 88, Column.Width, 104));
    }
}
