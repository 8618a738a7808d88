using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Services;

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
}
