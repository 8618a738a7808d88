using Windlings.Game;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;
using Windlings.Tests.Game.Session;

namespace Windlings.Tests.Game.Ads;

public class BannerTests
{
    readonly HandNetwork network = new();

    static BannerAdShowingController Rule => BannerAdShowingController.Instance;
    HandNetwork.Ad Banner => network[AdKind.Banner][^1];

    /// <summary>The banner shows, its backdrop does, and screens keep clear of it.</summary>
    (bool, bool, bool) Edge(TestGame game) => game.Ask(() => (Banner.IsShown, Rule.isBannerShowing(), Rule.IsShowing));

    static void Open(TestGame game, string window) => game.Do(() => StackManager.Instance.SpawnUIScreen(window));

    [Theory]
    [InlineData("SettingsPopup", false, false)]
    [InlineData("SimulatedAd", false, false)]
    [InlineData("QuitGamePopup", true, true)]
    [InlineData("ChestBoxInfoPopup", false, true)]
    [InlineData("ChestBoxInfoPopup", true, false)]
    public void It_goes_at_once_and_comes_back_a_moment_later_and_its_room_stays(string window, bool lying, bool stays)
    {
        using var game = lying ? new TestGame(1280, 800, outside: network.Outside) : new TestGame(outside: network.Outside);
        Banner.Tell(AdEvent.Loaded);
        game.Pass(1);
        Open(game, window);
        game.Pass(.05);
        Assert.Equal((stays, stays, true), Edge(game));
        game.Pass(1);
        game.Do(() => StackManager.Instance.OnBackButtonPressed(true));
        game.Pass(.4);
        Assert.Equal((stays, stays, true), Edge(game));
        game.Pass(.2);
        Assert.Equal((true, true, true), Edge(game));
    }

    [Fact]
    public void A_newer_event_ends_the_running_pass()
    {
        using var game = new TestGame(outside: network.Outside);
        Banner.Tell(AdEvent.Loaded);
        game.Pass(.3);
        Open(game, "SettingsPopup");
        game.Pass(2);
        Assert.Equal((false, false, false), Edge(game));
    }

    [Fact]
    public void A_turned_window_gets_a_new_one_and_none_is_left_if_that_fails()
    {
        using var game = new TestGame(outside: network.Outside);
        Banner.Tell(AdEvent.Loaded);
        game.Pass(1);
        game.Resize(1280, 800);
        game.Pass(1);
        Banner.Tell(AdEvent.FailedToLoad);
        game.Pass(.1);
        Assert.Equal((true, (false, false, true)), (network[AdKind.Banner][0].IsDestroyed, Edge(game)));
    }

    [Theory]
    [InlineData(true, true, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void At_a_level_end_our_games_stand_in_and_only_what_shows_takes_room(bool bannersOn, bool catalogue, bool shows)
    {
        using var game = new TestGame(outside: network.Outside.With(new AdSwitches(banner_ads_enable: bannersOn ? 0 : 1)));
        bool HasStrip() => game.World.Root.FindShown<LevelcompleteAds>() != null;
        if (catalogue) game.HaveOtherGames();
        var play = game.Begin(12);
        game.Do(() => play.OnLevelStatusChange(LevelStatus.Completed, default));
        game.Pass(5);
        Assert.Equal(("LevelCompletedPopup", shows, shows), game.Ask(() => (game.Front, HasStrip(), Rule.IsShowing)));
        if (!shows) return;
        Banner.Tell(AdEvent.Loaded);
        game.Pass(1);
        Assert.Equal((false, (true, true, true)), (HasStrip(), Edge(game)));
    }

    [Theory]
    [InlineData("EpisodeScreen", "1")]
    [InlineData("CustomizeShopInGame", "paper")]
    [InlineData("onboard1", "paper")]
    [InlineData("GiftBarRewardPopup", "share")]
    public void A_lying_window_moves_clear_of_one_that_comes(string window, string lowest)
    {
        using var game = new TestGame(1280, 800, outside: network.Outside);
        if (window != "EpisodeScreen") game.Begin(12);
        var open = game.Open<Window>(window);
        game.Pass(6);
        Banner.Tell(AdEvent.Loaded);
        game.Pass(1);
        var part = game.Ask(() => open.Find(lowest)!.Object);
        Assert.True(Edge(game).Item1);
        Assert.InRange(game.Ask(() => game.PixelOf(part.ToCanvas(part.Size)).Y), 600, 720);
    }

    [Fact]
    public void The_question_after_a_hard_level_stays_clear_of_our_games()
    {
        using var game = new TestGame(1280, 800, outside: network.Outside);
        game.HaveOtherGames();
        var play = game.Begin(20);
        game.Do(() => play.OnLevelStatusChange(LevelStatus.Completed, default));
        game.Pass(6);
        var (slip, strip) = (game.World.Root.FindNamed("feedback")!, game.World.Root.FindShown<LevelcompleteAds>()!.Object);
        Assert.InRange(game.Ask(() => game.PixelOf(slip.ToCanvas(slip.Size)).Y), 600, game.Ask(() => game.PixelOf(strip.ToCanvas(default)).Y));
    }

    [Fact]
    public void A_standing_banner_lets_the_game_sleep()
    {
        using var game = new TestGame(outside: new Outside().With(new AdSwitches()));
        using var without = new TestGame();
        foreach (var each in (TestGame[])[game, without])
        {
            each.Begin(12);
            each.Press("Gameplay/pause");
            each.Pass(20, .1);
        }
        Assert.InRange(game.World.Rest, Math.Max(.1, without.World.Rest - .01), double.PositiveInfinity);
        Assert.True(game.Ask(() => Rule.isBannerShowing()));
    }
}
