using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Races;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Tests.Game.Session;

public class ClockTests
{
    static int Coins(TestGame game) => game.Ask(() => UserProfile.Instance.GetTotalCoin());

    [Fact]
    public void The_time_waits_for_whoever_looks_elsewhere()
    {
        using var game = new TestGame();
        var play = game.Begin(40, LevelType.Bonus);
        Assert.Equal(30, play.BonusClock.RemainingTime);
        game.Pass(2);
        Assert.InRange(play.BonusClock.RemainingTime, 28, 29);

        game.Press("Gameplay/pause");
        game.Pass(.3);
        int left = play.BonusClock.RemainingTime;
        game.Pass(10);
        game.Leave(TimeSpan.FromMinutes(1));
        Assert.Equal(left, play.BonusClock.RemainingTime);
        game.Press("PausePopup/play");
        game.Pass(.4);
        Assert.Equal(left, play.BonusClock.RemainingTime);      // a moment to look at the board
        game.Pass(.5);
        Assert.Equal(left - 1, play.BonusClock.RemainingTime);
        game.Pass(1);
        Assert.Equal(left - 2, play.BonusClock.RemainingTime);
    }

    [Fact]
    public void A_bonus_level_pays_its_coins_and_its_gift_once_and_ends_won_when_the_time_is_up()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            UserProfile.Instance.LastUnlockLevel = 40;
            UserProfile.Instance.SetLastUnlockLevelBonus(40);
        });
        int before = Coins(game);
        var play = game.Begin(40, LevelType.Bonus);
        game.FlyHome();
        int found = play.Bonus.bonuscoinscollected;
        Assert.Equal(before + found, Coins(game));
        Assert.Equal((true, true, false), (found >= 25, play.Bonus.bonusChestBoxCollected, play.Player.isTouchBoard));     // the gift is booked already
        int left = play.BonusClock.RemainingTime;
        bool leadsOn() => play.Board.Marks.Below.Any(o => o.Name.StartsWith("PossibleMove"));
        game.Pass(3.4);
        Assert.Equal((left, false), (play.BonusClock.RemainingTime, leadsOn()));
        game.Pass(.2);
        Assert.True(leadsOn());

        game.Pass(left + 3);
        Assert.Equal((41, before + found), (game.Ask(() => UserProfile.Instance.LastUnlockLevel), Coins(game)));
    }

    [Fact]
    public void The_last_seconds_are_heard_but_not_by_a_player_who_has_left()
    {
        using var game = new TestGame();
        game.Do(() => AudioManager.Instance.SetMusicStatus(false));
        var play = game.Begin(40, LevelType.Bonus);
        game.Await(() => play.BonusClock.RemainingTime == 4);
        var sound = game.World.The<Sound>();
        bool IsHeard()
        {
            var part = new float[88_200];
            sound.Tend();
            sound.Mix(part);        // what was heard before fades out
            sound.Mix(part);
            return Array.Exists(part, sample => sample != 0);
        }
        Assert.True(IsHeard());
        game.Do(() => game.World.Paused.Raise(true));
        Assert.False(IsHeard());
    }

    [Fact]
    public void Who_finishes_a_bonus_level_in_its_last_moment_doesnt_lose_the_next_one()
    {
        using var game = new TestGame();
        var play = game.Begin(40, LevelType.Bonus);
        while (play.BonusClock.RemainingTime > 0) game.Pass(.1);
        game.Press("Gameplay/finish");
        game.Pass(5);
        game.Press("LevelCompletedPopup/next");
        game.Pass(6);
        Assert.Equal("Gameplay", game.Front);
        Assert.True(play is { IsPlaying: true, isBonusLevel: false });
    }

    [Theory]
    [InlineData(11, true)]
    [InlineData(10, false)]         // the first second passes at once
    public void More_time_is_offered_when_ten_seconds_are_left(int seconds, bool offered)
    {
        using var game = new TestGame();
        var play = game.Begin(2, mode: GameModes.EnemyMode);
        game.Do(() => play.Clock.Begin(seconds));
        game.Pass(2.1);
        Assert.Equal(seconds - 1, play.Clock.RemainingTime);
        Assert.Equal(offered, play.Hud.Object.Find("moreTime")!.Active);
    }

    [Fact]
    public void A_video_brings_thirty_seconds_once_in_a_level()
    {
        using var game = new TestGame();
        var play = game.Begin(12);
        game.Do(() => play.Clock.Begin(11));
        game.Pass(2.1);
        game.Press("Gameplay/moreTime");
        game.Pass(16);
        game.Press("SimulatedAd/take");
        game.Await(() => play.Clock.RemainingTime > 10);
        Assert.InRange(play.Hud.ClassicModeGiftTimer.Seconds, 39, 40);
        game.Await(() => play.Clock.RemainingTime == 9);
        Assert.False(play.Hud.Object.Find("moreTime")!.Active);
    }

    [Theory]
    [InlineData(0, false, 120)]
    [InlineData(3, false, 117)]
    [InlineData(3, true, 117)]
    public void A_race_ends_tied_when_the_earlier_of_its_two_clocks_does_and_no_pause_holds_it(int rivalsLead, bool rivalAway, int lasts)
    {
        var rooms = new MemoryRooms();
        using TestGame game = new(outside: rooms.Outside), rival = new(outside: rooms.Outside);
        MemoryRooms.Seat(game, rival);
        var play = game.Play(1, mode: GameModes.MultiplayerMode, seconds: .1);
        MemoryRooms.Await(() => play.MultiplayerGameRedy, game, rival);
        if (rivalAway) rooms.Cut(rival);
        if (rivalsLead > 0) game.Do(() => GameController.Instance.PhotonTimeSpeedMode = Rooms.Instance.ServerTime + 1 - rivalsLead);
        MemoryRooms.Pass(.5, game, rival);
        Assert.Equal((true, "02:00"), (play.Hud.MultiPlayerTimer.IsShown, play.Hud.MultiPlayerTimer.Figures));
        MemoryRooms.Pass(1, game, rival);
        rooms.Mend(rival);
        rival.Do(() => Rooms.Instance.ReconnectAndRejoin());
        game.Do(() => game.World.Focused.Raise(false));
        Assert.Equal("Gameplay", game.Front);
        game.Press("Gameplay/matchPause");
        MemoryRooms.Pass(lasts - 2, game, rival);
        Assert.Equal(("PausePopup", true), (game.Front, play.IsPlaying));
        MemoryRooms.Pass(1.5, game, rival);
        Assert.Equal(1, game.Ask(() => UserProfile.Instance._UserProfileData._TotalMultiplayerTied));
        Assert.False(play.Hud.MultiPlayerTimer.IsShown);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_races_clock_waits_for_a_minimised_player_whose_race_is_tied_all_the_same(bool rivalLeaves)
    {
        var rooms = new MemoryRooms();
        using TestGame game = new(outside: rooms.Outside), rival = new(outside: rooms.Outside);
        MemoryRooms.Seat(game, rival);
        var play = game.Play(1, mode: GameModes.MultiplayerMode, seconds: .1);
        MemoryRooms.Pass(100, game, rival);
        MemoryRooms.Await(() => play.Hud.MultiPlayerTimer.Seconds == 15, game, rival);
        game.Do(() => game.World.Paused.Raise(true));
        MemoryRooms.Pass(20, game, rival);
        Assert.Equal((15, true), (play.Hud.MultiPlayerTimer.Seconds, play.IsPlaying));
        if (rivalLeaves) rival.Do(() => Rooms.Instance.LeaveRoom());
        else game.Do(() => game.World.Paused.Raise(false));
        MemoryRooms.Pass(2, game, rival);
        Assert.Equal(1, game.Ask(() => UserProfile.Instance._UserProfileData._TotalMultiplayerTied));
    }

    [Fact]
    public void The_count_before_a_race_leaves_after_five_and_a_half_seconds()
    {
        using var game = new TestGame();
        var count = game.Ask(() => game.World.Scene.Add("count", new CountTimerManage()));
        game.Pass(5.4);
        Assert.True(count.Visible);
        game.Pass(.2);
        Assert.False(count.Visible);
    }

    [Fact]
    public void A_clock_goes_on_after_a_rescue_and_its_end_costs_only_the_gift()
    {
        using var game = new TestGame();
        var play = game.Begin(12);
        game.Do(() => play.Clock.Begin(20));
        game.Pass(5);
        game.Do(() => play.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.Enemy));
        int left = play.Clock.RemainingTime;
        game.Pass(5);
        Assert.Equal(left, play.Clock.RemainingTime);
        game.Do(() =>
        {
            StackManager.Instance.CloseDownTo("Gameplay");
            play.NextLevelFromLevelComplete(fromRescue: true);
        });
        game.Pass(left + 5);
        Assert.True(play.IsPlaying && play.Clock.RemainingTime == 0 && !play.Hud.ClassicModeGiftTimer.Visible);
        game.FlyHome();
        Assert.True(play.isLevelCompleted);
    }
}
