using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>Offers another theme in a level. The board takes it over when the window closes.</summary>
/// <param name="SeparateList">One theme at a time, instead of a list that leaves the board in sight.</param>
public sealed class CustomizeShopInGame(bool SeparateList) : Popup
{
    /// <summary>The player has put on the theme with this number here.</summary>
    public static Signal<int> OnThemeChanged => LookSignals.Instance.ThemeInGame;

    LookCard[] cards = [];
    Control back = null!, next = null!;
    int page;

    protected override Action Cross => Close;

    protected override float Shade => SeparateList ? 1 : .65f;

    protected override Sheet Fill()
    {
        UserProfile.Instance.SetGiven(Tip.OnCustomizeHelpTip);
        this.MindBanner();
        var shop = new LookShop(this, LookKind.Theme, OnThemeChanged);
        return SeparateList ? Pages(shop) : List(shop);
    }

    Sheet List(LookShop shop)
    {
        var list = Add("list", new Scroller { Tall = true, Above = 18, Ground = Ui.Paper });
        list.Holds = new Grid(3, 16, shop.Lay(list.Strip, tall: () => 1.36f));
        return new() { Mood = Mood, LyingWidth = 620, UprightWidth = 664, First = [Heading("txtNewLook"), list] };
    }

    Sheet Pages(LookShop shop)
    {
        cards = shop.Lay(Panel, tall: () => 1.22f);
        back = Add("back", new IconButton("back", Tone.Quiet) { Tapped = () => Turn(-1) });
        next = Add("next", new IconButton("next", Tone.Quiet) { Tapped = () => Turn(1) });
        Turn(0);
        return new() { Mood = Mood, LyingWidth = 640, First = [Heading("txtNewLook"), new Between(back, new Grid(1, 0, cards) { Above = 24 }, next)] };
    }

    static SKColor Mood => Gameplay.Instance?.Board.Theme.RibbonTail ?? Moods.Treat;

    protected override void OnDestroyed() => Gameplay.Instance?.ClosedCustomiseGameplay();

    // ---------- one at a time ----------

    void Turn(int step)
    {
        page = Math.Clamp(page + step, 0, cards.Length - 1);
        for (int i = 0; i < cards.Length; i++) cards[i].Visible = i == page;
        (back.Visible, next.Visible) = (page > 0, page < cards.Length - 1);
        Rearrange();
        if (step == 0) return;
        var card = cards[page].Object;
        float x = card.Position.X;
        card.Position += new Vector2(90 * step, 0);
        card.MoveXTo(x, .2).With(Ease.OutCubic);
    }

    // ---------- places ----------

    protected override SKRect Where(float width, float height)
    {
        if (SeparateList) return base.Where(width, height);
        float top = Lying ? 44 : Room.Height * .5f, right = Lying ? Room.Width - 40 : Room.MidX + width / 2;
        return new(right - width, top, right, Room.Height - 40 - BannerRoom.Height);
    }
}
