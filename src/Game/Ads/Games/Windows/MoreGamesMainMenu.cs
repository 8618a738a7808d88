using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>The games of the server's list. Each tab has pages of icons and the chosen one's banner, which leads to the store.</summary>
public class MoreGamesMainMenu : GamesScreen
{
    const string TabKey = "MoreGames_LastSelectedTab", SeenKey = "isChildTabOpen";
    const float BannerHeight = 328;

    Section[] sections = [];
    Control? coming;

    /// <summary>A line above the games promises new levels.</summary>
    public bool IsAllLevelComplete { get; set; }

    internal static bool RemembersChildren => Preferences.GetString(TabKey, "Parent") != "Parent";

    protected static SpotAdController Catalogue => SpotAdController.Instance;

    /// <summary>The icons of the open tab.</summary>
    public GamePages Pages => Open.Pages;

    Section Open => sections[ShowsChildren ? 1 : 0];

    sealed record Section(string Name, IReadOnlyList<SpotAdDetails> Games, GamePages Pages, GameBanner? Banner)
    {
        public string Key => $"MoreGames_LastSelectedGame{Name}";
    }

    // ---------- what the screen without banners does differently ----------

    protected virtual bool HasBanners => true;
    protected virtual Both<SKSizeI> Grid => new(new(4, 3), new(8, 1));
    protected virtual IReadOnlyList<SpotAdDetails> GamesFor(bool children) => children ? Catalogue.ChildGameList : Catalogue.ParentGameList;

    /// <summary>None leaves a gap.</summary>
    protected virtual GameIcon? IconOf(SpotAdDetails game, bool children) => Catalogue.LoadSpotAdIcon(game.IconName) is { } picture
        ? new(picture) { Tapped = () => IconSelectioHelper(game.GameId), Closes = true, Delay = 0, Gate = .2f }
        : null;

    // ---------- parts ----------

    protected override IEnumerable<string> Packages => Open.Games.Select(game => game.PackageName);

    static float SwipAnimationSpeed => Constants.FloatParseHandle(RemoteConfig.Instance.remoteConfigData.spotad_swipeanimation_speed);

    protected override void Build()
    {
        base.Build();
        sections = [Make("Parent", children: false), Make("Child", children: true)];
        if (IsAllLevelComplete && HasBanners) coming = Add("coming", new LocaleText_uGUI("txtNewLevels") { Size = 23 });
        Object.With(new PageSwipes(() => Pages));
        ShowsChildren = HasTabs && RemembersChildren;
        TabSelection();
    }

    Section Make(string name, bool children)
    {
        SpotAdDetails[] games = [.. GamesFor(children)];
        var banner = HasBanners
            ? Add($"banner{name}", new GameBanner { Tapped = OnBannerClick, Closes = true, Delay = .3f, IsPrimary = true })
            : null;
        var pages = Add($"pages{name}", new GamePages(Grid, SwipAnimationSpeed));
        foreach (var game in games) pages.Add(game.GameId, IconOf(game, children));
        return new(name, games, pages, banner);
    }

    protected override Control TabFor(bool children)
    {
        var tab = Tab(children, () => ShowsChildren == children, () => children && Preferences.GetInt(SeenKey) != 1).After(.1f);
        tab.Tapped = () =>
        {
            ShowsChildren = children;
            Preferences.SetString(TabKey, Open.Name);
            if (children) Preferences.SetInt(SeenKey, 1);
            TabSelection();
        };
        return tab;
    }

    protected override void Arrange()
    {
        float above = (coming == null ? 0 : 44) + (HasBanners ? BannerHeight + 12 : 0);
        var room = ArrangeSheet(above + sections.Max(section => section.Pages.MostHeight));
        coming?.Put(SKRect.Create(room.Left, room.Top - 4, room.Width, 36));
        foreach (var (_, _, pages, banner) in sections)
        {
            banner?.Put(SKRect.Create(room.Left, room.Top + above - BannerHeight - 12, room.Width, BannerHeight));
            pages.Put(new(room.Left - Padding / 2, room.Top + above, room.Right + Padding / 2, room.Bottom));
        }
    }

    public void AdjestPaggingLandScapeOriChg() => Rearrange();

    // ---------- choices ----------

    void TabSelection()
    {
        foreach (var section in sections)
        {
            section.Pages.Visible = section == Open;
            section.Banner?.Visible = section == Open;
        }
        RefreshTabs();
        if (!HasBanners) return;
        string remembered = Preferences.GetString(Open.Key);        // it may have left the list
        if (Open.Games.Any(game => game.GameId == remembered)) IconSelectioHelper(remembered);
        else if (Open.Games is [var first, ..]) IconSelectioHelper(first.GameId);
    }

    void IconSelectioHelper(string GameId)
    {
        if (Catalogue.Row(GameId) is not { } game) return;
        Preferences.SetString(Open.Key, GameId);
        Open.Banner!.Show(game.GameName, Catalogue.LoadSpotAdBanner(game.BannerName));
        Pages.GameSelection(GameId);
        Pages.Rest();
    }

    void OnBannerClick()
    {
        if (UserProfile.Instance.CheckInternet()) Catalogue.RedirectToStore(Preferences.GetString(Open.Key));
    }
}
