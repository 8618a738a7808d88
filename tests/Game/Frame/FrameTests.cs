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
    public void Escape_leads_through_a_deep_stack_to_the_question_and_each_window_takes_touches_again()
    {
        using var game = new TestGame();
        var stack = game.Ask(() => StackManager.Instance);
        string[] windows = ["EpisodeScreen", "CustomizeShopPopup", "CoinShopPopup", "CoinShopPopup", "ConnectionLostPopup", "SelectLanguage"];
        game.Do(() => stack.ChangeTo(windows[0]));
        foreach (var name in windows[1..])
        {
            game.Pass(.5);
            game.Do(() => stack.SpawnUIScreen(name));
        }
        foreach (var name in windows.Reverse().Append("MainMenu"))
        {
            game.Pass(.6);
            Assert.Equal((name, true, false), game.Ask(() => (stack.PeekScreenName(), stack.PeekScreen()!.IsShown, stack.PeekScreen()!.Deaf)));
            game.Press(Key.Back);
        }
        Assert.Equal("QuitGamePopup", game.Front);
    }

    sealed class EmptyScreen : Window
    {
        protected override void Build() { }
        protected override void Arrange() { }
    }

    [Theory]
    [InlineData("EmptyScreen", false)]
    [InlineData("SelectLanguage", true)]
    public void A_window_placed_in_advance_is_only_hidden_and_comes_again(string name, bool menuShows)
    {
        using var game = new TestGame();
        var (stack, menu) = game.Ask(() => (StackManager.Instance, StackManager.Instance.PeekScreen()!));
        stack.Know("EmptyScreen", () => new EmptyScreen());
        var placed = game.Ask(() => stack.Prespawn(name));
        game.Do(() => stack.SpawnUIScreen(name));
        game.Pass(1);
        Assert.Equal(menuShows, menu.IsShown);
        game.Press(Key.Back);
        game.Pass(1);
        Assert.Equal((true, false, false), (menu.IsShown, placed.IsShown, stack.IsOpen(name)));
        Assert.Same(placed, game.Ask(() => stack.SpawnUIScreen(name)));
    }

    [Fact]
    public void The_picture_of_a_closed_popup_begins_as_large_as_the_popup_was()
    {
        using var game = new TestGame();
        var sheet = game.Open<QuitGamePopup>("QuitGamePopup").Object.FindNamed("MainContent")!;
        game.Pass(1);
        game.Paint();
        float zoom = sheet.Zoom;
        game.Press(Key.Back);
        var canvas = game.Ask(() => StackManager.Instance.UICanvas);
        Assert.Equal(zoom, canvas.Find("MainContent (still)")!.Zoom, 3);
        game.Pass(.15);
        Assert.Single(canvas.Children);
    }

    [Fact]
    public void The_language_window_speaks_at_once_and_closes_half_a_second_after_its_cross()
    {
        using var game = new TestGame();
        var window = game.Open<SelectLanguage>("SelectLanguage");
        game.Pass(.5);
        var title = (LocaleText_uGUI)window.Find("title")!;
        Assert.True(game.Press("SelectLanguage/German"));
        Assert.False(game.Press("SelectLanguage/French"));
        Assert.Equal("Sprache", game.Ask(title.Says.ToString));
        game.Pass(.6);
        game.Press("SelectLanguage/close");
        game.Pass(.45);
        Assert.Equal("SelectLanguage", game.Front);
        game.Pass(.1);
        Assert.Equal("MainMenu", game.Front);
    }

    [Fact]
    public void A_window_that_was_hidden_while_the_language_changed_comes_back_in_the_new_one()
    {
        Assert.Equal(Shown(hidden: false), Shown(hidden: true));

        static byte[] Shown(bool hidden)
        {
            using var game = new TestGame();
            var popup = game.Open<Window>("QuitGamePopup").Object;
            game.Pass(1);
            game.Paint();
            game.Do(() =>
            {
                popup.Active = !hidden;
                LocaleManager.Instance.ChangeLocale("Russian");
                popup.Active = true;
            });
            using var picture = game.Picture();
            return picture.PeekPixels().GetPixelSpan().ToArray();
        }
    }

    [Fact]
    public void A_gate_that_goes_while_it_is_closed_leaves_input_and_layout_free()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            InputController.Instance.DisableInputForDelay(5);
            InputController.Instance.Object.Destroy();
        });
        game.Resize(1280, 800);
        Assert.Equal((true, true), game.Ask(() => (InputController.Instance.canInput, OrientationDetector.Instance.Lying)));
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
