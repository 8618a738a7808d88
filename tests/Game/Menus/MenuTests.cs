/*
 * Checks the main menu and the map behind it: which window a button leads to, what the menu offers
 * by itself, when it comes to rest and how the map shows progress. Each test sets the profile in
 * Do, then presses buttons and passes time, or builds a LevelMap from that profile and reads its
 * slots. Progress is held in separate numbers for the classic levels, the bonus levels and the
 * other modes, with skipped levels listed in Journey. A change to one of them can therefore move
 * both the map and the menu's note.
 */
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Challenges;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Profile;
using Windlings.Game.Rewards;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Tests.Game.Menus;

public class MenuTests
{
    /// <summary>
    /// burrs is the level open in the Enemy mode, where 1 means that its first level is yet to be
    /// finished. The last two rows differ in the network alone: without it the lost connection is
    /// told before the lock.
    /// </summary>
    [Theory]
    [InlineData(5, "Enemy", "ModeLockedPopup")]             // level 5 is yet to be finished
    [InlineData(6, "Enemy", "Gameplay")]                    // the first time leads straight into the first level
    [InlineData(6, "Enemy", "EpisodeScreen", 2)]
    [InlineData(30, "play", "EpisodeScreen")]               // came with a record from elsewhere
    [InlineData(5, "race", "ModeLockedPopup")]
    [InlineData(5, "race", "ConnectionLostPopup", 1, false)]
    public void The_menu_leads_where_the_player_may_go(int classic, string button, string leadsTo, int burrs = 1, bool online = true)
    {
        using var game = new TestGame();
        game.Online = online;
        game.Do(() =>
        {
            UserProfile.Instance.SetLastUnlockLevel(classic, GameModes.ClassicMode);
            UserProfile.Instance.SetLastUnlockLevel(burrs, GameModes.EnemyMode);
        });
        game.Press("MainMenu/" + button);
        game.Pass(1);
        Assert.Equal(leadsTo, game.Front);
    }

    [Fact]
    public void A_card_is_offered_once_a_day_also_to_those_who_never_leave()
    {
        using var game = new TestGame();
        game.Pass(5);
        Assert.Equal("MainMenu", game.Front);       // not in the very first session
        for (int day = 0; day < 4; day++)       // up to the fifth session, which asks to sign in where one can
        {
            // The game isn't started anew here; the player is away for a day and comes back to the
            // same world.
            game.Leave(TimeSpan.FromDays(1));
            game.Pass(5);
            Assert.Equal("DailyRewardPopup", game.Front);
            game.Press(Key.Back);
            // Once the card is closed, more time on the same day must not bring it back.
            game.Pass(5);
            Assert.Equal("MainMenu", game.Front);
        }
    }

    [Fact]
    public void A_menu_that_is_left_alone_comes_to_rest()
    {
        using var game = new TestGame();
        game.Pass(40, frame: .1);
        // An infinite rest means that nothing on the menu asks for another frame.
        Assert.Equal(double.PositiveInfinity, game.World.Rest);
    }

    [Fact]
    public void The_countdowns_of_week_and_heart_wake_a_resting_menu_once_a_second()
    {
        using var game = new TestGame();
        game.MayRace();
        game.Do(() =>
        {
            var now = game.World.UtcNow;
            WeeklySchedule.Instance.Week = new Week { Start = now }.Win(1, now).Win(2, now);
            // The scene is entered again after the week was set, so that the menu is built with
            // it. The lost heart then starts the second countdown.
            game.World.Change(Windling.MainScene);
        });
        game.Pass(.4);
        game.Do(() => LifeController.Instance.ReduceLife(1));
        game.Pass(40, frame: .1);

        // Steps right to the next wake-up. A full second must follow; if the two countdowns ticked
        // at different moments, the rest would be shorter.
        game.World.Step(game.World.Rest);
        Assert.Equal(1, game.World.Rest, tolerance: .001);
    }

    [Fact]
    public void Enter_on_the_map_plays_the_level_where_the_player_is()
    {
        using var game = new TestGame();
        game.Do(() => UserProfile.Instance.LastUnlockLevel = 7);
        // The first Enter leaves the menu in front, the second opens the map, and the third starts
        // level 7.
        foreach (var front in (string[])["MainMenu", "EpisodeScreen", "Gameplay"])
        {
            game.Press(Key.Enter);
            game.Pass(1.5);
            Assert.Equal(front, game.Front);
        }
        Assert.Equal(7, game.Ask(() => UserProfile.Instance.CurrentLevel));
    }

    /// <summary>
    /// The looks belong to the slots 9, 10, 10b and 11, as a bonus level follows level 10. A "b" in
    /// the skipped list marks a bonus level, so "9 10b" skips the regular 9 and the bonus level
    /// after 10.
    /// </summary>
    [Theory]
    [InlineData(10, 1, "", "Done Now Locked Locked")]
    [InlineData(10, 10, "", "Done Done Now Locked")]        // the bonus level comes before the next one
    [InlineData(11, 10, "9 10b", "Skipped Done Skipped Now")]
    [InlineData(12, 10, "", "Done Done Done Done")]
    public void The_map_shows_where_the_player_is(int open, int openBonus, string skipped, string looks)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            UserProfile.Instance.LastUnlockLevel = open;
            UserProfile.Instance.SetLastUnlockLevelBonus(openBonus);
            foreach (var level in skipped.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Journey.Skipped(level.EndsWith('b')).Add(int.Parse(level.TrimEnd('b')));
            var map = new LevelMap();
            Assert.Equal([new(9, false), new(10, false), new(10, true), new(11, false)], map.Slots.Skip(8).Take(4));
            Assert.Equal(looks, string.Join(' ', map.Slots.Skip(8).Take(4).Select(LevelMap.StateOf)));
            Assert.Equal(LevelTile.State.Now, LevelMap.StateOf(map.Slots[map.Now]));
            // Bonus level 10 can be played if it was skipped or if the bonus progress has caught
            // up with the regular one: 10 and 10 will do, 1 and 10 is too early, and 10 and 12 is
            // past it.
            Assert.Equal(skipped.Contains("10b") || openBonus >= open, LevelMap.CanPlay(new(10, true)));     // a finished one is over
        });
    }

    [Theory]
    [InlineData(179, 170, "Level 179", "179", "Now")]
    [InlineData(180, 180, "Bonus level", "180-b", "Now")]
    [InlineData(201, 190, "More soon", "200", "Done")]      // all are done
    public void The_menu_names_the_level_that_the_map_offers(int open, int openBonus, string note, string slot, string state)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var player = UserProfile.Instance;
            player.SetLastUnlockLevel(open, GameModes.ClassicMode);
            player.SetLastUnlockLevelBonus(openBonus);
            // The note must follow the classic levels, whatever mode was played last. The map
            // below is read in classic mode, hence the change back.
            player.gameMode = GameModes.TrapMode;       // played last
            MainMenu.Instance.UpdateLockStatusOfModes();
            Assert.Equal(note, ((Button)MainMenu.Instance.Find("play")!).Note!.ToString());
            player.gameMode = GameModes.ClassicMode;
            var map = new LevelMap();
            // With 201 open there is no such level, so the map stays at its last slot, 200, and
            // shows it as done.
            Assert.Equal((slot, state), ($"{map.Slots[map.Now]}", $"{LevelMap.StateOf(map.Slots[map.Now])}"));
        });
    }

    [Fact]
    public void A_level_is_skipped_for_a_video_that_was_seen_to_its_end()
    {
        using var game = new TestGame();
        game.World.The<Preferences>().SetInt("IsPlayFirstTimeClassic", 1);
        game.Do(() => UserProfile.Instance.LastUnlockLevel = 10);
        game.Press("MainMenu/play");
        game.Pass(1);

        game.Press("EpisodeScreen/skip");
        game.Pass(10);
        game.Press("SimulatedAd/take");         // too early
        game.Press("SimulatedAd/close");
        game.Pass(1);
        // Closing the video before its end skips nothing: the map is back in front and the bonus
        // progress is still 1.
        Assert.Equal(("EpisodeScreen", 1), (game.Front, game.Ask(() => UserProfile.Instance.GetLastUnlockLevelBonus())));

        game.Press("EpisodeScreen/skip");
        game.Pass(16);
        game.Press("SimulatedAd/take");
        game.Pass(1);
        game.Press("SuccessFullySkipLevelPopup/ok");
        game.Pass(1);
        game.Press("EpisodeScreen/10-b");
        game.Pass(1);
        // Skipping level 10 opened the bonus level after it, and level 10 itself is remembered
        // among the regular skipped ones.
        Assert.True(game.Ask(() => Gameplay.Instance!.isBonusLevel));
        Assert.Equal([10], game.Ask(() => Journey.Skipped(false)));
    }
}
