namespace Windlings.Game.Ads;

/// <summary>A banner that needs no network. Each time it is shown it has the next of eight games, and a tap leads to the store.</summary>
public sealed class HandleHouseAds : GameBanner
{
    const int Banners = 8;
    const string Refralsuffix = "QVX_BannerAd";

    string? url;

    /// <summary>The one to show next, counted from 1.</summary>
    public int selectedAd { get; set; } = 1;

    public HandleHouseAds() => Tapped = () => OpenClickedBannerURL(url);

    protected override void OnShown()
    {
        if (MoreAppsDetails.All().Take(Banners).ElementAtOrDefault(selectedAd - 1) is { } app)
        {
            url = app.googleUrl;
            Show(app.appName, app.Banner);
        }
        selectedAd = selectedAd < Banners ? selectedAd + 1 : 1;
    }

    static void OpenClickedBannerURL(string? currentSelected)
    {
        if (currentSelected != null) Store.Open(currentSelected, Refralsuffix);
    }
}
