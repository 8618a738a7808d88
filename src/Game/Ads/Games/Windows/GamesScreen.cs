using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>What the screens of other games share: a head, a tab for everyone and one for children, and a sheet for the games.</summary>
public abstract class GamesScreen : FullScreen
{
    protected const float Padding = 24;
    static Theme Theme => Themes.Blossom;

    Ground ground = null!;
    Control back = null!, title = null!, groove = null!, paper = null!;
    Control[] tabs = [];

    protected static Preferences Preferences => World.Current.The<Preferences>();

    protected virtual bool HasTabs => true;
    protected virtual float BackGate => .5f;

    /// <summary>The tab for children is the open one.</summary>
    protected bool ShowsChildren { get; set; }

    /// <summary>The store's ids of the games that it shows.</summary>
    protected abstract IEnumerable<string> Packages { get; }

    protected abstract Control TabFor(bool children);

    protected static Tab Tab(bool children, Func<bool> isOpen, Func<bool> isNew) =>
        new(children ? "txtForChildren" : "txtForEveryone", children ? "star" : "person", isOpen, isNew, () => false);

    protected override void Build()
    {
        ground = Ground(() => Theme, () => Lying ? .5f : .34f);
        back = Add("back", new IconButton("back") { Tapped = Close, Closes = true, Delay = .3f, Gate = BackGate });
        title = Add("title", new Picture(PaintTitle));
        paper = Add("paper", new Picture((c, r) => Widgets.Panel(c, r, Theme.RibbonHead)) { Border = 72 });
        groove = Add("tabs", new Picture((c, r) => Widgets.TabGroove(c, r, onPaper: false)));
        groove.Visible = HasTabs;
        if (HasTabs) tabs = [Add("everyone", TabFor(children: false)), Add("children", TabFor(children: true))];
    }

    protected void RefreshTabs() => Array.ForEach(tabs, tab => tab.Refresh());

    void PaintTitle(SKCanvas canvas, SKRect r)
    {
        bool invented = Packages.Any(package => package.StartsWith("example.", StringComparison.Ordinal));
        Line("txtMoreGames", invented ? -15 : 0, 38, Weight.Black);
        if (invented) Line("txtInvented", 21, 20, Weight.Heavy);

        void Line(Words words, float below, float size, Weight weight) =>
            Text.Draw(canvas, words.ToString(), r.Left, r.MidY + below, size, Theme.OnSky, SKTextAlign.Left, weight, r.Width);
    }

    /// <summary>Places the head and the sheet, and tells the room on the sheet.</summary>
    /// <param name="mostHeight">That its games can fill.</param>
    protected SKRect ArrangeSheet(float mostHeight = float.MaxValue)
    {
        ground.Ask();
        float edge = Lying ? 36 : 28, middle = Lying ? 68 : 76, right = Room.Width - edge;
        var bar = Lying ? SKRect.Create(right - 560, 32, 560, 74) : new(edge, 138, right, 212);
        back.Put(SKRect.Create(36, middle - 36, 72, 72));
        title.Put(new(128, middle - 36, Lying ? bar.Left - 16 : right, middle + 36));
        groove.Put(bar);
        if (HasTabs) new Side(tabs) { Gap = 0 }.Put(bar);

        float top = Lying || !HasTabs ? 138 : 240;
        var sheet = SKRect.Create(edge, top, right - edge, MathF.Min(Room.Height - (Lying ? 48 : 64) - top, mostHeight + 2 * Padding));
        paper.Put(sheet);
        return SKRect.Inflate(sheet, -Padding, -Padding);
    }
}
