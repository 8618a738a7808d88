using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Tests.Game.Session;

public class HelpTests
{
    [Fact]
    public void How_to_swipe_is_shown_three_times_and_never_again()
    {
        using var game = new TestGame();
        var play = game.Begin(1, known: "");
        int shown = 0;
        for (int swipe = 0; swipe < 5; swipe++)
        {
            if (play.Help.isHelpAvailable) shown++;
            var way = Solver.FindWay(play.Board.Board, play.Player.Token.Cell);
            game.Swipe(way[0].Steps[0].Side);      // a lesson keeps nobody from swiping
            Assert.True(play.Player.Token.IsMoving);
            Assert.False(play.Help.isHelpAvailable);
            game.Pass(1.5);
            if (play.isLevelCompleted) break;
        }
        Assert.Equal(3, shown);
        Assert.Equal(3, game.World.The<Preferences>().GetInt("SquareMazeHelpDone"));
    }

    [Theory]
    [InlineData(GameModes.EnemyMode, 2, "EnemyHelpDone", "Enemy")]
    [InlineData(GameModes.TrapMode, 2, "TrapHelpDone", "TrapArrow")]
    public void What_is_explained_lies_above_the_veil_and_then_where_it_was(GameModes mode, int level, string lesson, string piece)
    {
        using var game = new TestGame();
        var play = game.Begin(level, mode: mode, known: "HintPowerHelpDone");
        game.Pass(1);
        SceneObject[] order = [.. play.Board.Pieces.Children];
        Assert.All(order, o => Assert.Equal(o.Name.StartsWith(piece) || piece == "TrapArrow" && o.Name == "TrapShuriken", o.Layer > 0));

        Assert.False(play.Player.Token.IsMoving);
        game.Swipe(360, 700, 360, 500);             // the swipe only closes the lesson
        Assert.False(play.Help.isHelpAvailable || play.Player.Token.IsMoving);
        Assert.Equal(1, game.World.The<Preferences>().GetInt(lesson));
        Assert.Equal(order, play.Board.Pieces.Children);
        Assert.All(order, o => Assert.Equal(0, o.Layer));
    }

    [Fact]
    public void The_first_hint_is_asked_for_or_put_off_and_nothing_else_answers()
    {
        using var game = new TestGame();
        var play = game.Begin(5, known: "");
        game.Pass(2);
        game.Swipe(360, 700, 360, 500);
        Assert.True(play.Help.isHelpAvailable);
        game.Do(() => game.World.Focused.Raise(false));
        Assert.Equal("Gameplay", game.Front);
        game.Press("Gameplay/later");
        game.Pass(.5);
        Assert.False(play.Help.isHelpAvailable);
        game.FlyHome();
        Assert.True(play.isLevelCompleted);
    }

    [Fact]
    public void Enter_takes_the_hint_that_is_pointed_at()
    {
        using var game = new TestGame();
        var play = game.Begin(5, known: "");
        game.Press(Key.Enter);
        game.Pass(1);
        Assert.True(play.Hints.hintPowerInUse);
    }

    /// <summary>The arrows that take a lesson's place wait for the gate, which may open only on the next board.</summary>
    [Fact]
    public void A_level_that_is_finished_during_a_lesson_leaves_no_arrows_for_the_next_one()
    {
        using var game = new TestGame();
        game.Do(() => UserProfile.Instance.LastUnlockLevel = 180);
        var play = game.Begin(180, LevelType.Bonus, known: "HintPowerHelpDone BonusModeHelpDone SquareMazeHelpDone");
        game.Await(() => play.Help.isHelpAvailable);
        game.Pass(1);
        Assert.True(game.Press("Gameplay/finish"));
        game.Pass(.5);
        while (!game.Press("LevelCompletedPopup/next")) game.Pass(1 / 60.0);
        game.Pass(1.5);
        Assert.DoesNotContain(play.Board.Marks.Children, mark => mark.Name.StartsWith("PossibleMove"));
    }

    [Fact]
    public void To_begin_again_closes_a_lesson_and_the_board_answers()
    {
        using var game = new TestGame(1280, 800);
        var play = game.Begin(1, known: "");
        Assert.True(play.Help.isHelpAvailable);
        game.Press("Gameplay/again");
        game.Pass(3.5);
        Assert.False(play.Help.isHelpAvailable);
        game.Press(Key.Back);
        Assert.Equal("PausePopup", game.Front);
        game.Pass(1);
        game.Press("PausePopup/play");
        game.Pass(1);
        game.FlyHome();
        Assert.True(play.isLevelCompleted);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(6)]
    [InlineData(11)]
    public void A_lesson_can_be_closed_after_a_second_and_nothing_below_its_veil_answers(int lesson)
    {
        using var game = new TestGame();
        var play = game.Begin(57);
        game.Do(() => play.Help.FunctionForHelp(lesson, 0));
        game.Pass(.5);
        game.Paint();
        game.Press(Key.Enter);
        Assert.False(game.Press("Gameplay/again") || game.Press("Gameplay/brush") || game.Press("Gameplay/pause"));
        Assert.True(play.Help.isHelpAvailable);
        game.Pass(.6);
        game.Press(Key.Enter);
        Assert.False(play.Help.isHelpAvailable);
        Assert.All(play.Object.Below, o => Assert.Equal(0, o.Layer));
    }

    [Fact]
    public void A_tip_ignores_the_back_key_and_the_button_that_it_points_at_does_what_it_always_does()
    {
        using var game = new TestGame();
        var ways = game.Open<GameModeSelection>("ModeSelection");
        game.Pass(1);
        var classic = ways.Find("classic")!.Object;
        game.Do(ways.OnDisplayHelpTips);
        game.Pass(1);
        game.Press(Key.Back);
        game.Pass(1);
        Assert.Equal("HelpTipsPopup", game.Front);
        game.Tap(classic);
        game.Pass(2);
        Assert.Equal(("Gameplay", 1), (game.Front, game.World.The<Preferences>().GetInt("MainMenuTips")));
    }

    [Fact]
    public void The_back_key_says_not_now_to_a_tip_that_may_be_declined()
    {
        using var game = new TestGame();
        game.Do(() => StackManager.Instance.Open<HelpTipsPopup>("HelpTipsPopup")!
            .OnPlayHelpTip(Tip.OnCustomizeHelpTip, MainMenu.Instance.Find("looks")!));
        game.Pass(1);
        game.Press(Key.Back);
        game.Pass(1);
        Assert.Equal(("MainMenu", 1), game.Ask(() => (game.Front, UserProfile.Instance.TimesGiven(Tip.OnCustomizeHelpTip))));
    }

    [Fact]
    public void The_tip_on_the_map_follows_the_first_level_when_the_window_turns()
    {
        using var game = new TestGame();
        var map = game.Open<EpisodeScreen>("EpisodeScreen");
        game.Pass(1);
        game.Do(map.OnClassicHelpTip);
        game.Pass(1);
        game.Resize(1280, 800);
        game.Pass(1);
        var first = map.Find("1")!.Object;
        Assert.True(game.Front == "HelpTipsPopup" && first.Layer > 0);
        game.Tap(first);
        game.Pass(2);
        Assert.Equal("Gameplay", game.Front);
    }

    [Fact]
    public void A_tap_on_a_whirl_explains_whirls()
    {
        using var game = new TestGame();
        var play = game.Begin(57);
        var whirl = play.Board.Pieces.Children.First(piece => piece.Name.StartsWith("whirl"));
        game.Tap(whirl);
        game.Pass(.1);
        Assert.True(play.Help.isHelpAvailable && whirl.Layer > 0);
    }
}
