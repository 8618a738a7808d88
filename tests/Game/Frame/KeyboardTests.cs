using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game;

public class KeyboardTests
{
    sealed class Form : Popup
    {
        public readonly Field Name = new("txtPause", longest: 6);
        public readonly Slider Share = new(_ => { });

        protected override Sheet Fill() => new() { First = [Add("name", Name), Add("share", Share), Primary("ok", "txtPause", null, Close)] };
    }

    static Form OpenForm(TestGame game)
    {
        game.Do(() => StackManager.Instance.Know("Form", () => new Form()));
        var form = game.Open<Form>("Form");
        game.Pass(1);
        return form;
    }

    [Fact]
    public void Who_plays_with_keys_finds_the_ring_on_the_main_button_until_a_finger_comes()
    {
        using var game = new TestGame();
        game.Press(Key.Tab);
        var ok = OpenForm(game).Find("ok")!;
        Assert.True(ok.Focused);
        game.Swipe(5, 5, 5, 5);
        Assert.False(ok.Focused);
        game.Press(Key.Enter);      // shows the ring, and presses nothing that one couldn't see
        game.Pass(1);
        Assert.Equal("Form", game.Front);
        game.Press(Key.Enter);
        game.Pass(1);
        Assert.Equal("MainMenu", game.Front);
    }

    [Theory]
    [InlineData("LevelFailedPopupAB")]
    [InlineData("RescueTimePopupAB")]
    [InlineData("GiftRescuePopup")]
    [InlineData("CoinShopPopup")]
    [InlineData("LifeRefillPopup")]
    public void The_ring_never_begins_on_what_costs_coins_or_a_video(string name)
    {
        using var game = new TestGame();
        game.Play(2);
        game.Press(Key.Tab);
        var window = game.Open<Window>(name);
        game.Pass(2);
        Assert.False(window.Object.Below.Select(o => o.Get<Control>()).Single(control => control is { Focused: true })!.Costs);
    }

    [Fact]
    public void A_button_is_lighter_under_the_mouse_until_a_window_covers_it()
    {
        using var game = new TestGame();
        var button = OpenForm(game).Find("ok")!.Object;
        var at = game.Ask(() => button.ToCanvas(new(40, 50)));
        var pixel = new SkiaSharp.SKPoint(at.X * game.World.View.Scale, (game.World.View.Units.Y - at.Y) * game.World.View.Scale);
        byte Blue()
        {
            game.Pass(1);
            using var picture = game.Picture();
            using var pixels = picture.PeekPixels();
            return pixels.GetPixelColor((int)pixel.X, (int)pixel.Y).Blue;
        }
        byte usual = Blue();
        game.World.Input.Hover(pixel);
        Assert.True(Blue() > usual);
        game.Do(() => button.Parent!.Deaf = true);
        Assert.Equal(usual, Blue());
    }

    [Fact]
    public void Arrows_reach_the_end_of_a_list_that_has_nothing_to_press()
    {
        using var game = new TestGame(1280, 800);
        var awards = game.Open<Window>("AchievementScreen");
        game.Pass(1);
        for (int i = 0; i < 5; i++)
        {
            game.Press(Key.Down);
            game.Pass(.3);
        }
        var list = (Scroller)awards.Find("list")!;
        Assert.Equal(list.Length - list.Window, list.Offset);
        Assert.True(list.Offset > 0);
    }

    [Fact]
    public void A_field_is_edited_at_its_caret_and_never_cuts_a_letter_in_two()
    {
        using var game = new TestGame();
        var name = OpenForm(game).Name;
        game.Press("Form/name");
        game.Pass(1);
        game.World.Input.Type("a🦊c");
        foreach (var key in (Key[])[Key.Left, Key.Backspace, Key.Home, Key.Delete]) game.Press(key);
        Assert.Equal("c", name.Value);
        game.World.Device.Clipboard = "🦊\n🦊🦊";
        game.Press(Key.Paste);
        Assert.Equal("🦊🦊c", name.Value);
        game.Swipe(5, 5, 5, 5);
        game.World.Input.Type("x");
        Assert.Equal("🦊🦊c", name.Value);
    }

    [Fact]
    public void A_slider_follows_the_finger_to_its_end_and_the_arrows_in_steps()
    {
        using var game = new TestGame();
        var share = OpenForm(game).Share;
        var at = share.Object.OnCanvas * game.World.View.Scale;
        game.Swipe(at.X, game.Size.Height - at.Y, game.Size.Width, 0);
        Assert.Equal(1, share.Value);
        foreach (var key in (Key[])[Key.Enter, Key.Up, Key.Left, Key.Left]) game.Press(key);
        Assert.Equal(.8f, share.Value);
    }
}
