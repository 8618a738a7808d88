using System.Numerics;
using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Tests.Game.Services;

namespace Windlings.Tests.Game.Session;

public class HudTests
{
    [Theory]
    [InlineData(720, 1280, 110)]
    [InlineData(1280, 800, 130)]
    public void Buttons_and_lessons_make_room_for_a_banner_and_take_it_back(int width, int height, float room)
    {
        using var game = new TestGame(width, height);
        var play = game.Begin(1, known: "");
        (float, float) Bottoms(float plus = 0) => (play.Hud.Hint.Area.Bottom + plus, play.Find("bubble")!.Area.Bottom + plus);
        var before = Bottoms();
        game.Do(() => BannerAdShowingController.Instance.IsShowing = true);
        Assert.Equal(before, Bottoms(room));
        game.Do(() => BannerAdShowingController.Instance.IsShowing = false);
        Assert.Equal(before, Bottoms());
    }

    [Theory]
    [InlineData("take", 25, "ThanksForWatchingPopup")]
    [InlineData("close", 0, "Gameplay")]
    public void A_video_for_coins_pays_if_it_was_seen_to_its_end(string button, int pays, string window)
    {
        using var game = new TestGame();
        var play = game.Begin(12);
        int coins = game.Ask(() => UserProfile.Instance.GetTotalCoin());
        game.Do(() => play.Hud.AskForVideo(AdPlacement.GameplayFreeCoins));
        game.Pass(pays > 0 ? 16 : 2);
        game.Press($"SimulatedAd/{button}");
        game.Pass(2);
        Assert.Equal((coins + pays, window, false), (game.Ask(() => UserProfile.Instance.GetTotalCoin()), game.Front, play.IsVideoWatching));
    }

    [Theory]
    [InlineData(1280, 800, false, false)]
    [InlineData(2100, 1000, true, true)]
    [InlineData(1310, 1000, true, false)]
    public void A_cover_goes_when_the_window_comes_to_an_ordinary_lying_shape(int width, int height, bool covered, bool extraTall)
    {
        using var game = new TestGame();
        var screen = game.Ask(() => ScreenTest.Instance);
        var cover = screen.GamePause = game.Ask(() => game.World.Scene.Add("cover"));
        game.Resize(width, height);
        Assert.Equal((covered, extraTall), (cover.Exists, screen.isDeviceExtraTall));
    }

    [Fact]
    public void Only_a_tap_that_is_refused_is_reported_and_never_a_mouse_that_rests_on_a_button()
    {
        using var game = new TestGame();
        var play = game.Begin(12);
        int Refused() => game.Reports().Count(line => line.Contains(" : "));
        game.Press("Gameplay/hint");
        game.World.Input.Hover(game.PixelOf(play.Hud.Again.Object.OnCanvas));
        game.Pass(.4);
        Assert.Equal(0, Refused());
        game.Tap(play.Hud.Again.Object);
        Assert.Equal(1, Refused());
        Assert.Contains("True : False : False : False : True", game.Reports());
    }

    [Fact]
    public void A_particle_is_drawn_a_twelfth_of_its_way_in_each_frame()
    {
        using var game = new TestGame();
        var (effect, target) = game.Ask(() => (game.World.Scene.Add("effect"), game.World.Scene.Add("target")));
        var particle = game.Ask(() => effect.Add("particle", new Picture((_, _) => { })).Object);
        game.Do(() =>
        {
            target.Position = new Vector2(120, 0);
            effect.With(new particleAttractorLinear_1(target));
        });
        game.Pass(1 / 60.0);
        Assert.Equal(10, particle.Position.X, .01);
    }
}
