using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Services;

/// <summary>A form that sends nothing: it only notes that feedback was given, so that nobody asks for a rating.</summary>
public sealed class FeedBackPopup : Form
{
    Field SubmissionText = null!, NameText = null!;

    protected override Sheet Fill()
    {
        var heading = Heading("txtHowHelp");
        NameText = Line("name", 40);
        var email = EmailEntry();
        SubmissionText = Lines("message");
        var send = Primary("send", "txtSend", "mail", OnSend);
        send.Closes = true;
        return Lay(heading, Labelled("txtYourName", "txtMissEmail", () => NameText.IsWrong, NameText),
            email, MessageEntry(SubmissionText), send);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        SubmissionText.Begin();
    }

    protected override void OnValueChange()
    {
        SubmissionText.IsWrong &= SubmissionText.Value == "";
        NameText.IsWrong &= NameText.Value == "";
        ShowMarks();
    }

    void OnSend()
    {
        if (!UserProfile.Instance.CheckInternet()) return;
        InputController.Instance.DisableInputForDelay(1);
        SubmissionText.IsWrong = SubmissionText.Value == "";
        NameText.IsWrong = NameText.Value == "";
        ShowMarks();
        if (SubmissionText.IsWrong || NameText.IsWrong) return;
        World.The<Preferences>().SetInt("FeedBackGiven", 1);
        Close();
    }
}
