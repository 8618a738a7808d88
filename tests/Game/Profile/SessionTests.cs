using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Profile;

namespace Windlings.Tests.Game;

public class SessionTests
{
    [Fact]
    public void A_session_begins_with_the_launch_and_after_two_minutes_away()
    {
        using var game = new TestGame();
        var sessions = new List<SessionInfo> { game.Ask(() => SessionManager.Instance.currentSessionInfo!) };
        game.Do(() => SessionManager.Instance.OnSessionChangedEvent.Tell(SessionManager.Instance, sessions.Add));
        game.Leave(TimeSpan.FromSeconds(90));
        game.Leave(TimeSpan.FromSeconds(150));
        game.Leave(TimeSpan.FromDays(1));
        Assert.Equal([(1, 1, true), (2, 2, false), (3, 1, false)],
            sessions.Select(s => (s.currentSessionCount, s.sessionCountOfDay, s.isFreshLaunchSession)));
        Assert.Equal(150, sessions[1].sessionBackgroundDuration.TotalSeconds, .5);
        Assert.Equal(2, game.Ask(() => UserProfile.Instance.GetTotalPlayedDays()));
    }

    [Fact]
    public void Advertising_and_reports_hear_what_the_profile_tells_though_nobody_has_asked_for_them()
    {
        using var game = new TestGame(loading: true);
        game.Leave(TimeSpan.FromMinutes(3));
        game.Pass(3);       // until the statistics are ready
        game.Do(() =>
        {
            UserProfile.Instance.OnSpentCoinUpdate("hint", 30);
            UserProfile.Instance.UpdateTotalAdsSeen(false);
        });
        string? reports = game.World.The<DataFolder>().Read("Reports.txt");
        Assert.Contains("item_name=hint value=30", reports);
        Assert.Contains("player Video_Watcher=1", reports);
        Assert.True(game.Ask(() => AdsAttemptCounter.Instance.DoShowAd));
    }
}
