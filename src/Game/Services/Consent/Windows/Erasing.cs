using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <summary>"PersonalizeOfferLegal": the legal texts, and the way to have one's data erased.</summary>
public sealed class PersonalizeLegal : ConsentPopup
{
    protected override Action Cross => Close;

    /// <summary>A request that was made or withdrawn elsewhere may become known while it is open.</summary>
    protected override void OnOpened()
    {
        base.OnOpened();
        Consent.OnErasureHeard.Tell(this, _ => Renew());
    }

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Tide, Scenes.Friend(Themes.Tide, Feeling.Calm, "info", Ui.Sky))],
        Second =
        [
            Title("txtLegal"),
            Answer("privacy", "txtPrivacy", "lock", LegalPage.OpenPrivacy).Blocking(.3f),
            Answer("terms", "txtTerms", "info", LegalPage.OpenTerms).Blocking(.3f),
            Answer("data", Words.Live(() => Consent.IsDeleteRequestInProcess() ? "txtErasing" : "txtErase"), "trash", OnDataRequest),
        ],
    };

    void OnDataRequest()
    {
        Close();
        Stack.SpawnUIScreen(Consent.IsDeleteRequestInProcess() ? "PersonalizeDataDeleteInfo" : "PersonalizeDataDeleteRequest");
    }
}

/// <summary>Whether to erase everything.</summary>
public sealed class PersonalizeDataDeleteRequest : ConsentPopup
{
    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Erase,
        First = [Scene(Themes.Canyon, Scenes.Friend(Themes.Canyon, Feeling.Worried, "trash", Ui.Coral))],
        Second = [.. Say(Erasure.Instance.IsWhole ? "txtEraseAsk" : "txtEraseHere"), Second("erase", "txtErase", "trash", Erase, tone: Tone.Danger).After(0)],
    };

    void Erase()
    {
        if (Erasure.Instance.CheckConnection()) Erasure.Instance.Request(Granted);
    }

    void Granted()
    {
        Close();
        if (!Stack.IsOpen("PersonalizeDataDeleteInfo")) Stack.SpawnUIScreen("PersonalizeDataDeleteInfo");
    }
}

/// <summary>Tells when the data go. Only keeping them closes it in the usual way.</summary>
public abstract class PendingErasure : ConsentPopup
{
    readonly DateTime? end = Consent.ErasureEnd;

    protected Control Date() => Free("date", 64, (c, r) =>
    {
        Widgets.Well(c, r, 22);
        string date = end is { } moment ? LocaleManager.Instance.Say(moment) : "";
        Text.Draw(c, date, r.MidX, r.MidY, 25, Ui.Ink, weight: Weight.Black, maxWidth: r.Width - 32);
    }, above: 10);

    protected override void OnOpened()
    {
        base.OnOpened();
        Consent.OnErasureHeard.Tell(this, _ => { if (!Consent.IsDeleteRequestInProcess()) Close(); });
    }

    protected void Keep() => Erasure.Instance.Withdraw(Close);

    /// <summary>Where the back key leads meanwhile.</summary>
    protected abstract void LeadAway();

    public sealed override bool AllowsBack()
    {
        if (!Consent.IsDeleteRequestInProcess()) return true;
        LeadAway();
        return false;
    }
}

/// <summary>The answer to a request for erasure.</summary>
public sealed class PersonalizeDataDeleteInfo : PendingErasure
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Erase,
        First = [Scene(Themes.Canyon, Scenes.Friend(Themes.Canyon, Feeling.Calm, "clock"))],
        Second =
        [
            Title("txtErasing"),
            Note("txtHappensOn"),
            Date(),
            Primary("keep", "txtKeepData", "undo", Keep).After(0).Blocking(3),
            Answer("menu", "txtBackToMenu", "home", LeadAway),
        ],
    };

    protected override void LeadAway() => Stack.ChangeTo("MainMenu");
}

/// <summary>Stands before the menu for as long as an erasure is pending.</summary>
public sealed class PersonalizeDeleteNotice : PendingErasure
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Erase,
        First = [Scene(Themes.Canyon, Scenes.Friend(Themes.Canyon, Feeling.Worried, "clock"))],
        Second = [.. Say("txtFlyingAway"), Date(), Note("txtStillHere", above: 14), Primary("keep", "txtKeepData", "undo", Keep).After(0)],
    };

    protected override void LeadAway() => Stack.SpawnUIScreen("QuitGamePopup");
}

/// <summary>A request for erasure, or its withdrawal, hasn't got through.</summary>
public sealed class GDPRConnectionError() : Notice("txtNoAnswer", Moods.Ask, Themes.Tide, Scenes.Torn)
{
    protected override Action Cross => Close;
}
