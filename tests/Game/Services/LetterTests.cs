using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Services;
using Windlings.Hosting;
using Windlings.Rules;

namespace Windlings.Tests.Game.Services;

public class LetterTests
{
    [Fact]
    public void A_letter_that_nobody_answers_is_told_of_and_kept_though_its_form_was_closed()
    {
        using var game = new TestGame();
        game.Open<SupportPopup>("SupportPopup");
        game.Pass(1);
        game.World.Input.Type("ann@example.org");
        game.Go("subject", "entry2", "message");
        game.World.Input.Type("Help!");
        game.Go("send");
        game.GoBack();
        game.Pass(5);
        Assert.Equal(("MainMenu", false), (game.Front, IsTold()));
        game.Pass(10);
        Assert.True(IsTold());

        var form = game.Open<SupportPopup>("SupportPopup");
        game.Pass(1);
        Assert.Equal(("ann@example.org", "Help!", true),
            (((Field)form.Find("email")!).Value, ((Field)form.Find("message")!).Value, form.Find("send")!.Enabled));
        game.Go("send");        // the subject is there, too
        Assert.False(form.Find("send")!.Enabled);
        game.Pass(15);
        Assert.Equal(("ConnectionLostPopup", true), (game.Front, form.Find("send")!.Enabled));

        bool IsTold() => game.Ask(() => StackManager.Instance.UICanvas.Find("Support_Notification") != null);
    }

    [Fact]
    public void What_the_player_writes_while_a_letter_is_under_way_stays_when_that_arrives()
    {
        using var server = new TestServer();
        using var device = new CloudDevice(server);
        var game = device.Game;
        game.Go("settings", "help");
        game.World.Input.Type("ann@example.org");
        game.Go("subject", "entry2", "message");
        game.World.Input.Type("Help!");
        game.WaitsForErrands = false;
        server.Stall();
        game.Go("send");
        game.GoBack();
        game.Go("help", "message");
        game.World.Input.Type(" It is level 42.");
        game.Pass(.1);

        server.Resume();
        game.AwaitPeer(() => StackManager.Instance.UICanvas.Find("Support_Notification") != null);
        game.Pass(1);
        Assert.Equal("SupportPopup", game.Front);
        game.WaitsForErrands = true;
        game.Go("send");
        Assert.Equal(["Help!", "Help! It is level 42."], server.Rows(Wire.Tables.SupportData).Select(row => row["Comment"].S).Order());
        Assert.Equal("SettingsPopup", game.Front);
    }
}
