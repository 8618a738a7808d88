/*
 * Walks through the game by presses on its buttons and keys: from the opening flight to the menu,
 * into levels, to the map and back. Each step passes enough time for the next window to come and
 * then checks the front one. The order of steps matters, since the same button leads elsewhere
 * once progress was made.
 */
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;
using Windlings.Tests.Game.Session;

namespace Windlings.Tests.Game.Menus;

/// <summary>The way from the menu through levels and back, by real presses.</summary>
public class RoadTests
{
    static (int, LevelType) Level(TestGame game) => game.Ask(() => (UserProfile.Instance.CurrentLevel, UserProfile.Instance.CurrentLevelType));

    [Fact]
    public void The_game_begins_with_a_flight_that_ends_at_the_menu_also_when_it_begins_anew()
    {
        using var game = new TestGame(loading: true);
        for (int begins = 0; begins < 2; begins++)
        {
            Assert.Equal("", game.Front);
            game.Press(Key.Back);       // there is nothing to go back to
            // The flight is still on after .8 seconds and over after 1.2, and the back key must
            // not cut it short.
            game.Pass(.8);
            Assert.Equal("", game.Front);
            game.Pass(.4);
            Assert.Equal("MainMenu", game.Front);
            game.Press("MainMenu/play");
            game.Pass(1);
            // Restarts from inside a level, so the second round shows that nothing of the running
            // game stays in front.
            game.Do(() => Windling.Restart(game.World));
            game.Pass(.5);
        }
    }

    [Fact]
    public void A_new_player_is_in_the_first_level_after_one_press_and_in_the_second_after_the_next()
    {
        using var game = new TestGame();
        // A leftover choice of bonus level 7 must not count: play has to lead to regular level 1.
        game.Do(() => UserProfile.Instance.SetCurrentLevel(7, LevelType.Bonus));
        game.World.The<Preferences>().SetInt("OnCustomizeHelpTip", 1);
        game.Press("MainMenu/play");
        game.Pass(.65);
        Assert.Equal("Gameplay", game.Front);
        Assert.Equal((1, LevelType.Regular), Level(game));
        game.Pass(4);
        game.FlyHome();
        game.Pass(4.5);
        Assert.Equal("LevelCompletedPopup", game.Front);
        game.Press("LevelCompletedPopup/next");
        game.Pass(.65);
        Assert.Equal("Gameplay", game.Front);
        Assert.Equal((2, LevelType.Regular), Level(game));
        // The second level must begin without the outcome of the first.
        Assert.Equal(LevelStatus.NotDefined, game.Ask(() => Gameplay.Instance!.CurruntLevelStatus));

        game.Pass(4);
        game.Press(Key.Back);
        game.Pass(1);
        game.Press("PausePopup/levels");
        game.Pass(1);
        Assert.Equal("EpisodeScreen", game.Front);
        game.Press("EpisodeScreen/2");
        game.Pass(1);
        Assert.Equal("Gameplay", game.Front);
        game.Do(() => Gameplay.Instance!.OnLevelStatusChange(LevelStatus.Failed, LevelFailedType.None));
        game.Pass(1);
        game.Press(Key.Back);
        game.Pass(1);
        Assert.Equal("EpisodeScreen", game.Front);
        game.Press(Key.Back);
        game.Pass(1);
        Assert.Equal("MainMenu", game.Front);
        game.Press("MainMenu/play");
        game.Pass(1);
        // The same button that led straight into level 1 now opens the map, as the player has
        // finished a level.
        Assert.Equal("EpisodeScreen", game.Front);
    }
}
