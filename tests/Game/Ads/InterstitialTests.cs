using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;
using Windlings.Tests.Game.Services;
using Windlings.Tests.Game.Session;

namespace Windlings.Tests.Game.Ads;

public class InterstitialTests
{
    static InterstitialAdsManager Rule => InterstitialAdsManager.Instance;
    static AdsAttemptCounter Counter => AdsAttemptCounter.Instance;

    /// <summary>An occasion at which one is due.</summary>
    static void Occasion(TestGame game) => game.Do(() => Rule.ShowAd(Ads_Location.ClassicLevelComplete, 7, GameModes.ClassicMode));

    /// <summary>The counter is ripe in each case, and stays so unless it was asked.</summary>
    [Theory]
    [InlineData(GameModes.ClassicMode, 7, "", true, 2)]
    [InlineData(GameModes.ClassicMode, 8, "", false, 2)]
    [InlineData(GameModes.ClassicMode, 8, "RateUsDone=1", true, 0)]
    [InlineData(GameModes.ClassicMode, 8, "FirstReviewFlag=1", true, 0)]
    [InlineData(GameModes.ClassicMode, -1, "RateUsDone=1", false, 2)]
    [InlineData(GameModes.ClassicMode, 14, "RateUsDone=1", false, 2)]
    [InlineData(GameModes.ClassicMode, 15, "", true, 0)]
    [InlineData(GameModes.EnemyMode, 12, "RateUsDone=1", false, 2)]
    [InlineData(GameModes.SlipperyMode, 10, "", true, 0)]
    [InlineData(GameModes.DailyChallangeMode, 14, "RateUsDone=1", false, 2)]
    public void The_first_levels_and_the_review_level_are_spared(GameModes mode, int level, string stored, bool due, int count)
    {
        using var game = new TestGame();
        if (stored.Split('=') is [var key, _]) game.Stored().SetInt(key, 1);
        game.Do(() =>
        {
            Counter.IncreaseAttemptCount();
            Counter.IncreaseAttemptCount();
            Assert.Equal((due, count), (Rule.DoShowAd(level, mode), Counter.AttemptCount));
        });
    }

    [Theory]
    [InlineData(296, 2, 37, true)]
    [InlineData(297, 2, 37, false)]
    [InlineData(300, 2, 37, false)]
    [InlineData(301, 2, 37, true)]
    [InlineData(300, 2, 36, true)]
    [InlineData(300, 0, 37, true)]
    public void Before_the_second_review_there_is_a_quiet_zone(int unlocked, int firstReview, int session, bool due)
    {
        using var game = new TestGame();
        game.Stored().SetInt("NativeFlowLaunchedSession", firstReview);
        game.Stored().SetInt("currentSessionCount", session);
        game.Do(() =>
        {
            UserProfile.Instance.LastUnlockLevel = unlocked;
            Counter.OnSessionUpdate(session);
            Assert.Equal(due, Rule.DoShowAd(20, GameModes.ClassicMode));
        });
    }

    [Fact]
    public void After_a_race_the_counter_alone_decides_and_a_yes_without_a_loaded_one_is_lost_but_starts_one_load()
    {
        var network = new HandNetwork();
        using var game = new TestGame(outside: network.Outside);
        void Race(double seconds)
        {
            game.Do(() => Counter.IncreaseAttemptCount());
            game.Do(() => Rule.ShowAd(Ads_Location.MultiplayerLevelComplete, -1, GameModes.ClassicMode));
            game.Pass(seconds, .1);
        }
        Race(2);
        Race(2);
        network[AdKind.Interstitial][1].Tell(AdEvent.FailedToLoad);
        Race(5);
        Assert.Equal(2, network[AdKind.Interstitial].Length);

        game.Resize(1280, 800);
        var loaded = network[AdKind.Interstitial][2];
        loaded.Tell(AdEvent.Loaded);
        Race(.4);
        Assert.False(loaded.IsShown);
        game.Pass(.2);
        Assert.True(loaded.IsShown);
    }

    [Fact]
    public void It_holds_the_layout_and_the_next_one_waits_three_minutes()
    {
        using var game = new TestGame(outside: new Outside().With(new AdSwitches()));
        Occasion(game);
        game.Resize(1280, 800);
        game.Pass(1);
        Assert.Equal(("SimulatedInterstitial", false), (game.Front, game.Ask(() => OrientationDetector.Instance.Lying)));
        game.Press("SimulatedInterstitial/close");
        game.Pass(170, .5);
        Assert.Equal((true, false), game.Ask(() => (OrientationDetector.Instance.Lying, Rule.ShowingInterestitialAds)));

        Occasion(game);
        game.Pass(10, .5);
        Assert.Equal(("MainMenu", false), (game.Front, game.Ask(() => Rule.ShowingInterestitialAds)));
        Occasion(game);
        game.Pass(1);
        Assert.Equal("SimulatedInterstitial", game.Front);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void None_opens_over_a_video(bool videoFirst)
    {
        using var game = new TestGame(outside: new Outside().With(new AdSwitches()));
        if (!videoFirst) Occasion(game);
        game.Do(() => AdsManager.Instance.Ask(AdPlacement.LevelFailedRescue));
        if (videoFirst) Occasion(game);
        game.Pass(1);
        game.Resize(1280, 800);
        Assert.Equal("SimulatedAd", game.Front);
        Assert.Equal((true, false), game.Ask(() => (OrientationDetector.Instance.Lying, Rule.ShowingInterestitialAds)));
    }

    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "7 10 10 15 17 19 20")]       // a bonus level unlocks none
    public void Twenty_levels_show_what_is_switched_on_and_nothing_else(bool allOn, string before)
    {
        using var game = new TestGame(outside: allOn ? new Outside().With(new AdSwitches()) : null);
        game.Do(() => RemoteConfig.Instance.remoteConfigData.Interestitial_Time_Interval_Seconds = 0);
        var play = game.Begin(1);
        float bottom = play.Hud.Hint.Area.Bottom;
        var shown = new List<int>();
        while (game.Ask(() => UserProfile.Instance.CurrentLevel) <= 20)
        {
            game.Do(() => play.OnLevelStatusChange(LevelStatus.Completed, default));
            game.Await(() => !play.IsInFront, .1);
            for (int steps = 0; !game.Ask(() => play.IsInFront && play.IsPlaying); steps++)
            {
                Assert.True(steps < 20, game.Front);
                if (game.Front == "SimulatedInterstitial") shown.Add(game.Ask(() => UserProfile.Instance.LastUnlockLevel));
                game.Pass(3, .1);
                if (game.Front == "LevelCompletedPopup") game.Press("LevelCompletedPopup/next");
                else if (game.Front != "Gameplay") game.Press(Key.Back);
                game.Pass(3, .1);
            }
        }
        Assert.Equal(before, string.Join(' ', shown));
        Assert.Equal((allOn, bottom), game.Ask(() => (BannerAdShowingController.Instance.IsShowing, play.Hud.Hint.Area.Bottom)));
    }

    [Fact]
    public void The_frequency_table_adds_up_its_gaps()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            Rule.setAdFrequency("A@2,x,3_B_C@0_D@1", "2,3,1");
            Rule.InitAdsDetails();
            var rows = Rule.AFMList.Select(row => $"{row.location} {string.Join(',', row.freq)} {row.adType}");
            Assert.Equal(["A 2,5 alternate", "D 1 interstitial"], rows);
        });
    }
}
