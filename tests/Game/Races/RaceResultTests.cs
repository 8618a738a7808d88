using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Game.Rewards;
using Windlings.Headless;
using Windlings.Rules;
using Windlings.Tests.Game.Session;

namespace Windlings.Tests.Game.Races;

public class RaceResultTests
{
    static UserProfile Profile => UserProfile.Instance;
    static UserProfileData Record => Profile._UserProfileData;
    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;

    /// <summary>A race with the computer has just ended.</summary>
    static WinnerScreen End(TestGame game, int outcome, int rank = 6, string willing = "1", double seconds = 5)
    {
        var screen = game.Ask(() =>
        {
            (Record._UserRank, Constants.Instance.isAIPlayer, Profile.gameMode) = (rank, true, GameModes.MultiplayerMode);
            Remote.multiplayer_AI_RematchFrequency = willing;
            var window = StackManager.Instance.ChangeTo("WinnerScreen")!.Get<WinnerScreen>()!;
            (window.Result = RaceResult.Of(outcome)).Book();
            return window;
        });
        game.Pass(seconds);
        return screen;
    }

    [Theory]
    [InlineData(0, 1, 1, 1, .5f, 0)]
    [InlineData(1, 1, 1, 2, 1, 50)]
    [InlineData(1, 1, 2, 2, 1, 0)]      // a league pays once ever
    [InlineData(2, -1, 2, 1, .5f, 0)]
    [InlineData(0, -1, 1, 1, 0, 0)]
    [InlineData(3, 0, 2, 2, 1 / 3f, 0)]
    [InlineData(120, 1, 10, 10, 1, 0)]
    public void The_badge_follows_the_rank_and_a_new_league_pays(int rank, int outcome, int best, int league, float ring, int coins)
    {
        using var game = new TestGame();
        game.World.The<Preferences>().SetInt("UserLeagueNo", best);
        var badge = (setPlayerLeague)End(game, outcome, rank).Find("badge")!;
        Assert.Equal((league, ring), (badge.Shown, badge.BlueRing));
        Assert.Equal((coins > 0 ? "levelUpScreen" : "WinnerScreen", 50 + coins), (game.Front, game.Ask(() => Profile.GetTotalCoin())));
    }

    [Fact]
    public void A_league_that_was_lost_and_is_won_again_pays_no_second_time()
    {
        using var game = new TestGame();
        game.Do(() => Record._UserRank = 1);
        foreach (int outcome in (int[])[1, -1, 1]) game.Do(() => RaceResult.Of(outcome).Book());
        Assert.Equal((2, 50 + 50), game.Ask(() => (Record._UserRank, Profile.GetTotalCoin())));
    }

    [Fact]
    public void A_rematch_needs_a_heart()
    {
        using var game = new TestGame();
        game.MayRace();
        End(game, -1);
        game.SpendHearts(5);
        game.Press("WinnerScreen/again");
        game.Pass(6);
        Assert.Equal("LifeRefillPopup", game.Front);
    }

    [Fact]
    public void The_gift_bar_stays_full_until_its_gift_is_paid()
    {
        using var game = new TestGame();
        game.Do(() => RaceResult.GiftFill = 6 / 7f);
        End(game, 1, rank: 0, seconds: 0);
        game.Await(() => RaceResult.GiftFill == 0);
        Assert.True(game.Ask(() => Profile.GetTotalCoin()) >= 50 + 200);
    }

    [Fact]
    public void A_new_league_and_a_full_gift_bar_come_one_after_the_other()
    {
        using var game = new TestGame();
        game.Do(() => RaceResult.GiftFill = 6 / 7f);
        End(game, 1, rank: 1);
        game.Pass(2);
        game.Press("levelUpScreen/video");
        game.Pass(16);
        game.Press("SimulatedAd/take");
        game.Pass(3);
        game.Press("ThanksForWatchingPopup/ok");
        game.Pass(6);
        game.Press("GiftBarRewardPopup/continue");
        game.Pass(1);
        Assert.Equal(("WinnerScreen", 50 + 50 + 50 + 200, 0), game.Ask(() => (game.Front, Profile.GetTotalCoin(), RaceResult.GiftFill)));
    }

    [Theory]
    [InlineData("1", 0, "Gameplay")]
    [InlineData("1", 11, "Gameplay")]       // it has asked first
    [InlineData("0", 0, "WinnerScreen")]
    [InlineData("1", 21, "WinnerScreen")]   // its offer has lapsed
    public void A_rematch_needs_both_and_no_further_tap(string willing, int hesitation, string front)
    {
        using var game = new TestGame();
        game.MayRace();
        game.Do(() => Remote.ask_AI_rematch_timeRang = "8,10");
        var screen = End(game, -1, willing: willing);
        game.Pass(hesitation, .1);
        game.Press("WinnerScreen/again");
        game.Pass(15, .1);
        Assert.Equal((front, front == "Gameplay" ? 4 : 5), (game.Front, game.Ask(() => LifeController.Instance.livesCount)));
        if (front == "Gameplay") return;
        Assert.True(screen.Rematch.IsOff && game.Press("WinnerScreen/another"));
        game.Pass(5);
        Assert.Equal(("opponentFindScreen", 5), (game.Front, game.Ask(() => LifeController.Instance.livesCount)));
    }

    [Theory]
    [InlineData(250, "opponentFindScreen", 0)]
    [InlineData(249, "CoinShopPopup", 249)]
    public void Coins_open_races_and_nothing_else(int coins, string front, int left)
    {
        using var game = new TestGame();
        game.Do(() => Profile.UpdateTotalCoin(coins - 50, CoinType.freeCoins, false));
        End(game, -1);
        game.Press("WinnerScreen/again");       // the computer declines those who may not race
        game.Pass(4);
        game.Press("WinnerScreen/another");
        game.Pass(1);
        game.Press("UnlockMultiplayer/join");
        game.Pass(1);
        Assert.Equal((front, left, false), game.Ask(() => (game.Front, Profile.GetTotalCoin(), Profile.isMultiplayerUnlocked())));
    }

    [Fact]
    public void The_back_key_waits_while_the_emojis_are_open()
    {
        using var game = new TestGame();
        game.MayRace();
        End(game, 0);
        foreach (string front in (string[])["WinnerScreen", "MainMenu"])
        {
            game.Press("WinnerScreen/chat");
            game.Pass(1);
            game.Press(Key.Back);
            game.Pass(1);
            Assert.Equal(front, game.Front);
        }
    }

    [Fact]
    public void The_profile_saves_a_name_once_one_is_typed_and_counts_no_ties_into_its_share()
    {
        using var game = new TestGame();
        game.Do(() => (Record._TotalMultiplayerWon, Record._TotalMultiplayerLost, Record._TotalMultiplayerTied) = (2, 1, 4));
        game.Open<EditProfilePopup>("EditProfilePopup");
        game.Pass(1);
        Assert.Equal(["7", "2", "4", "66%"], game.Ask(() => EditProfilePopup.Facts).Select(fact => fact.Value));
        Assert.False(game.Press("EditProfilePopup/save"));
        game.Press("EditProfilePopup/name");
        game.Do(() => game.World.Input.Typed.Raise("Saf"));
        game.Tap(game.Ask(() => StackManager.Instance.PeekScreen()!.FindNamed("clear")!));
        game.Pass(1.1);
        game.Do(() => game.World.Input.Typed.Raise("Saffi "));
        game.Pass(.1);
        game.Press("EditProfilePopup/save");
        game.Pass(1);
        Assert.Equal(("MainMenu", "Saffi"), game.Ask(() => (game.Front, Record._UserNickName)));
    }
}
