using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Headless;
using Windlings.Tests.Game.Services;

namespace Windlings.Tests.Game.Ads;

public sealed class VideoTests : IDisposable
{
    readonly HandNetwork network = new();
    readonly TestGame game;
    int rewards, failures;

    public VideoTests()
    {
        game = new(outside: network.Outside);
        Videos[0].Tell(AdEvent.Loaded);
        game.Do(() => AdsManager.Instance.OnAdVideoFailed.Tell(AdsManager.Instance, _ => failures++));
    }

    HandNetwork.Ad[] Videos => network[AdKind.Rewarded];
    bool HasVideo => game.Ask(() => AdsManager.Instance.IsAdAvailable());

    void Ask() => game.Do(() => AdsManager.Instance.Ask(AdPlacement.CoinShopPopup, () => rewards++));

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("EarnedReward Closed", 1, 0)]
    [InlineData("Closed EarnedReward", 1, 0)]
    [InlineData("EarnedReward EarnedReward Closed Closed wait Closed", 1, 0)]
    [InlineData("Closed", 0, 1)]
    [InlineData("Closed wait EarnedReward", 0, 1)]
    [InlineData("EarnedReward wait", 0, 0)]
    [InlineData("away wait EarnedReward Closed", 1, 0)]
    [InlineData("turn EarnedReward Closed", 1, 0)]
    [InlineData("FailedToShow Closed", 0, 1)]
    public void A_video_ends_in_one_answer_shortly_after_its_closing(string events, int rewarded, int failed)
    {
        Ask();
        foreach (string what in events.Split(' '))
        {
            if (Enum.TryParse(what, out AdEvent told)) Videos[0].Tell(told);
            if (what == "away") game.Leave(TimeSpan.FromSeconds(5));
            if (what == "turn") game.Resize(1280, 800);
            game.Pass(what == "wait" ? 1 : .2);
        }
        game.Pass(.2);
        Assert.Equal((rewarded, failed, rewarded), (rewards, failures, game.Stored().GetInt("TotalAdsSeen")));
        Assert.Equal(events.Contains("FailedToShow") ? 1 : 0, game.Log.RemoveAll(line => line.Contains("FailedToShow")));
    }

    [Fact]
    public void The_second_slot_serves_while_the_first_is_loaded_again_and_a_late_reward_pays_no_other_video()
    {
        game.Pass(2.1);
        Videos[1].Tell(AdEvent.Loaded);
        Ask();
        Ask();
        Assert.Equal([true, false], Videos.Select(video => video.IsShown));
        Videos[0].Tell(AdEvent.Closed);
        game.Pass(.5);
        Ask();
        Assert.Equal([true, true, false], Videos.Select(video => video.IsShown));
        Videos[0].Tell(AdEvent.EarnedReward);
        Videos[1].Tell(AdEvent.Closed);
        game.Pass(.5);
        Assert.Equal((0, 2), (rewards, failures));
    }

    [Theory]
    [InlineData(.1)]
    [InlineData(.5)]
    public void Who_minimises_after_a_video_cannot_close_its_window_before_the_reward(double seconds)
    {
        int coins = game.Ask(() => UserProfile.Instance.GetTotalCoin());
        game.Open<Window>("CoinShopPopup");
        game.Pass(1);
        game.Press("CoinShopPopup/video");
        game.Pass(1);
        Videos[0].Tell(AdEvent.EarnedReward);
        Videos[0].Tell(AdEvent.Closed);
        game.Pass(seconds);
        game.Minimise(true);
        game.Pass(5);
        game.Minimise(false);
        game.Press("CoinShopPopup/close");
        game.Pass(2);
        Assert.Equal(coins + 100, game.Ask(() => UserProfile.Instance.GetTotalCoin()));
    }

    [Fact]
    public void There_is_none_without_a_connection_or_in_a_turned_window_until_the_next_load()
    {
        game.Online = false;
        Assert.False(HasVideo);
        game.Online = true;
        Assert.True(HasVideo);
        game.Resize(1280, 800);
        Ask();
        Assert.Equal("WatchMoreVideosPopup", game.Front);
        Videos[^1].Tell(AdEvent.Loaded);
        Assert.True(HasVideo);
    }

    [Fact]
    public void A_reward_that_nobody_waits_for_is_not_counted()
    {
        game.Do(() => AdsManager.Instance.Ask(AdPlacement.HintPower));
        Videos[0].Tell(AdEvent.EarnedReward);
        Videos[0].Tell(AdEvent.Closed);
        game.Pass(1);
        Assert.Equal(0, game.Stored().GetInt("TotalAdsSeen"));
    }
}
