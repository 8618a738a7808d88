using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Services;
using Windlings.Game.Profile;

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

    /// <summary>The control in the front window that has the ring.</summary>
    static string? Ring(TestGame game) =>
        game.Ask(() => StackManager.Instance.PeekScreen()!.Below.SingleOrDefault(o => o.Get<Control>() is { Focused: true })?.Name);

    [Fact]
    public void After_a_hit_Enter_tries_again_and_the_arrows_miss_no_row()
    {
        using var game = new TestGame();
        game.Play(2);
        game.Press(Key.Tab);
        game.Open<Window>("LevelFailedPopupAB");
        game.Pass(1);
        List<string?> ring = [Ring(game)];
        foreach (var key in (Key[])[Key.Up, Key.Down, Key.Right, Key.Down, Key.Up])
        {
            game.Press(key);
            ring.Add(Ring(game));
        }
        Assert.Equal(["retry", "rescue", "retry", "levels", "skip", "retry"], ring);
    }

    [Fact]
    public void An_arrow_that_was_meant_for_the_board_leaves_the_ring_where_it_is()
    {
        using var game = new TestGame();
        game.Play(2);
        game.Press(Key.Up);
        game.Open<Window>("LevelFailedPopupAB");
        foreach (string expected in (string[])["retry", "rescue"])
        {
            game.Pass(.8);
            game.Press(Key.Up);
            Assert.Equal(expected, Ring(game));
        }
    }

    [Fact]
    public void On_the_menu_the_arrows_go_from_card_to_card_and_from_a_card_to_its_sign()
    {
        using var game = new TestGame(1280, 800);
        game.Do(() => UserProfile.Instance.LastUnlockLevel = 6);
        game.Do(() => StackManager.Instance.ChangeTo("MainMenu"));
        List<string?> ring = [];
        foreach (var key in (Key[])[Key.Tab, Key.Down, Key.Right, Key.Right, Key.Left])
        {
            game.Press(key);
            ring.Add(Ring(game));
        }
        Assert.Equal(["play", "Enemy", "about Enemy", "Slippery", "Enemy"], ring);
    }

    [Theory]
    [InlineData("ReviewRewardPopup", Key.Enter, "claim", "great")]
    [InlineData("SimulatedAd", Key.Tab, "close", "take")]
    [InlineData("GiftBarRewardPopup", Key.Enter, null, "continue")]
    public void The_ring_goes_to_the_button_that_takes_the_place_of_its_own(string name, Key key, string? before, string after)
    {
        using var game = new TestGame();
        game.Press(Key.Tab);
        game.Open<Window>(name);
        game.Pass(1);
        game.Press(key);
        Assert.Equal(before, Ring(game));
        game.Pass(15, .1);
        Assert.Equal(after, Ring(game));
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
    public void Who_comes_to_a_field_with_Tab_can_type_at_once()
    {
        using var game = new TestGame();
        var form = game.Open<SupportPopup>("SupportPopup");
        game.Pass(1);
        game.World.Input.Type("ann@example.org");
        game.Press(Key.Tab);
        game.Press(Key.Tab);
        game.World.Input.Type("Hi!");
        game.Press(Key.Tab);
        Assert.Equal(("Hi!", true), (((Field)form.Find("message")!).Value, form.Find("send")!.Focused));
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
