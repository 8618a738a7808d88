using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <summary>Asks players who fall under the consent rules whether videos may suit them. The services wait until it has gone.</summary>
public sealed class PersonalizeOfferAccept : ConsentPopup
{
    bool IfUserInput;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Tide, Posters.Asking(Themes.Tide), 196)],
        Second =
        [
            Title("txtVideosAsk"),
            Note(Words.Live(Description), 22, above: 10),
            new Side(Answer("no", "txtNoThanks", null, OnThanks), Answer("accept", "txtYesPlease", null, Accept)),
        ],
    };

    static Words Description() => Words.Plain(string.Join('\n', Enumerable.Range(1, 4).Select(n => new Words($"txtRewardsAdsDesc_{n}"))));

    void Accept()
    {
        IfUserInput = true;
        Consent.ChoosePersonalized(true);
        Close();
    }

    void OnThanks()
    {
        IfUserInput = true;
        Stack.SpawnUIScreen("PersonalizeOfferOffConfiration");
    }

    public override bool AllowsBack() => IfUserInput;

    public override void Depart()
    {
        base.Depart();
        LetPlay();
    }
}

/// <summary>Videos come by chance, and could suit the player.</summary>
public sealed class PersonalizeOfferOn : ConsentPopup
{
    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Tide, Scenes.Friend(Themes.Tide, Feeling.Calm, "video", Ui.OffInk))],
        Second = [.. Say("txtVideosChance"), Answer("on", "txtVideosChoose", "video", TurnOn), Links()],
    };

    void TurnOn()
    {
        Personalize(true, send: true);
        Close();
    }
}

/// <summary>Videos may suit the player, who can turn that off.</summary>
public sealed class PersonalizeOfferOff : ConsentPopup
{
    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Tide, Scenes.Friend(Themes.Tide, Feeling.Happy, "video", Ui.Leaf))],
        Second =
        [
            .. Say("txtVideosSuit"),
            Answer("off", "txtTurnOff", "close", () => Stack.SpawnUIScreen("PersonalizeOfferOffConfiration")),
            Links(),
        ],
    };
}

/// <summary>Asks once more before videos come by chance. Agreeing closes the window that asked, too.</summary>
public class PersonalizeOfferOffConfirmation : ConsentPopup
{
    protected bool HasAgreed { get; private set; }

    /// <summary>The cloud may be told at once.</summary>
    protected virtual bool Sends => true;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Tide, Scenes.Friend(Themes.Tide, Feeling.Calm, "video", Ui.OffInk))],
        Second =
        [
            .. Say("txtByChanceAsk"),
            new Side(Answer("back", "txtGoBack", null, Close), Answer("agree", "txtYesPlease", null, Agree)),
        ],
    };

    void Agree()
    {
        HasAgreed = true;
        Personalize(false, Sends);
        Close();
        CloseBelow();
    }
}

/// <summary>The same question before the first consent.</summary>
public sealed class TermsAndPolicyConfirmation : PersonalizeOfferOffConfirmation
{
    public PersonalizeOfferTermsAndPolicy? TermsAndPolicyObj { get; set; }

    protected override bool Sends => false;

    protected override void OnHidden()
    {
        if (!HasAgreed && TermsAndPolicyObj is { Object.Exists: true } terms) terms.OnBackFromConfirmation();
    }
}
