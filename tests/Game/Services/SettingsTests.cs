using SkiaSharp;
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Frame;
using Windlings.Game.Services;
using Windlings.Hosting;
using Windlings.Rules;

namespace Windlings.Tests.Game.Services;

public class SettingsTests
{
    static int Toasts(TestGame game, string name) => game.World.Root.Below.Count(o => o.Name == name);

    [Fact]
    public void Without_a_server_or_a_store_only_what_works_is_shown()
    {
        using var game = new TestGame();
        Assert.False(game.Shows("signIn"));
        game.Go("settings", "sound", "music", "emojis");
        Assert.DoesNotContain((string[])["vibration", "signIn", "rate", "help", "games", "userId", "copy"], game.Shows);
        Assert.Equal([0, 0, 0],
            ((string[])["isSoundEnabled", "isMusicEnabled", "isEmojiEnabled"]).Select(key => game.Stored().GetInt(key, 1)));

        game.Go("share", "copyText");
        Assert.DoesNotContain('\n', game.World.Device.Clipboard);
        using var banner = SKCodec.Create(new MemoryStream(game.World.The<DataFolder>().ReadBytes("Shared/Windlings.png")!));
        Assert.Equal(SKEncodedImageFormat.Jpeg, banner.EncodedFormat);
    }

    [Fact]
    public void With_them_the_buttons_lead_where_the_settings_say()
    {
        using var server = new TestServer();
        using var device = new CloudDevice(server,
            new Outside().Setting("storePage", "https://a.example").Setting("developerPage", "https://b.example"));
        var (game, links) = (device.Game, device.Game.Links());
        game.Go("settings", "rate", "games", "copy", "copy");
        Assert.Equal(["https://a.example", "https://b.example"], links);
        Assert.Equal((1, device.Id),
            (Toasts(game, "CustomToast"), game.Ask(() => GDPRController.GetDecryptedUniqueId(game.World.Device.Clipboard))));
        game.Go("share", "copyText");
        Assert.EndsWith("\nhttps://a.example", game.World.Device.Clipboard);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_letter_is_checked_and_keeps_its_text_until_it_has_arrived(bool serverIsSilent)
    {
        using var server = new TestServer();
        using var device = new CloudDevice(server);
        var game = device.Game;
        game.Go("settings", "help");
        game.World.Input.Type(" ann@post.example ");
        game.Go("message");
        game.World.Input.Type("Hello");
        game.Press(Key.Enter);
        game.World.Input.Type("you");
        game.Go("send", "subject");     // without a subject nothing is sent
        game.GoBack();
        game.Go("subject", "entry3");

        if (serverIsSilent) game.WaitsForErrands = false;
        if (serverIsSilent) server.Stall();
        else server.Stop();
        game.Go("send");
        game.Pass(15, .25);
        Assert.Equal(("ConnectionLostPopup", 0), (game.Front, Toasts(game, "Support_Notification")));

        server.Stop();
        server.Start();
        game.WaitsForErrands = true;
        game.Go("ok", "send");
        var letter = Assert.Single(server.Rows(Wire.Tables.SupportData));
        Assert.Equal(("ann@post.example", "Hello\nyou", "An idea"), (letter["Email"].S, letter["Comment"].S, letter["QueryType"].S));
        Assert.Equal(("SettingsPopup", 1), (game.Front, Toasts(game, "Support_Notification")));
    }

    [Fact]
    public void Feedback_needs_a_name_and_a_text_and_is_only_noted()
    {
        using var game = new TestGame();
        game.Open<Window>("FeedBackPopup");
        game.Pass(.5);
        game.World.Input.Type("Nice");
        game.Go("send", "name");
        game.World.Input.Type("Ann");
        game.Go("send");
        Assert.Equal(("MainMenu", 1), (game.Front, game.Stored().GetInt("FeedBackGiven")));
    }
}
