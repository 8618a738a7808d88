/*
 * Plays through what follows the end of a level: the windows for won and lost levels, videos, the
 * gift bar, rescues and the ways on to a next level, the map or the menu. Tests mostly let End
 * begin a level and report its outcome, press buttons by window and name, and compare the result
 * through Where. Time has to pass between a press and the look at its result, since windows open,
 * close and lead on with a delay. The profile and other singletons are reached inside Do or Ask.
 * Expected coins start from the 50 that a new game has.
 */
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Game.Session;
using Windlings.Rules;
using Windlings.Tests.Game.Session;

namespace Windlings.Tests.Game.Menus;

public class LevelEndTests
{
    /// <summary>
    /// A property and not a field, so the instance is looked up at each use, inside Do or Ask, and
    /// not once for the class.
    /// </summary>
    static UserProfile Profile => UserProfile.Instance;

    /// <summary>
    /// Front window, current level and coins in one tuple, so a failed comparison shows all three
    /// together.
    /// </summary>
    static (string, int, int) Where(TestGame game) => game.Ask(() => (game.Front, Profile.CurrentLevel, Profile.GetTotalCoin()));

    /// <summary>Ends a level, and waits for what the window there does by itself.</summary>
    static Gameplay End(TestGame game, int level, LevelStatus status, GameModes mode = GameModes.ClassicMode, double seconds = 5)
    {
        // The level has to be open before it begins. For a daily maze it is the classic mode that
        // is opened this far.
        game.Do(() => Profile.SetLastUnlockLevel(level, mode == GameModes.DailyChallangeMode ? GameModes.ClassicMode : mode));
        var play = game.Begin(level, mode: mode);
        // The outcome is reported straight to the session and no board is played. The type of
        // failure is passed along with a success too.
        game.Do(() => play.OnLevelStatusChange(status, LevelFailedType.Enemy));
        // The seconds count for a completed level; another outcome gets one second, whatever the
        // caller passes.
        game.Pass(status == LevelStatus.Completed ? seconds : 1);
        return play;
    }

    /// <summary>
    /// Presses a button that starts a video, waits until its reward can be taken and takes it.
    /// Sixteen seconds are enough, while ten are too few; the last second lets the window beneath
    /// react.
    /// </summary>
    static void Watch(TestGame game, string button)
    {
        game.Press(button);
        game.Pass(16);
        game.Press("SimulatedAd/take");
        game.Pass(1);
    }

    [Fact]
    public void A_video_brings_the_coins_twice_more_and_leads_on()
    {
        using var game = new TestGame();
        End(game, 12, LevelStatus.Completed);
        // The level brings 5 coins on top of the first 50, and the video below twice as many
        // again: 55 + 10 = 65.
        Assert.Equal(("LevelCompletedPopup", 12, 55), Where(game));
        Watch(game, "LevelCompletedPopup/film");
        Assert.Equal(("ThanksForWatchingPopup", 12, 65), Where(game));
        game.Press("ThanksForWatchingPopup/ok");
        game.Pass(1);
        Assert.Equal(("Gameplay", 13, 65), Where(game));
    }

    /// <summary>
    /// Five coins are what a regular level brings, so they make no harvest, and six do. The line
    /// with the winnings depends on something else: it shows from the first coins on and is hidden
    /// at zero.
    /// </summary>
    [Theory]
    [InlineData(0, "txtNoHarvest", false)]
    [InlineData(5, "txtNoHarvest", true)]
    [InlineData(6, "txtHarvest", true)]
    public void Only_a_bonus_level_that_brings_more_than_others_is_called_a_harvest(int coins, string title, bool shown)
    {
        using var game = new TestGame();
        var play = game.Begin(10, LevelType.Bonus);
        game.Do(() =>
        {
            foreach (var coin in play.Board.Board.Coins.Take(coins).Select(play.Board.CoinOn)) play.Bonus.CollectBonusCoin(coin!);
            // A bonus level that ends as Failed still leads to the window for completed levels,
            // which is looked up below.
            play.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.None);
        });
        game.Pass(5);
        var window = game.Ask(() => StackManager.Instance.Find<LevelCompletedPopup>()!);
        Assert.Equal((title, shown), (((LocaleText_uGUI)window.Find("title")!).Says.Id, window.Find("won")!.Visible));
    }

    [Fact]
    public void A_full_bar_opens_its_gift_by_itself_and_the_gift_leads_on_by_one_level()
    {
        using var game = new TestGame();
        // A level adds .1, so .95 is enough for the next one to fill the bar.
        game.Do(() => GiftBarCalculator.Fill = .95f);
        End(game, 12, LevelStatus.Completed);
        Assert.Equal("GiftBarRewardPopup", game.Front);
        game.Pass(5);
        game.Press("GiftBarRewardPopup/continue");
        game.Pass(1);
        Assert.Equal(("Gameplay", 13), (game.Front, game.Ask(() => Profile.CurrentLevel)));
        // What goes beyond the full bar isn't carried over: .95 and .1 leave 0 after the gift, not
        // .05.
        Assert.Equal(0, game.Ask(() => GiftBarCalculator.Fill));
    }

    [Fact]
    public void Whoever_is_quicker_than_the_gift_of_a_full_bar_meets_it_on_the_way_on_and_loses_no_step()
    {
        using var game = new TestGame();
        game.Do(() => GiftBarCalculator.Fill = .95f);
        // At 3.7 seconds the completed window is still in front and its gift hasn't opened yet, so
        // the video can be started first.
        End(game, 12, LevelStatus.Completed, seconds: 3.7);
        Watch(game, "LevelCompletedPopup/film");
        game.Press("ThanksForWatchingPopup/ok");
        game.Pass(6);
        game.Press("GiftBarRewardPopup/continue");
        game.Pass(1);
        // 50 coins, 5 for the level, 10 for the video and 100 from the gift make 165. The level
        // goes up by one, though both the video and the gift lead on.
        Assert.Equal(("Gameplay", 13, 165), Where(game));

        // One who leaves for the map finds the gift still there after the next level, which counts all the same.
        game.Do(() => GiftBarCalculator.Fill = 1);
        End(game, 13, LevelStatus.Completed);
        game.Pass(5);
        // The bar was full before the level, so the level's own .1 already belongs to the next bar
        // while the gift of the old one is open.
        Assert.Equal(("GiftBarRewardPopup", .1f), (game.Front, game.Ask(() => GiftBarCalculator.Fill)));
    }

    [Fact]
    public void Where_each_level_fills_the_bar_one_that_was_full_before_leads_to_two_gifts_and_then_on()
    {
        using var game = new TestGame();
        // With this value a single level fills the whole bar. Together with the bar that is full
        // already, that makes two gifts after one level.
        game.Do(() => RemoteConfig.Instance.remoteConfigData.GiftbarAttempt_Value_AB = 1);
        game.Do(() => GiftBarCalculator.Fill = 1);
        End(game, 12, LevelStatus.Completed);
        for (int gifts = 0; gifts < 2; gifts++)
        {
            game.Pass(6);
            game.Press("GiftBarRewardPopup/continue");
        }
        game.Pass(1);
        // 50 + 5 + 2 × 100 = 255 coins, and still one level further, not two.
        Assert.Equal(("Gameplay", 13, 255), Where(game));
    }

    [Fact]
    public void What_the_gift_bar_explains_can_be_closed_at_once()
    {
        using var game = new TestGame();
        End(game, 12, LevelStatus.Completed);
        game.Press("LevelCompletedPopup/gifts");
        game.Pass(.8);
        // Press answers whether the button took the press, so this checks that the close button
        // works .8 seconds after the press that opens the window.
        Assert.True(game.Press("ChestBoxInfoPopup/close"));
    }

    [Fact]
    public void Where_gifts_get_better_a_full_bar_waits_for_a_tap_that_counts_for_its_award()
    {
        using var game = new TestGame();
        // With this switch on, the full bar no longer opens by itself: the completed window stays
        // in front until its gifts button is pressed.
        game.Do(() => RemoteConfig.Instance.remoteConfigData.abtest_levelcomplete_3_gift_on = 1);
        game.Do(() => GiftBarCalculator.Fill = .95f);
        End(game, 12, LevelStatus.Completed);
        Assert.Equal("LevelCompletedPopup", game.Front);
        game.Press("LevelCompletedPopup/gifts");
        game.Pass(1);
        Assert.Equal("GiftBarRewardPopup", game.Front);
        // The tap has to count towards the award with id 6, whose score is 1 after this one gift.
        Assert.Equal(1, game.Ask(() => UserDataManager.Instance.achDetails.Single(award => award.id == "6").Current.currentScore));
    }

    [Fact]
    public void After_the_last_level_the_player_is_told_and_comes_to_the_map()
    {
        using var game = new TestGame();
        End(game, 100, LevelStatus.Completed, GameModes.TrapMode);
        game.Press("LevelCompletedPopup/next");
        game.Pass(1);
        Assert.Equal(("Gameplay", 101), (game.Front, game.Ask(() => Profile.CurrentLevel)));     // the pack has come by itself
        // Level 200 is the last one: next opens a window instead of a level, and the way from
        // there to the map leaves the current level at 200.
        End(game, 200, LevelStatus.Completed, GameModes.TrapMode);
        game.Press("LevelCompletedPopup/next");
        game.Pass(1);
        game.Press("morelevelscommingsoon/levels");
        game.Pass(1);
        Assert.Equal(("EpisodeScreen", 200), (game.Front, game.Ask(() => Profile.CurrentLevel)));
    }

    [Fact]
    public void The_daily_mazes_pay_what_they_show_and_lead_back_to_the_classic_ones()
    {
        using var game = new TestGame();
        End(game, 3, LevelStatus.Completed, GameModes.DailyChallangeMode);
        // The first daily maze pays 50 on top of the first 50 coins, the second one below 70 more,
        // which makes 170.
        Assert.Equal(100, Where(game).Item3);
        game.Press(Key.Back);
        game.Pass(1);
        End(game, 3, LevelStatus.Completed, GameModes.DailyChallangeMode);
        Assert.Equal(170, Where(game).Item3);
        Watch(game, "LevelCompletedPopup/film");
        game.Press("ThanksForWatchingPopup/ok");        // does what the yellow button below it does
        game.Pass(5);
        Assert.Equal((GameModes.ClassicMode, true), game.Ask(() => (Profile.gameMode, Gameplay.Instance!.IsPlaying)));
    }

    /// <summary>
    /// A rescue goes on with the same board, a retry gives the same level a new board, and a skip
    /// brings the next level. The coins stay at 50 in the three cases, as rescue and skip are paid
    /// for with a video.
    /// </summary>
    [Theory]
    [InlineData("rescue", 12, true)]
    [InlineData("skip", 13, false)]
    [InlineData("retry", 12, false)]
    public void A_lost_level_goes_on_is_skipped_or_begins_again(string choice, int level, bool sameBoard)
    {
        using var game = new TestGame();
        var play = End(game, 12, LevelStatus.Failed);
        var board = play.Board.Board;
        if (choice == "retry") game.Press("LevelFailedPopupAB/retry");
        else Watch(game, "LevelFailedPopupAB/" + choice);
        game.Pass(4);
        Assert.Equal(("Gameplay", level, 50), Where(game));
        // The session object from before the failure is still the one in play, also when its board
        // was replaced.
        Assert.True(play.IsPlaying && play.Player.isTouchBoard);
        Assert.Equal(sameBoard, play.Board.Board == board);
    }

    [Fact]
    public void The_second_rescue_of_a_level_has_its_own_price_and_takes_nothing_from_those_who_lack_it()
    {
        using var game = new TestGame();
        var remote = game.Ask(() => RemoteConfig.Instance.remoteConfigData);
        (remote.rescue_time_coin, remote.rescue_second_time_coin) = (10, 25);
        var play = End(game, 12, LevelStatus.Failed);
        foreach (var (front, left) in ((string, int)[])[("Gameplay", 40), ("Gameplay", 15), ("CoinShopPopup", 15)])
        {
            game.Do(() => StackManager.Instance.Find<LevelFailedPopupAB>()!.OnRescueButton());
            game.Pass(4);
            Assert.Equal((front, 12, left), Where(game));
            // The level is lost once more, so that the next round finds a failed window to be
            // rescued from.
            game.Do(() => play.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.Trap));
            game.Pass(1);
        }
    }

    /// <summary>
    /// The player has 150 coins before the level. Trying again costs 100 of them, closing costs
    /// nothing. A won level makes it 155, and taking the gift costs 50 and leaves the bar at .1,
    /// while going on without it leaves the bar at 0.
    /// </summary>
    [Theory]
    [InlineData("RescueTimePopupAB", "tryAgain", "Gameplay", 50)]
    [InlineData("RescueTimePopupAB", "close", "LevelFailedPopupAB", 150)]
    [InlineData("GiftRescuePopup", "take", "LevelCompletedPopup", 105, .1f)]
    [InlineData("GiftRescuePopup", "continue", "LevelCompletedPopup", 155)]
    public void An_offer_before_the_end_of_a_level_takes_its_price_and_leads_on(string offer,
        string choice, string leadsTo, int coins, float bar = 0)
    {
        using var game = new TestGame { Online = false };
        game.Do(() => Profile.UpdateTotalCoin(100, CoinType.freeCoins, false));
        var play = End(game, 12, offer == "GiftRescuePopup" ? LevelStatus.Completed : LevelStatus.Failed);
        game.Do(() =>
        {
            // The window that End brought up has to go first, so that the offer stands directly
            // over the level, as it would before the end.
            StackManager.Instance.CloseDownTo("Gameplay");
            StackManager.Instance.SpawnUIScreen(offer);
        });
        game.Pass(2);
        game.Press($"{offer}/{choice}");
        game.Pass(4);
        Assert.Equal((leadsTo, 12, coins), Where(game));
        Assert.Equal(bar, game.Ask(() => GiftBarCalculator.Fill), .001f);
        // Where the offer leads back into the level, it must be running and take touches again;
        // behind an end window it must not.
        Assert.Equal(leadsTo == "Gameplay", play.IsPlaying && play.Player.isTouchBoard);
    }

    [Theory]
    [InlineData("race", "opponentFindScreen", GameModes.EnemyMode, 12, 150)]
    [InlineData("classic", "Gameplay", GameModes.ClassicMode, 12, 150)]
    [InlineData("skip", "Gameplay", GameModes.EnemyMode, 13, 50)]
    public void Ways_on_that_no_button_offers_lead_somewhere_too(string way, string leadsTo, GameModes mode, int level, int coins)
    {
        using var game = new TestGame();
        End(game, 12, LevelStatus.Failed, GameModes.EnemyMode);
        game.Do(() =>
        {
            var stack = StackManager.Instance;
            // Some window has to be known under this name for the race to open; which one doesn't
            // matter, since the test looks at the name in front.
            stack.Know("opponentFindScreen", () => new BrightnessPopup());
            Profile.UpdateTotalCoin(100, CoinType.freeCoins, false);
            if (way == "race") stack.Find<LevelFailedPopupAB>()!.OnMultiplayerButton();
            else if (way == "classic") LevelFailedPopupAB.OnClassicButton();
            else stack.Open<RescueTimePopupAB>("RescueTimePopupAB")!.OnSkipButtonPressed(forCoin: true);
        });
        // Skipping for coins costs 100 of the 150 and leads to level 13; the other two ways leave
        // level and coins alone.
        game.Pass(4);
        Assert.Equal((leadsTo, level, coins), Where(game));
        Assert.Equal((mode, way != "race"), game.Ask(() => (Profile.gameMode, Gameplay.Instance is { IsPlaying: true })));
    }

    [Fact]
    public void A_level_with_a_crown_asks_once_how_it_was()
    {
        using var game = new TestGame();
        End(game, 20, LevelStatus.Completed);
        Assert.True(game.Press("LevelCompletedPopup/medium"));
        game.Pass(1);
        // The first answer settles the question, so a second button no longer takes a press.
        Assert.False(game.Press("LevelCompletedPopup/easy"));
        Assert.Contains("level_feedback_medium classic=level-20", game.World.The<DataFolder>().Read("Reports.txt"));
    }

    [Fact]
    public void A_maze_over_a_photo_is_reported_as_won()
    {
        using var game = new TestGame();
        game.Do(() => Profile.gameType = GameType.OwnPuzzleMode);
        End(game, 3, LevelStatus.Completed);
        // The report names a maze over a photo like a classic level of the same number.
        Assert.Contains("level_completed classic=level-3", game.World.The<DataFolder>().Read("Reports.txt"));
    }

    [Fact]
    public void Without_a_network_a_maze_over_a_photo_ends_at_the_menu()
    {
        using var game = new TestGame { Online = false };
        game.Do(() => Profile.gameType = GameType.OwnPuzzleMode);
        End(game, 3, LevelStatus.Failed);
        game.Press("LevelFailedPopupAB/rescue");
        game.Pass(1);
        game.Press("ConnectionLostPopup/menu");
        game.Pass(.3);
        // Leaving through the lost connection also ends the photo mode and the session, so the
        // next game starts as a normal one.
        Assert.Equal(("MainMenu", GameType.NormalMode, null), (game.Front, game.Ask(() => Profile.gameType), game.Ask(() => Gameplay.Instance)));
    }
}
