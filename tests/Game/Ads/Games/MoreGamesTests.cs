using Windlings.Game;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Headless;
using Windlings.Tests.Game.Services;

namespace Windlings.Tests.Game;

public sealed class MoreGamesTests
{
    static TestGame WithStore(int width = 720, int height = 1280) =>
        new(width, height, outside: new Outside().Setting("storePage", "https://store.example"));

    static string Link(string game, string campaign = "WDL") =>
        $"market://details?id=example.{game}&referrer=utm_source%3DSA%26utm_campaign%3D{campaign}";

    static Window Front(TestGame game) => game.Ask(() => StackManager.Instance.PeekScreen()!.Get<Window>()!);

    /// <summary>Lying, the nine games have two pages.</summary>
    static Func<int> OpenLying(TestGame game)
    {
        game.HaveOtherGames();
        game.Go("games");
        return () => game.Ask(() => ((MoreGamesMainMenu)Front(game)).Pages.Page);
    }

    [Fact]
    public void Without_a_server_the_built_in_games_say_that_they_are_made_up()
    {
        using var game = new TestGame();
        var links = game.Links();
        game.Stored().SetString("MoreGames_LastSelectedTab", "Child");      // which has no icons
        game.Go("games", "OTTO");
        Assert.Equal("MadeUpGamePopup", game.Front);
        game.Online = false;
        game.Go("ok", "PIP");
        Assert.Equal(("ConnectionLostPopup", 1), (game.Front, game.Stored().GetInt("MoreGamesOpen")));
        Assert.Empty(links);
    }

    [Fact]
    public void The_banner_leads_to_the_chosen_game_and_each_tab_remembers_its_own()
    {
        using var game = WithStore();
        var links = game.Links();
        game.HaveOtherGames();
        game.Stored().SetString("MoreGames_LastSelectedGameParent", "GONE");        // it has left the list
        game.Go("games", "bannerParent", "PIP", "children", "LEO", "back", "games", "bannerChild", "everyone", "bannerParent");
        Assert.Equal([Link("otto"), Link("leo"), Link("pip")], links);
        Assert.True(((GameIcon)Front(game).Find("PIP")!).IsChosen);
        Assert.Equal(1, game.Stored().GetInt("isChildTabOpen"));
    }

    [Fact]
    public void What_a_list_says_is_escaped_in_the_link()
    {
        using var game = WithStore();
        var links = game.Links();
        game.Open<RedirectToStorePopup>("RedirectHouseAdPopup").RedirectHouseAd = new("A", null, null, "example.a&b=c", false);
        game.Go("yes");
        Assert.Equal((Link("a%26b%3Dc", "VELDRA"), "MainMenu"), (Assert.Single(links), game.Front));
    }

    [Theory]
    [InlineData(600, -76, 600, 1)]
    [InlineData(600, -75, 600, 0)]
    [InlineData(600, 200, 600, 0)]      // there is no page before the first
    [InlineData(600, -200, 400, 0)]
    [InlineData(400, -200, 600, 1)]
    public void A_swipe_turns_the_page_if_it_is_long_enough_and_ends_on_the_icons(int fromY, int way, int toY, int expected)
    {
        using var game = new TestGame(1280, 800);
        var page = OpenLying(game);
        game.Swipe(700, fromY, 700 + way, toY);
        game.Pass(.5);
        Assert.Equal((expected, "OTTO"), (page(), game.Stored().GetString("MoreGames_LastSelectedGameParent")));
    }

    [Fact]
    public void Pages_turn_by_themselves_and_a_swipe_meanwhile_counts_once()
    {
        const double seconds = 2.5;
        using var game = new TestGame(1280, 800);
        game.Pass(3);
        game.Do(() => RemoteConfig.Instance.remoteConfigData.spotad_swipeanimation_speed = "2.5");
        var page = OpenLying(game);
        game.Press("MoreGamesMainMenu/PIP");        // the wait begins anew
        game.Pass(seconds + .1);
        Assert.Equal(0, page());
        game.Swipe(700, 600, 500, 600);
        game.Pass(.5);
        Assert.Equal(1, page());
        game.Pass(seconds + .3);
        Assert.Equal(0, page());
    }

    [Fact]
    public void The_strip_comes_only_with_the_servers_list_and_asks_before_the_store()
    {
        using var game = WithStore();
        var (links, menu) = (game.Links(), Front(game).Object);
        Assert.Null(game.Ask(() => SpotAdController.Instance.SpawnLevelCompleteBannerAds(menu)));
        game.HaveOtherGames();
        Assert.Same(game.Ask(() => SpotAdController.Instance.SpawnLevelCompleteBannerAds(menu)),
            game.Ask(() => SpotAdController.Instance.SpawnLevelCompleteBannerAds(menu)));
        game.Pass(.1);
        game.Go("MISO", "yes");
        Assert.Equal((Link("miso"), "RedirectHouseAdPopup"), (Assert.Single(links), game.Front));
    }

    [Theory]
    [InlineData("1", 1)]
    [InlineData("11", 0)]
    [InlineData("11;", 11)]
    [InlineData("Other_2, pausepopup_1;x", 1)]
    [InlineData("PausePopup_1,PausePopup_3,PausePopup_;", 3)]
    [InlineData("Other_1;", 0)]
    public void A_setting_says_which_band_a_window_gets(string setting, int type) =>
        Assert.Equal(type, SpotAdController.BannerType(setting, "PausePopup"));

    [Fact]
    public void The_screen_of_packaged_games_remembers_its_tab_and_its_game()
    {
        using var game = WithStore();
        var links = game.Links();
        game.Do(() => StackManager.Instance.Know("New", () => new NewMoreGamesScreen()));
        game.Open<NewMoreGamesScreen>("New");
        game.Go("banner", "children", "Leo Roars", "back");
        game.Open<NewMoreGamesScreen>("New");
        game.Pass(.1);
        Assert.Equal(Link("otto", "VELDRA"), Assert.Single(links));
        Assert.True(Front(game).Find("Leo Roars") is GameIcon { IsChosen: true, IsShown: true });
    }

    [Fact]
    public void The_fixed_banner_has_the_next_of_eight_games_each_time_it_shows()
    {
        using var game = WithStore();
        var links = game.Links();
        var banner = game.Ask(() => Front(game).Object.Add("fixed", new HandleHouseAds { selectedAd = 8 }));
        game.Go("fixed");
        game.Do(() => (banner.Visible, banner.Visible) = (false, true));
        game.Go("fixed");
        Assert.Equal([Link("lotta", "QVX_BannerAd"), Link("otto", "QVX_BannerAd")], links);
    }
}
