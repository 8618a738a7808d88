using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Tests.Game.Session;

public class ResultTests
{
    [Fact]
    public void What_a_level_brings_is_the_players_when_the_windling_is_home()
    {
        using var game = new TestGame();
        game.Do(() => UserProfile.Instance.LastUnlockLevel = 12);
        int coins = game.Ask(() => UserProfile.Instance.GetTotalCoin());
        var play = game.Begin(12);
        game.FlyHome();
        Assert.Equal(LevelStatus.Completed, play.CurruntLevelStatus);
        game.Do(() =>
        {
            var saved = XmlToClass.xmlToClass<UserProfileData>(UserProfileData.FileName)!;
            Assert.Equal((13, coins + 5), (saved._LastUnlockLevel, saved._TotalCoins));
            play.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.Enemy);        // too late
        });
        Assert.Equal(LevelStatus.Completed, play.CurruntLevelStatus);
        game.Press(Key.Back);
        Assert.Equal("Gameplay", game.Front);
    }

    [Theory]
    [InlineData(GameModes.ClassicMode, GameType.NormalMode, 55, .1f, "")]
    [InlineData(GameModes.DailyChallangeMode, GameType.NormalMode, 100, 0, "Classic")]
    [InlineData(GameModes.ClassicMode, GameType.OwnPuzzleMode, 50, 0, "")]
    public void Each_kind_of_play_books_its_win_at_home_and_no_window_books_it_again(
        GameModes mode, GameType type, int coins, float bar, string daily)
    {
        using var game = new TestGame();
        game.Do(() => UserProfile.Instance.gameType = type);
        game.Begin(12, mode: mode);
        game.FlyHome();
        foreach (string front in (string[])["Gameplay", "LevelCompletedPopup"])
        {
            string progress = game.World.The<Preferences>().GetString("DailyPuzzleLastPlayedMode");
            Assert.Equal((front, coins, bar, daily),
                game.Ask(() => (game.Front, UserProfile.Instance.GetTotalCoin(), GiftBarCalculator.Fill, progress)));
            game.Pass(6);
        }
    }

    [Fact]
    public void The_next_board_enters_within_eight_tenths_of_a_second()
    {
        using var game = new TestGame();
        var play = game.Begin(1);
        game.FlyHome();
        game.Pass(7);
        var won = play.Board.Board;
        game.Press("LevelCompletedPopup/next");
        game.Pass(.7);
        Assert.True(play.Board.Board != won && play.Board.IsDrawn && game.Front == "Gameplay");
    }

    [Fact]
    public void A_rest_opens_once_for_a_player_who_leaves_and_leads_to_the_menu()
    {
        using var game = new TestGame();
        game.Begin(12);
        game.Do(() => game.World.Focused.Raise(false));
        game.Leave(TimeSpan.FromMinutes(1));
        game.Do(() => game.World.Focused.Raise(true));
        game.Pass(1);
        Assert.Equal("PausePopup", game.Front);
        game.Press("PausePopup/play");
        game.Pass(1);
        Assert.Equal("Gameplay", game.Front);
        game.Press("Gameplay/pause");
        game.Pass(1);
        game.Press("PausePopup/levels");
        game.Pass(1);
        Assert.Null(game.Ask(() => Gameplay.Instance));
    }

    [Fact]
    public void An_advertisement_that_takes_the_focus_opens_no_rest_but_the_next_absence_does()
    {
        using var game = new TestGame();
        game.Begin(12);
        game.Do(() =>
        {
            InterstitialAdsManager.Instance.ShowingInterestitialAds = true;
            game.World.Focused.Raise(false);
        });
        game.Leave(TimeSpan.FromSeconds(20));
        game.Do(() => game.World.Focused.Raise(true));
        Assert.Equal("Gameplay", game.Front);
        game.Leave(TimeSpan.FromSeconds(20));
        Assert.Equal("PausePopup", game.Front);
    }

    [Theory]
    [InlineData("Level complete", "LevelCompletedPopup")]
    [InlineData("Level failed", "LevelFailedPopupAB")]
    [InlineData("Rescue", "RescueTimePopupAB")]
    [InlineData("Race won", "Gameplay")]        // this is no race
    public void The_makers_can_see_each_end_of_a_level_without_winning_it(string button, string window)
    {
        using var game = new TestGame();
        game.Do(() => StackManager.Instance.Know("TestButtons", () => new TestButtons()));
        game.Begin(1);
        foreach (string control in (string[])["Gameplay/pause", "PausePopup/tests", $"TestButtons/{button}"])
        {
            game.Press(control);
            game.Pass(1.5);
        }
        Assert.Equal((window, 1), (game.Front, game.Ask(() => UserProfile.Instance.LastUnlockLevel)));
    }

    /// <summary>"again" is pressed in the middle of a level, the others after a hit.</summary>
    [Theory]
    [InlineData("again", true, false, true)]
    [InlineData("rescue", true, true, true)]
    [InlineData("retry", false, false, false)]
    public void Each_way_back_into_play_keeps_what_it_should(string way, bool sameBoard, bool sameCell, bool clockGoesOn)
    {
        using var game = new TestGame();
        var play = game.Begin(80);
        game.Do(() => play.Clock.Begin(200));
        var (board, start) = (play.Board.Board, play.Player.Token.Cell);
        game.Press("Gameplay/hint");
        game.Pass(.3);
        Assert.False(game.Press("Gameplay/again"));       // too early: the board belongs to the hint
        Assert.True(game.Ask(() => InputController.Instance.canInput));
        game.Pass(4);
        var there = play.Player.Token.Cell;
        Assert.NotEqual(start, there);

        if (way == "again") game.Press("Gameplay/again");
        else
        {
            game.Do(() => play.Hits.IndicatorCollided(LevelFailedType.Enemy));
            game.Pass(3);
            game.Press($"LevelFailedPopupAB/{way}");
            game.Pass(16);
            if (way == "rescue") game.Press("SimulatedAd/take");
        }
        game.Pass(4);
        Assert.Equal("Gameplay", game.Front);
        Assert.Equal((sameBoard, sameCell, clockGoesOn),
            (play.Board.Board == board, play.Player.Token.Cell == there, play.Clock.RemainingTime > 0));
        Assert.Equal(way == "rescue", play.Hits.IndicatorInvincible);
        game.FlyHome();
        Assert.True(play.isLevelCompleted);
    }
}
