using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;

namespace Windlings.Game.Services;

/// <param name="Subject">Its place among the subjects.</param>
public sealed record Letter(string Address, int Subject, string Message);

/// <summary>
/// Sends the player's letter to the makers, and keeps it until it has arrived. Its form may be closed meanwhile: then the player is told
/// all the same, and finds the letter there when the form is opened again.
/// </summary>
public sealed class Letterbox : Singleton<Letterbox>
{
    const double Patience = 15;

    /// <summary>The letter that was sent and hasn't arrived.</summary>
    public Letter? Letter { get; private set; }

    public bool IsUnderWay => IsPending(Fail);

    static SupportPopup? Form => StackManager.Instance.Find<SupportPopup>();

    public void Send(Letter letter, string subject)
    {
        Letter = letter;
        Call(Fail, Patience);
        DataBaseManager.Instance.SendSupportDataToAWS(letter.Address, letter.Message, subject, arrived =>
        {
            if (arrived) Arrive(letter);
            else if (IsUnderWay) Fail();
        });
    }

    /// <summary>It may have been given up by now.</summary>
    void Arrive(Letter letter)
    {
        if (letter == Letter)
        {
            Cancel(Fail);
            Letter = null;
            Form?.Arrived(letter);
        }
        Toast.Show(StackManager.Instance.UICanvas, "Support_Notification", "txtLetterSent");
    }

    void Fail()
    {
        Cancel(Fail);
        if (Form is { } form) form.Failed();
        else Toast.Show(StackManager.Instance.UICanvas, "Support_Notification", "txtLetterKept", "mail");
    }
}
