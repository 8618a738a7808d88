using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Services;

/// <summary>A letter to the makers. The form shows one that was sent until it has arrived, also when it is opened anew.</summary>
public sealed class SupportPopup : Form
{
    Field MessageText = null!;
    Dropdown dropdown = null!;
    Button send = null!;

    Letter Written => new(Address, dropdown.Index, MessageText.Value);

    protected override Sheet Fill()
    {
        var heading = Heading("txtHowHelp");
        var email = EmailEntry();
        Words[] subjects = [.. Enumerable.Range(1, 4).Select(n => new Words($"txt_support_type{n}"))];
        dropdown = Add("subject", new Dropdown(subjects, OnValueChange) { Above = 8 });
        MessageText = Lines("message");
        send = Primary("send", "txtSend", "mail", OnSendButton);
        if (Letterbox.Instance.Letter is { } letter)
            (EmailText.Value, dropdown.Index, MessageText.Value) = (letter.Address, letter.Subject, letter.Message);
        send.Enabled = !Letterbox.Instance.IsUnderWay;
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
        Letterbox.Instance.Send(Written, dropdown.Chosen);
    }

    /// <summary>A letter has arrived. Another one that the player has begun meanwhile stays.</summary>
    internal void Arrived(Letter letter)
    {
        if (IsBuilt && Written != letter) send.Enabled = true;
        else
        {
            if (IsBuilt) dropdown.Shut();
            Close();
        }
    }

    /// <summary>It hasn't.</summary>
    internal void Failed()
    {
        if (IsBuilt) send.Enabled = true;
        StackManager.Instance.SpawnUIScreen("ConnectionLostPopup");
    }
}
