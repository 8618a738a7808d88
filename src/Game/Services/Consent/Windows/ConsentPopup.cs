using Windlings.Game.Ads;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <summary>What the windows about consent and personal data share. Where they ask for a permission, no answer is the yellow one.</summary>
public abstract class ConsentPopup : Popup
{
    const float Delay = .3f;

    protected static GDPRController Consent => GDPRController.Instance;
    protected static StackManager Stack => StackManager.Instance;

    protected override float CrossDelay => Delay;

    protected Button Answer(string name, Words text, string? icon, Action tapped) => Second(name, text, icon, tapped).After(Delay);

    protected IPart Links() =>
        new Side(Link("privacy", "txtPrivacy", LegalPage.OpenPrivacy), Link("terms", "txtTerms", LegalPage.OpenTerms));

    Card Link(string name, Words text, Action open) =>
        Add(name, new Card((c, r, press) => Widgets.Link(c, r, text.ToString(), press)) { Tapped = open, Above = 10 })
            .After(Delay).Blocking(Delay);

    /// <summary>The player's choice about videos is stored and counts from now on.</summary>
    /// <param name="send">Otherwise it reaches the cloud with the next upload.</param>
    protected static void Personalize(bool on, bool send)
    {
        Consent.ChoosePersonalized(on);
        Consent.SetGDPR_Data();
        if (send) AWSManager.Instance.UpdatePersonalizeData();
        AdsManager.Instance.SetPersonalizeStatus();
    }

    /// <summary>All that had to be asked is answered.</summary>
    protected void LetPlay()
    {
        SDKInitializer.Instance.InitializeSDKs();
        Consent.OnAnswered.Raise(true);
        InputController.Instance.DisableInputForDelay(.5f);
    }
}
