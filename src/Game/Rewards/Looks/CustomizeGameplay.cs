using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>All themes at a glance, in a bubble at the brush button. The board takes over what was chosen when it closes.</summary>
public sealed class CustomizeGameplay : Popup
{
    Control brush = null!, beak = null!;

    static Gameplay Play => Gameplay.Instance!;

    protected override float Shade => .72f;

    protected override Sheet Fill() => new()
    {
        Mood = Play.Board.Theme.RibbonTail,
        LyingWidth = 710,
        UprightWidth = 664,
        MinHeight = 0,
        First = [Heading("txtOtherLook"), new Grid(4, 14, new LookShop(this, LookKind.Theme).Lay(Panel, tall: () => 1.24f, named: false)) { Above = 18 }],
    };

    protected override void Build()
    {
        base.Build();
        brush = Add("brush", new CustomizeButtonManaged { Tapped = Close, Closes = true }, Content);
        beak = Add("beak",
            new Picture((c, r) => Pointers.Beak(c, r, new(brush.Area.MidX - Panel.Position.X + r.MidX, r.Top - 60))) { Border = 40 });
    }

    protected override void OnDestroyed() => Gameplay.Instance?.ClosedCustomiseGameplay();

    protected override SKRect Where(float width, float height) =>
        SKRect.Create(Room.Width - (Lying ? 36 : 28) - width, Play.Hud.Brush.Area.Bottom + 34, width, height);

    protected override void Arrange()
    {
        base.Arrange();
        brush.Put(Play.Hud.Brush.Area);
        beak.Put(new(0, 0, PanelSize.Width, PanelSize.Height));
    }
}

/// <summary>The brush button once more, bright above the veil, where it closes what it has opened.</summary>
sealed class CustomizeButtonManaged : Control
{
    protected override void Paint(SKCanvas canvas, SKRect r) =>
        Widgets.IconButton(canvas, r.MidX, r.MidY, r.Width, "brush", Tone.Secondary, Press);
}
