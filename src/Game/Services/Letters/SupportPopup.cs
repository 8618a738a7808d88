using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Services;

/// <summary>A letter to the makers. The form keeps its text until the letter has arrived.</summary>
public sealed class SupportPopup : Form
{
    const double Patience = 15;

    Field MessageText = null!;
    Dropdown dropdown = null!;
    Button send = null!;

    protected override Sheet Fill()
    {
        var heading = Heading("txtHowHelp");
        var email = EmailEntry();
        Words[] subjects = [.. Enumerable.Range(1, 4).Select(n => new Words($"txt_support_type{n}"))];
        dropdown = Add("subject", new Dropdown(subjects, OnValueChange) { Above = 8 });
        MessageText = Lines("message");
        send = Primary("send", "txtSend", "mail", OnSendButton);
        return Lay(heading, email, Labelled("txtAbout", "txtMissSubject", () => dropdown.IsWrong, dropdown),
            MessageEntry(MessageText), send);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        EmailText.Begin();
    }

    /// <summary>The back key closes an open list first.</summary>
    public override bool AllowsBack() => !IsBuilt || !dropdown.Shut();

    /// <summary>Marks only go while the player writes; none comes.</summary>
    protected override void OnValueChange()
    {
        EmailText.IsWrong &= Address.Length <= 1;
        MessageText.IsWrong &= MessageText.Value == "";
        dropdown.IsWrong &= dropdown.Index == 0;
        ShowMarks();
    }

    void OnSendButton()
    {
        if (!UserProfile.Instance.CheckInternet()) return;
        EmailText.IsWrong = !Email.IsEmail(Address);
        MessageText.IsWrong = MessageText.Value == "";
        dropdown.IsWrong = dropdown.Index == 0;
        ShowMarks();
        if (EmailText.IsWrong || MessageText.IsWrong || dropdown.IsWrong) return;

        send.Enabled = false;
        Call(Failed, Patience);
        DataBaseManager.Instance.SendSupportDataToAWS(Address, MessageText.Value, dropdown.Chosen, Answered);
    }

    /// <summary>The window may have gone by now, or given up.</summary>
    void Answered(bool arrived)
    {
        if (arrived)
        {
            dropdown.Shut();
            Close();
            Toast.Show(StackManager.Instance.UICanvas, "Support_Notification", "txtLetterSent");
        }
        else if (IsPending(Failed)) Failed();
    }

    void Failed()
    {
        Cancel(Failed);
        send.Enabled = true;
        StackManager.Instance.SpawnUIScreen("ConnectionLostPopup");
    }
}
