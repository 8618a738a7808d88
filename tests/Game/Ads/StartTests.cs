using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Cloud;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Tests.Game.Services;

namespace Windlings.Tests.Game.Ads;

public class StartTests
{
    readonly HandNetwork network = new();

    string Asked() => string.Join(' ', Enum.GetValues<AdKind>().SelectMany(kind => network[kind]).Select(ad => ad.Request.UnitId));

    [Theory]
    [InlineData(0, 0, 0, 0, "banner interstitial video")]
    [InlineData(1, 0, 0, 0, "")]
    [InlineData(0, 1, 0, 0, "banner interstitial")]
    [InlineData(0, 0, 2, 0, "banner video")]
    [InlineData(0, 0, 0, 1, "interstitial video")]
    public void Each_switch_turns_off_its_kind(int all, int videos, int interstitials, int banners, string asked)
    {
        using var game = new TestGame(outside: network.Outside.With(new AdSwitches(all, videos, interstitials, banners)));
        game.Pass(4);       // the services start the layer once more
        Assert.Equal((asked, 1), (Asked(), network.Starts));
    }

    [Fact]
    public void A_kind_that_follows_no_switch_goes_by_the_table()
    {
        AdsDetail[] kinds = [new("Banner", "b", "", isAdEnable: true), new("Interstitial", "i", ""), new("RewardedVideo", "r", "", true)];
        var table = new AdUnitTable([new("iOS", []), new("Google", kinds)], IsChildDirectedTreatment: true);
        using var game = new TestGame(outside: network.Outside.With(table).With(new AdSwitches(banner_ads_enable: 1)));
        Assert.Equal(("b", true), (Asked(), network[AdKind.Banner][0].Request.IsChildDirected));
    }

    [Fact]
    public void Nothing_is_asked_before_the_consent_and_each_request_carries_the_choice_of_its_moment()
    {
        using var game = new TestGame(outside: network.Outside, agreed: false);
        game.Pass(6, .1);
        Assert.Equal(0, network.Starts);
        game.Go("accept");
        game.Pass(4, .1);
        game.Do(() =>
        {
            GDPRController.Instance.UserGDPR_Data.ads_personalized_status = false;
            AdsManager.Instance.SetPersonalizeStatus();
        });
        game.Resize(1280, 800);
        Assert.Equal([null, "1"], network[AdKind.Banner].Select(ad => ad.Request.Extras.GetValueOrDefault("npa")));
    }

    [Fact]
    public void An_in_house_device_gets_the_test_ids()
    {
        using var game = new TestGame(outside: network.Outside.Setting("inHouse", "10.1.2.3"), agreed: false);
        game.World.The<Preferences>().SetString("InternetIPAddress", "10.1.2.3");
        game.Do(() => IpAddressManager.Instance.CheckForLocalUser());
        game.Do(() => AdsManager.Instance.InitializeAds());
        game.Pass(.1);
        Assert.Equal("banner-test interstitial-test video-test", Asked());
    }

    [Theory]
    [InlineData("online", 0)]
    [InlineData("online away back", 0)]
    [InlineData("away back", 0)]
    [InlineData("away online back", 1)]
    [InlineData("away online back away", 0)]
    [InlineData("ask", 0)]
    [InlineData("online ask ask", 1)]
    public void A_run_that_began_offline_starts_after_a_return_or_when_a_video_is_asked_for(string steps, int starts)
    {
        using var game = new TestGame(outside: network.Outside, loading: true) { Online = false };
        game.Pass(6, .1);
        foreach (string step in steps.Split(' '))
        {
            game.Online |= step == "online";
            if (step == "ask") game.Do(() => AdsManager.Instance.Ask(AdPlacement.CoinShopPopup));
            if (step is "away" or "back") game.Do(() => game.World.Focused.Raise(step == "back"));
            game.Pass(1, .1);
        }
        game.Pass(3, .1);
        Assert.Equal(starts, network.Starts);
    }

    /// <summary>The gap is the time from a failure to the next try.</summary>
    [Theory]
    [InlineData(AdKind.Banner, 2)]
    [InlineData(AdKind.Interstitial, 2)]
    [InlineData(AdKind.Rewarded, 1)]
    public void A_chain_has_three_tries_and_a_turned_window_begins_another(AdKind kind, double gap)
    {
        using var game = new TestGame(outside: network.Outside);
        for (int tries = 1; tries <= 3; tries++)
        {
            network[kind][^1].Tell(AdEvent.FailedToLoad);
            game.Pass(gap - .1, .1);
            Assert.Equal(tries, network[kind].Length);
            game.Pass(.2, .1);
        }
        game.Pass(10, .1);
        Assert.Equal(3, network[kind].Length);
        game.Resize(1280, 800);
        Assert.Equal(4, network[kind].Length);
    }

    [Theory]
    [InlineData(AdKind.Banner, "TotalAdBannerClicked")]
    [InlineData(AdKind.Interstitial, "TotalInterestitialAdsClick")]
    public void A_click_is_counted(AdKind kind, string counter)
    {
        using var game = new TestGame(outside: network.Outside);
        network[kind][0].Tell(AdEvent.LeavingApplication);
        game.Pass(.1);
        Assert.Equal(1, game.Stored().GetInt(counter));
    }
}
