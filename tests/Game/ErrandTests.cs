using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Hosting;

namespace Windlings.Tests.Game;

public sealed class ErrandTests : IDisposable
{
    readonly TestServer server = new();
    readonly TestGame game = new();
    readonly List<Outcome<WebAnswer>> heard = [];

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    Window Ask(int mostBytes = Web.MostBytes)
    {
        var window = game.Open<Window>("QuitGamePopup");
        game.Do(() => window.Fetch(server.Address + "/myip/", outcome =>
        {
            Assert.Same(game.World, World.Current);
            heard.Add(outcome);
        }, mostBytes: mostBytes));
        return window;
    }

    [Fact]
    public void An_answer_comes_once_on_the_games_thread()
    {
        Ask();
        game.Pass(Errand.Patience + 1);
        Assert.Contains("127.0.0.1", Assert.Single(heard).Answer!.Text);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(Web.MostBytes, true)]
    public void A_huge_answer_and_a_dead_server_are_failures_but_no_faults(int mostBytes, bool dead)
    {
        if (dead) server.Stop();
        Ask(mostBytes);
        game.Pass(.1);
        Assert.False(Assert.Single(heard).Succeeded);
    }

    [Fact]
    public void A_stalled_server_is_one_failure_even_while_the_game_is_minimised()
    {
        server.Stall();
        game.WaitsForErrands = false;
        Ask();
        game.World.Time.Stopped = true;
        game.Pass(Errand.Patience - .1);
        Assert.Empty(heard);
        game.Pass(.2);
        server.Resume();
        game.Pass(Errand.Patience);
        Assert.IsType<TimeoutException>(Assert.Single(heard).Failure);
    }

    [Fact]
    public void A_closed_window_hears_nothing_though_its_answer_is_there()
    {
        var window = Ask();
        Assert.True(game.World.Errands.Await(TimeSpan.FromMinutes(2)));
        game.Do(window.Close);
        game.Pass(Errand.Patience + 1);
        Assert.Empty(heard);
    }

    [Fact]
    public void Work_that_touches_the_game_fails_and_is_logged()
    {
        bool? succeeded = null;
        game.Do(() => StackManager.Instance.Compute(() => StackManager.Instance, outcome => succeeded = outcome.Succeeded));
        game.Pass(.1);
        Assert.False(succeeded);
        Assert.Contains("No game is at work on this thread", Assert.Single(game.Log));
        game.Log.Clear();
    }
}
