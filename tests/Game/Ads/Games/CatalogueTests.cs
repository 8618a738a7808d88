using System.Text;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Profile;
using Windlings.Hosting;
using Windlings.Rules;
using Windlings.Tests.Game.Services;

namespace Windlings.Tests.Game;

public sealed class CatalogueTests : IDisposable
{
    const string Bucket = "windlings-ads", List = $"SpotAdCsv/{SpotAdController.FileName}";

    readonly TestServer server = new();
    readonly CloudDevice device;
    int seen;

    public CatalogueTests() => device = new(server);

    TestGame Game => device.Game;
    SpotAdController Games => Game.Ask(() => SpotAdController.Instance);

    static string Shipped => Package.Text($"{MoreAppsDetails.Shipped}/{List}");

    /// <summary>What was asked of the bucket since the last look.</summary>
    string[] Fetched()
    {
        string[] all = [.. server.Requests.SelectMany(request => request.Split($"/{Bucket}/").Skip(1))];
        string[] news = all[seen..];
        seen = all.Length;
        return news;
    }

    void Start(double seconds = 40)
    {
        device.Restart();
        Game.Pass(seconds, frame: .1);
        while (Game.Front != "MainMenu") Game.GoBack();     // the day's gift
    }

    void ThirdStart(double seconds = 40)
    {
        device.Preferences.SetInt("currentSessionCount", 2);
        Start(seconds);
    }

    /// <param name="isKnown">The device has heard of it already.</param>
    void Publish(string csv, string version = "next", bool isKnown = true)
    {
        server.PutObject(Bucket, List, Encoding.UTF8.GetBytes(csv));
        server.Set(Wire.Tables.Constants, new() { ["ConstantName"] = "SpotAdUpdateDateTime", ["ConstantValue"] = version });
        if (isKnown) device.Preferences.SetString("SpotAdDataUpdate", version);
    }

    void ExpectLog(string part)
    {
        Assert.NotEmpty(Game.Log);
        Assert.All(Game.Log, line => Assert.Contains(part, line));
        Game.Log.Clear();
    }

    [Fact]
    public void The_third_start_brings_both_tabs_and_the_fourth_fetches_nothing()
    {
        Start(5);
        Assert.Empty(Fetched());

        Start();
        string[] fetched = [.. Fetched().Distinct()];
        Assert.Equal([List, "SpotAdIcons/clover.png", "SpotAdIcons/dozy.png", "SpotAdIcons/leo.png"], fetched[..4].Order());
        Assert.All(fetched[4..13], key => Assert.StartsWith("SpotAdIcons/", key));
        Assert.Equal(25, fetched.Length);
        Assert.Equal((9, 3), (Games.ParentGameList.Count, Games.ChildGameList.Count));
        Assert.Equal(Package.Bytes("Icons/otto").Reverse(), Game.World.The<DataFolder>().ReadBytes("SpotAdData/Icon/otto.png"));
        Assert.DoesNotContain("OTTO", Game.World.The<DataFolder>().Read(SpotAdController.CacheFile));

        Start(3);
        Game.Go("games", "children");
        Assert.Equal("MoreGamesMainMenu", Game.Front);
        Assert.Empty(Fetched());
    }

    [Fact]
    public void Who_has_looked_gets_the_childrens_icons_sooner_and_two_at_a_time()
    {
        Game.Go("games");
        Game.Do(Games.LoadSpotAd);
        int[] asked = [.. ((double[])[2.3, .6, 1.4, .6, 20]).Select(seconds =>
        {
            Game.Pass(seconds, frame: .05);
            return Fetched().Length;
        })];
        Assert.Equal([1, 2, 0, 1, 0], asked);
        Assert.Equal((true, false), (Games.IsKidsIconDownloaded, Games.IsSpotAdAvailable));
    }

    [Fact]
    public void A_new_version_fetches_the_pictures_whose_stamp_has_changed_and_only_once()
    {
        ThirdStart();
        Fetched();
        Publish(string.Join('\n', Shipped.Split('\n').Select(line => line.Contains("miso.png") ? line + "!" : line)));
        Start();
        Assert.Equal([List, "SpotAdIcons/miso.png", "SpotAdBannerGoogle/miso.jpg"], Fetched().Distinct());

        Start(5);
        Assert.Empty(Fetched());
        Assert.True(Games.IsSpotAdAvailable);
    }

    /// <summary>The next start learns of it when pictures of the old list arrive again.</summary>
    [Fact]
    public void A_list_that_follows_one_whose_pictures_had_not_all_come_is_fetched()
    {
        ThirdStart(12);
        Publish(Shipped.Replace("Otto", "Otto II"), isKnown: false);
        Start();
        Start();
        Assert.True(Games.IsSpotAdAvailable);
        Assert.StartsWith("Otto II", Games.Row("OTTO")!.GameName);
    }

    [Theory]
    [InlineData("OTTO;NOBODY;WINDLINGS;miso;PIP", "LEO", "OTTO PIP")]
    [InlineData("OTTO", "", null)]              // an empty list counts as one
    [InlineData("OTTO;LEO", "LEO", null)]       // a picture counts once
    public void This_games_own_row_picks_the_lists(string parents, string children, string? shown)
    {
        Publish(Shipped + $"OWN,,a,a,,,{SpotAdController.PackageId},{parents},{children},,,x\n"
            + "PIP,Twin,a,a,,,,,,GOOGLE,\nshort,line\n");
        ThirdStart();
        Assert.Equal(shown, Games.IsSpotAdAvailable ? string.Join(' ', Games.ParentGameList.Select(game => game.GameId)) : null);
        Assert.Equal(("X", "Pip Takes Off"), (Games.ReferalShuffix, Games.Row("PIP")!.GameName));
    }

    [Fact]
    public void A_row_whose_picture_is_a_path_is_dropped()
    {
        Publish(Shipped.Replace("otto.png", "../../UserData.xml"));
        ThirdStart();
        ExpectLog("OTTO is dropped");
        Assert.Equal(8, Games.ParentGameList.Count);
    }

    [Theory]
    [InlineData(List, "more than 1 MB")]
    [InlineData("SpotAdIcons/leo.png", "no picture")]
    [InlineData("SpotAdBannerGoogle/otto.jpg", "4096")]
    public void After_a_bad_download_the_built_in_list_serves(string key, string why)
    {
        using var wide = new SKBitmap(4097, 1);
        server.PutObject(Bucket, key, why == "4096" ? wide.Encode(SKEncodedImageFormat.Png, 0).ToArray() : new byte[(1 << 20) + 1]);
        ThirdStart();
        ExpectLog(why);
        Game.Go("games");
        Assert.Equal("MoreGamesOfflineFinal", Game.Front);
    }

    [Theory]
    [InlineData(SpotAdController.CacheFile, 1)]
    [InlineData("SpotAdData/SpotAdDateAndTime_Icon.csv", 12)]
    [InlineData("SpotAdData/Banner/otto.jpg", 1)]
    public void A_damaged_file_is_set_aside_and_fetched_again(string file, int fetches)
    {
        ThirdStart();
        Fetched();
        Game.World.The<DataFolder>().Write(file, "?!");
        Start();
        Game.Go("games");
        ExpectLog("is kept as");
        Game.Do(Games.LoadSpotAd);
        Game.Pass(5, frame: .1);
        Assert.Equal((fetches, true), (Fetched().Distinct().Count(), Games.IsSpotAdAvailable));
    }

    [Fact]
    public void Broad_pictures_follow_each_other_once_they_have_been_fetched()
    {
        Publish(Shipped + $"OWN,,a,a,,,{SpotAdController.PackageId},OTTO;PIP,LEO,,\n");
        foreach (var name in (string[])["otto", "pip"])
            server.PutObject(Bucket, $"LandscapeBanner/{name}.jpg", Package.Bytes("Icons/otto"));
        ThirdStart();
        Game.Do(() => Game.World.Scene.Add("fetching").With(new Running(Games.DownloadSpotAdsLandscapeIcons("OTTO;PIP"))));
        Game.Pass(3);
        Game.Do(() => RemoteConfig.Instance.remoteConfigData.spotad_housead_type_popup = "1");
        Assert.Equal("HouseAdsLandscape", Game.Ask(() => Games.SpawnLevelCompleteBannerAds(Game.World.Scene))!.Name);
        Assert.Equal([1, 2, 1], ((double[])[1, 10, 10]).Select(seconds =>
        {
            Game.Pass(seconds, frame: .1);
            return device.Preferences.GetInt("LandscapeHouseAdsDispalyNo");
        }));
    }

    sealed class Running(IEnumerator<Wait> steps) : Behaviour
    {
        protected override void OnCreated() => Run(steps);
    }

    public void Dispose()
    {
        device.Dispose();
        server.Dispose();
    }
}
