using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Headless;
using Windlings.Rules;

namespace Windlings.Tests.Game.Boards;

/// <summary>The loading cover takes every tap, so whatever happens behind it, it must go.</summary>
public class CoverTests
{
    static bool IsCovered(TestGame game) => game.World.Lasting.FindShown<LoadingCover>() != null;

    /// <summary>Begins a level, and lets something happen while its board is drawn.</summary>
    static void Begin(TestGame game, Action meanwhile)
    {
        game.KnowLessons();
        game.Do(() => SlowPictures.Instance.AtOnce = false);
        game.Do(() => UserProfile.Instance.BehindLoadingScreen(() => StackManager.Instance.ChangeTo("Gameplay")));
        game.Await(() => Gameplay.Instance is { IsBuilt: true });
        game.Do(meanwhile);
        game.Do(() => SlowPictures.Instance.AtOnce = true);
        game.Pass(3);
    }

    [Fact]
    public void A_pause_that_opens_while_the_board_is_drawn_comes_into_reach_and_turns_with_the_window()
    {
        using var game = new TestGame();
        Begin(game, () => game.World.Focused.Raise(false));
        Assert.Equal(("PausePopup", false), (game.Front, IsCovered(game)));
        game.Resize(1280, 720);
        game.Pass(1);
        Assert.True(game.Ask(() => OrientationDetector.Instance.Lying));
        Assert.True(game.Press("PausePopup/play"));
        game.Await(() => Gameplay.Instance!.Player.isTouchBoard);
    }

    [Fact]
    public void It_goes_with_a_play_screen_that_is_left_before_its_board_is_drawn()
    {
        using var game = new TestGame();
        Begin(game, () => StackManager.Instance.ChangeTo("EpisodeScreen"));
        Assert.False(IsCovered(game));
    }

    [Fact]
    public void It_goes_with_a_race_that_is_decided_while_the_window_is_minimised()
    {
        using var game = new TestGame();
        game.MayRace();
        game.Search();
        game.Await(() => Gameplay.Instance != null);
        game.Minimise(true);
        game.Pass(40, .1);
        game.Minimise(false);
        game.Pass(1);
        Assert.Equal(("WinnerScreen", false), (game.Front, IsCovered(game)));
    }

    [Fact]
    public void A_board_that_cannot_be_made_ends_in_a_log_line_and_the_way_home()
    {
        using var game = new TestGame();
        game.Do(() => PlayKinds.Instance.Know(new Broken()));
        game.Do(() => UserProfile.Instance.BehindLoadingScreen(() => StackManager.Instance.ChangeTo("Gameplay")));
        game.Pass(3);
        Assert.Equal(("EpisodeScreen", false), (game.Front, IsCovered(game)));
        Assert.StartsWith("The board can't be made", Assert.Single(game.Log));
        game.Log.Clear();
    }

    sealed class Broken : PlayKind
    {
        public override bool IsChosen => true;
        public override LevelSource Level => throw new IOException("The levels are gone.");
        public override string Home => "EpisodeScreen";
    }
}
