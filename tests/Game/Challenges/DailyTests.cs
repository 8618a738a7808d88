using Windlings.Engine;
using Windlings.Game.Challenges;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;
using Windlings.Tests.Game.Rewards;

namespace Windlings.Tests.Game.Challenges;

public class DailyTests
{
    static void HaveWon(TestGame game, int mazes) =>
        game.Do(() => DailySchedule.Instance.Today = DailySchedule.Instance.Today with { Won = mazes });

    [Fact]
    public void Two_different_mazes_are_followed_by_a_countdown_that_only_real_time_ends()
    {
        using var game = Trying.Seasoned();
        game.Go("MainMenu/daily", "DailyChallenge/play");
        int first = game.Win();
        string News() => game.Ask(() => $"{DailySchedule.Instance.News}");
        Assert.Equal("1/2", News());
        var screen = game.Ask(() => Gameplay.Instance);
        game.Go("LevelCompletedPopup/next");
        game.Watch("DailyChallenge/video");
        int second = game.Win();
        Assert.Same(screen, game.Ask(() => Gameplay.Instance));
        Assert.NotEqual(first, second);
        Assert.All([first, second], level => Assert.InRange(level, 11, 99));
        Assert.Equal((170, 12), (game.Coins(), game.Ask(() => UserProfile.Instance.GetLastUnlockLevel(GameModes.ClassicMode))));

        game.SetClock(TimeSpan.FromDays(3));
        game.Go("LevelCompletedPopup/levels", "EpisodeScreen/back", "MainMenu/daily");
        Assert.Equal(("DailyChallengeDisable", "2/2"), (game.Front, News()));
        game.Leave(TimeSpan.FromDays(1));
        Assert.Equal("2 mazes", News());
        game.Pass(2);
        Assert.Equal(("DailyChallenge", true), (game.Front, game.Shows("play")));
    }

    [Fact]
    public void Coins_take_the_place_of_a_video_that_was_broken_off_and_are_paid_once()
    {
        using var game = Trying.Seasoned();
        HaveWon(game, 1);
        game.Go("MainMenu/daily", "DailyChallenge/video");
        game.Go("SimulatedAd/close");
        game.Go("DailyChallenge/coins");
        game.Pass(4);
        game.Do(() => Windlings.Game.Frame.StackManager.Instance.ChangeTo("MainMenu"));
        game.Go("MainMenu/daily");
        Assert.Equal((40, true), (game.Coins(), game.Shows("play")));
    }

    [Fact]
    public void Minimising_on_the_way_into_a_maze_lets_no_key_in_behind_the_cover()
    {
        using var game = Trying.Seasoned();
        game.Go("MainMenu/daily");
        game.Press("DailyChallenge/play");
        game.Pass(.3);
        game.Minimise(true);
        game.Pass(5);
        game.Minimise(false);
        game.Press(Key.Back);
        game.Pass(4);
        Assert.Equal("Gameplay", game.Front);
    }

    [Theory]
    [InlineData(12, "Gameplay")]
    [InlineData(5000, "EpisodeScreen")]
    public void The_second_maze_leads_on_to_the_classic_level_or_to_the_map_if_that_is_not_there(int reached, string front)
    {
        using var game = Trying.Seasoned();
        HaveWon(game, 1);
        game.Do(() => UserProfile.Instance.LastUnlockLevel = reached);
        game.Online = false;
        game.Go("MainMenu/daily", "DailyChallenge/coins");
        game.Win();
        game.Go("LevelCompletedPopup/next");
        Assert.Equal((front, reached), (game.Front, game.Ask(() => UserProfile.Instance.CurrentLevel)));
    }

    [Theory]
    [InlineData(22.9, 0, false)]
    [InlineData(23.1, 1, true)]
    [InlineData(23.1, 2, false)]
    [InlineData(24.1, 0, false)]
    public void The_last_hour_is_told_once_if_a_maze_is_left(double hours, int won, bool told)
    {
        using var game = Trying.Seasoned();
        game.Pass(5);
        HaveWon(game, won);
        game.Do(() => DailySchedule.Instance.Today = DailySchedule.Instance.Today with { Start = game.World.UtcNow.AddHours(-hours) });
        game.Leave(TimeSpan.FromSeconds(1));
        game.Pass(5);
        Assert.Equal(told ? "DailyChallengeEnable" : "MainMenu", game.Front);
        if (!told) return;
        game.Go("DailyChallengeEnable/next", "DailyChallenge/close");
        game.Leave(TimeSpan.FromSeconds(1));
        game.Pass(5);
        Assert.Equal("MainMenu", game.Front);
    }
}
