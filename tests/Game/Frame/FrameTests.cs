using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game;

public class FrameTests
{
    [Fact]
    public void Escape_on_the_menu_asks_before_leaving_and_closes_the_question_again()
    {
        using var game = new TestGame();
        Assert.Equal("MainMenu", game.Front);
        game.Press(Key.Back);
        Assert.Equal("QuitGamePopup", game.Front);
        game.Press(Key.Back);
        Assert.Equal("MainMenu", game.Front);
        game.Press(Key.Back);
        Assert.Equal("MainMenu", game.Front);       // going back has closed the gate for a moment
    }

    [Fact]
    public void The_latest_closing_of_the_gate_decides_when_it_opens_even_if_it_ends_sooner()
    {
        using var game = new TestGame();
        game.Do(() => InputController.Instance.DisableInputForDelay(2));
        game.Pass(.1);
        game.Do(() => InputController.Instance.DisableInputForDelay(.5f));
        game.Pass(.4);
        Assert.False(game.Ask(() => InputController.Instance.canInput));
        game.Pass(.2);
        Assert.True(game.Ask(() => InputController.Instance.canInput));
    }

    [Fact]
    public void A_held_layout_stays_when_the_window_turns_and_follows_when_it_is_free()
    {
        using var game = new TestGame();
        var detector = game.Ask(() => OrientationDetector.Instance);
        game.Do(() => { detector.LockOrientation(true); detector.LockOrientation(false); });
        game.Resize(1280, 800);
        game.Do(() => detector.UnlockOrientation(false));
        Assert.False(detector.Lying);
        game.Do(() => detector.UnlockOrientation(true));
        Assert.True(detector.Lying);
    }

    [Fact]
    public void A_word_about_an_award_stays_as_long_when_it_takes_the_place_of_another()
    {
        using var game = new TestGame();
        void Tell() => game.Do(() => AchievementNotification.Show("txtAward1", "txtAwardDone"));
        bool IsThere() => game.Ask(() => StackManager.Instance.UICanvas.Find(nameof(AchievementNotification)) != null);
        Tell();
        game.Pass(2.4);
        Tell();
        game.Pass(2.4);
        Assert.True(IsThere());
        game.Pass(.5);
        Assert.False(IsThere());
    }
}
