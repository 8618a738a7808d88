using Windlings.Game;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Game.Services;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Tests.Game.Services;

public class ReviewTests
{
    static TestGame Start(string store = "https://store.example")
    {
        var game = new TestGame(outside: new Outside().Setting("storePage", store));
        game.KnowLessons();
        game.Stored().DeleteKey("collectedgift");
        return game;
    }

    /// <summary>Whether the level begins with the gift.</summary>
    static bool Begin(TestGame game, GameModes mode, int level)
    {
        game.Do(() => UserProfile.Instance.SetLastUnlockLevel(level, mode));
        game.Play(level, mode: mode);
        return game.Front == "ReviewRewardPopup";
    }

    static int Coins(TestGame game) => game.Ask(() => UserProfile.Instance.GetTotalCoin());

    [Theory]
    [InlineData("")]
    [InlineData("https://store.example")]
    public void The_gift_is_paid_as_it_opens_and_the_review_follows_the_win(string store)
    {
        using var game = Start(store);
        int coins = Coins(game);
        Assert.True(Begin(game, GameModes.ClassicMode, 14));
        Assert.Equal(coins + 50, Coins(game));
        game.Go("claim", "great");
        game.Pass(2);
        Assert.Equal(coins + 50, Coins(game));

        game.Do(() => Gameplay.Instance!.OnLevelStatusChange(LevelStatus.Completed, default));
        game.Await(() => game.Front == (store == "" ? "LevelCompletedPopup" : "RateUsPopup"));
        if (store != "") game.Go("no");
        game.Pass(.3);
        Assert.Equal((1, 1), (game.Stored().GetInt("FirstReviewFlag"), game.Stored().GetInt("NativeFlowLaunchedSession")));
        Assert.False(Begin(game, GameModes.EnemyMode, 12));
    }

    [Theory]
    [InlineData(.95f, "continue")]      // the level fills the bar, whose gift leads on
    [InlineData(0, "ok")]               // a quick player watches the video for more coins
    public void The_review_comes_before_another_window_leads_on(float bar, string onward)
    {
        using var game = Start();
        Begin(game, GameModes.ClassicMode, 14);
        game.Go("claim", "great");
        game.Do(() => GiftBarCalculator.Fill = bar);
        game.Do(() => Gameplay.Instance!.OnLevelStatusChange(LevelStatus.Completed, default));
        if (bar == 0)
        {
            game.Await(() => game.Front == "LevelCompletedPopup");
            game.Pass(1.2);
            game.Go("film");
            game.Pass(15);
            game.Go("take");
        }
        game.Await(() => game.Front == "RateUsPopup");
        game.Go("no", onward);
        Assert.Equal((1, "Gameplay"), (game.Stored().GetInt("FirstReviewFlag"), game.Front));
    }

    [Fact]
    public void Going_to_and_fro_between_two_ways_to_play_pays_once_for_each()
    {
        using var game = Start();
        (GameModes Mode, int Level)[] levels = [(GameModes.ClassicMode, 14), (GameModes.EnemyMode, 12), (GameModes.ClassicMode, 14)];
        Assert.Equal([true, true, false], levels.Select(next => Begin(game, next.Mode, next.Level)).ToArray());
    }

    [Theory]
    [InlineData(44, 300, false)]
    [InlineData(45, 299, false)]
    [InlineData(45, 300, true)]
    public void The_second_review_waits_for_sessions_and_levels(int session, int level, bool due)
    {
        using var game = Start();
        game.Stored().SetInt("NativeFlowLaunchedSession", 10);
        game.Stored().SetInt("currentSessionCount", session);
        Assert.Equal(due, game.Ask(() => NativeReview_Manager.Instance.IsSecondRateUsFlow(level)));
    }

    [Fact]
    public void The_gift_for_the_second_review_comes_once_however_many_levels_are_skipped_until_then()
    {
        using var game = Start();
        game.Stored().SetInt("FirstReviewFlag", 1);
        game.Stored().SetInt("NativeFlowLaunchedSession", 10);
        game.Stored().SetInt("currentSessionCount", 45);
        game.Do(() => RemoteConfig.Instance.remoteConfigData.second_review_lv_no = 30);
        Assert.Equal([true, false, false], new[] { 31, 32, 31 }.Select(level => Begin(game, GameModes.ClassicMode, level)).ToArray());
    }

    [Theory]
    [InlineData("like", "RateUsPopup")]
    [InlineData("later", "MainMenu")]
    [InlineData("dislike", "MainMenu")]
    public void Only_those_who_love_the_game_are_asked_for_a_rating(string answer, string next)
    {
        using var game = Start();
        game.Do(() => RateUs_Manage.Instance.CallPOpupOnFrequency());
        game.Go(answer);
        game.Do(() => RateUs_Manage.Instance.CallPOpupOnFrequency());
        Assert.Equal(next, game.Front);
    }

    [Theory]
    [InlineData(0, "MainMenu", 0)]
    [InlineData(3, "MainMenu", 1)]
    [InlineData(5, "RateUsStarPopup", 0)]
    public void Fewer_than_five_stars_are_thanked_for_and_close_the_window(int stars, string front, int done)
    {
        using var game = Start();
        var window = game.Open<RateUsStarPopup>("RateUsStarPopup");
        game.Pass(.5);
        game.Do(() => window.Slide(stars));
        game.Do(window.OnPointerUp);
        game.Pass(2.1);
        Assert.Equal((front, done), (game.Front, game.Stored().GetInt("RateUsDone")));
    }
}
