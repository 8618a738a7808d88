using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>The practice banner: a game's icon and name, and what it is. It stands still, so that the game can sleep.</summary>
static class PracticeBanner
{
    const float Icon = 56, Gap = 18, MostWords = 560;

    public static SceneObject Make(SceneObject parent, InventedGame game)
    {
        var banner = parent.Add("banner", new Picture((c, r) => Paint(c, r, game)));
        LocaleManager.Instance.OnLocaleChangedEvent.Tell(banner, _ => banner.Refresh());
        return banner.Object.With(new LowerEdge(LowerEdge.Banner)).Object;
    }

    static void Paint(SKCanvas canvas, SKRect r, InventedGame game)
    {
        string what = new Words("txtPracticeAd").Heading.ToString();
        float width = MathF.Min(MostWords, MathF.Max(Text.Measure(game.Name, 26, Weight.Black), Text.Measure(what, 20)));
        var icon = SKRect.Create(r.MidX - (Icon + Gap + width) / 2, r.MidY - Icon / 2, Icon, Icon);
        Adverts.Icon(canvas, icon, game.Hero);
        Text.Draw(canvas, game.Name, icon.Right + Gap, r.MidY - 14, 26, SKColors.White, SKTextAlign.Left, Weight.Black, MostWords);
        Text.Draw(canvas, what, icon.Right + Gap, r.MidY + 16, 20, Ui.PaperSide, SKTextAlign.Left, maxWidth: MostWords);
    }
}
