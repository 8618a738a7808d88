using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Ads;

/// <summary>A screen of the games that come with this one, banners and all.</summary>
public sealed class NewMoreGamesScreen : GamesScreen
{
    const string LayoutKey = "MoreGames_LastSelected", Kids = "Kids_Games", Others = "Other_Games";

    readonly MoreAppsDetails[] lst_MoreappsData = MoreAppsDetails.All();
    NewMoreGames_Layout GamesLayout = null!, KidsLayout = null!;

    protected override float BackGate => 2.5f;
    protected override IEnumerable<string> Packages => lst_MoreappsData.Select(app => app.googleUrl);

    static string SeenKey(bool children) => children ? "more_Games_KidsLayoutOpend" : "more_Games_GamesLayoutOpend";

    MoreAppsDetails[] AppsFor(bool children) => Array.FindAll(lst_MoreappsData, app => app.IsForChildren == children);

    protected override void Build()
    {
        base.Build();
        GamesLayout = Add(Others, new NewMoreGames_Layout(AppsFor(children: false), "Parent_lastSelectedAppName"));
        KidsLayout = Add(Kids, new NewMoreGames_Layout(AppsFor(children: true), "Kids_lastSelectedAppName"));
        ActiveSelectedLayout(Preferences.GetString(LayoutKey, Others) == Kids);
    }

    protected override Control TabFor(bool children)
    {
        var tab = Tab(children, () => ShowsChildren == children, () => Preferences.GetInt(SeenKey(children)) == 0).After(.3f).Blocking(.7f);
        tab.Tapped = () => ActiveSelectedLayout(children);
        return tab;
    }

    void ActiveSelectedLayout(bool children)
    {
        (ShowsChildren, KidsLayout.Visible, GamesLayout.Visible) = (children, children, !children);
        Preferences.SetString(LayoutKey, children ? Kids : Others);
        Preferences.SetInt(SeenKey(children), 1);
        RefreshTabs();
        (children ? KidsLayout : GamesLayout).MarkAsSelected();
    }

    protected override void Arrange()
    {
        var room = ArrangeSheet(NewMoreGames_Layout.MostHeight);
        GamesLayout.Put(room);
        KidsLayout.Put(room);
    }
}

/// <summary>The banner of the chosen game over the icons: upright in rows of five, lying in one row that may scroll.</summary>
/// <param name="key">The preference that remembers the chosen one.</param>
public sealed class NewMoreGames_Layout(MoreAppsDetails[] apps, string key) : Control
{
    const float BannerHeight = 356, RowHeight = 184, LyingPitch = 150, Gap = 20;
    const int Columns = 5;
    internal const float MostHeight = BannerHeight + Gap + 2 * RowHeight;

    GameBanner gamebanner = null!;
    Scroller iconArea = null!;
    GameIcon[] icons = [];
    MoreAppsDetails? currentSelectedData;

    public override bool Keeps => false;

    protected override void OnCreated()
    {
        gamebanner = Object.Add("banner", new GameBanner { Tapped = OpenClickedBannerURL, Delay = .3f, Gate = .7f, IsPrimary = true });
        iconArea = Object.Add("icons", new Scroller());
        iconArea.Sideways = true;
        icons = Array.ConvertAll(apps, app => iconArea.Strip.Add(app.appName,
            new GameIcon(app.icon, app.appName) { Tapped = () => selectBanner(app), Delay = 0, Gate = .7f }));
    }

    /// <summary>Chooses the remembered game, or the first.</summary>
    internal void MarkAsSelected()
    {
        string remembered = World.The<Preferences>().GetString(key, apps.FirstOrDefault()?.appName ?? "");
        if (Array.Find(apps, app => app.appName == remembered) is { } known) selectBanner(known);
    }

    void selectBanner(MoreAppsDetails app)
    {
        currentSelectedData = app;
        World.The<Preferences>().SetString(key, app.appName);
        gamebanner.Show(app.appName, app.Banner);
        foreach (var icon in icons) icon.IsChosen = icon.Object.Name == app.appName;
    }

    void OpenClickedBannerURL()
    {
        if (currentSelectedData is { } app) Store.Open(app.googleUrl, Store.FixedCampaign);
    }

    public override void Put(SKRect where)
    {
        base.Put(where);
        var (columns, pitch) = OrientationDetector.Instance.Lying ? (apps.Length, LyingPitch) : (Columns, where.Width / Columns);
        float length = columns * pitch, width = MathF.Min(length, where.Width);
        foreach (var (i, icon) in icons.Index())
            icon.PutInto(SKRect.Create(i % columns * pitch, i / columns * RowHeight, pitch, RowHeight));
        gamebanner.Put(SKRect.Create(where.Width, BannerHeight));
        iconArea.Put(new((where.Width - width) / 2, BannerHeight + Gap, (where.Width + width) / 2, where.Height));
        iconArea.Length = length;
    }

    protected override void Paint(SKCanvas canvas, SKRect r) { }
}
