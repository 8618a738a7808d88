using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game;

public sealed class StackTests : IDisposable
{
    const string Notice = "ConnectionLostPopup";

    readonly TestGame game = new();
    readonly StackManager stack;

    public StackTests()
    {
        game.KnowLessons();
        game.World.The<Preferences>().SetInt("OnCustomizeHelpTip", 1);
        stack = game.Ask(() => StackManager.Instance);
        stack.Know("Plain", () => new Plain());
        stack.Know("opponentFindScreen", () => new Plain());
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_window_off_the_stack_comes_twice_only_if_that_is_wanted() => game.Do(() =>
    {
        string? Spawn(string path, bool twice) => stack.SpawnPrefabFromResources(path, twice)?.Name;
        Assert.Equal(("Plain", null, "Plain"), (Spawn("UI/Plain", false), Spawn("UI/Plain", false), Spawn("Plain", true)));
        Assert.Null(Spawn("UI/Nobody", true));
        Assert.False(stack.IsOpen("Plain"));
    });

    sealed class Plain : Window
    {
        public bool Refuses { get; set; }
        public string? OpensAsItGoes { get; set; }

        protected override void Build() { }
        protected override void Arrange() { }
        public override bool AllowsBack() => !Refuses;

        protected override void OnHidden()
        {
            if (OpensAsItGoes != null) StackManager.Instance.SpawnUIScreen(OpensAsItGoes);
        }

        public void CloseBoth()
        {
            Close();
            CloseBelow();
        }
    }

    /// <summary>These windows are in sight, drawn in this order, and the last is the top one and takes touches.</summary>
    void AssertShown(params string[] windows)
    {
        game.Pass(.6);
        var drawn = game.Ask(() => stack.UICanvas.Children.Where(o => o.IsShown && o.Get<Window>() != null).ToArray());
        Assert.Equal(windows, drawn.Select(o => o.Name));
        Assert.Equal((windows[^1], false), game.Ask(() => (stack.PeekScreenName(), stack.PeekScreen()!.Deaf)));
    }

    [Theory]
    [InlineData("QuitGamePopup/no", "MainMenu")]
    [InlineData("EpisodeScreen/back", "MainMenu")]
    [InlineData("PausePopup/levels", "EpisodeScreen")]
    public void A_notice_that_arrives_just_after_a_tap_stays_and_the_tapped_window_goes(string control, string leadsTo)
    {
        string window = control.Split('/')[0];
        if (window == "PausePopup") game.Play(5);
        game.Do(() => _ = window == "EpisodeScreen" ? stack.ChangeTo(window) : stack.SpawnUIScreen(window));
        Assert.True(game.Press(control));
        game.Open<Window>(Notice);
        AssertShown(leadsTo, Notice);
        game.Pass(.5);
        game.Press(Key.Back);
        AssertShown(leadsTo);
    }

    [Fact]
    public void A_window_that_refuses_keeps_the_one_below_and_one_that_has_gone_closes_no_other()
    {
        game.Open<Window>("SelectLanguage");
        var window = game.Open<Plain>("Plain");
        game.Open<Window>(Notice);
        window.Refuses = true;
        game.Do(window.CloseBoth);
        AssertShown("MainMenu", "SelectLanguage", "Plain", Notice);
        window.Refuses = false;
        game.Do(window.CloseBoth);
        game.Do(window.CloseBoth);
        AssertShown("MainMenu", Notice);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_window_opens_as_it_goes_stays_in_front(bool changing)
    {
        game.Open<Window>("SelectLanguage");
        game.Open<Plain>("Plain").OpensAsItGoes = Notice;
        if (changing) game.Do(() => stack.ChangeTo("EpisodeScreen"));
        else game.Do(() => stack.CloseDownTo("MainMenu"));
        AssertShown(changing ? "EpisodeScreen" : "MainMenu", Notice);
    }

    [Theory]
    [InlineData("MainMenu")]
    [InlineData("EpisodeScreen")]
    public void After_the_search_has_taken_the_menu_away_nothing_is_mistaken_for_it(string screen)
    {
        game.Open<Plain>("opponentFindScreen");
        game.Do(() => stack.DespawnLastScreenAndSpawningNewScreen("Plain", .5f));
        game.Open<Window>(Notice);
        game.Do(() => stack.CloseDownTo("MainMenu"));
        AssertShown("Plain", Notice);
        game.Do(() => stack.ChangeTo(screen));
        AssertShown(screen);
        Assert.False(game.Ask(() => stack.IsOpen("Plain")));
    }
}
