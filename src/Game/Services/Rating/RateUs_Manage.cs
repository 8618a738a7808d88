using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Services;

/// <summary>Asks whether the player loves the game, and later asks those who do for a rating. Any other answer ends it for good.</summary>
public sealed class RateUs_Manage : Singleton<RateUs_Manage>
{
    /// <summary>Whoever has answered in one of these ways is left in peace.</summary>
    static readonly string[] Closers = ["FeedBackGiven", "RateUsDone", "PressedAskLater", "UserDislikeGame"];

    bool isRateUsAskedInSession;

    /// <summary>The question is closing through its button for later.</summary>
    public bool hasPressedAskLater { get; set; }

    Preferences Stored => World.The<Preferences>();

    public bool IsRateUSFlowEnabled() =>
        UserProfile.Instance.RateUsURL != "" && !isRateUsAskedInSession && Closers.All(key => Stored.GetInt(key) < 1);

    public bool DoShowRateUsPopup() => Stored.GetInt("DoShowRateUs") == 1;

    public void CallPOpupOnFrequency()
    {
        if (!IsRateUSFlowEnabled()) return;
        if (Stored.GetInt("UserLikeGame") != 0) ShowRateUsPopup();
        else
        {
            InputController.Instance.DisableInputForDelay(.5f);
            StackManager.Instance.SpawnUIScreen("LoveOurGame");
        }
    }

    public void ShowRateUsPopup()
    {
        if (!UserProfile.Instance.isInternetAvailable(false)) return;
        Stored.SetInt("DoShowRateUs", 0);
        isRateUsAskedInSession = true;
        StackManager.Instance.SpawnUIScreen("RateUsPopup");
    }

    public void OnLoveOurGamePopupResult(bool Status)
    {
        if (hasPressedAskLater) Count("PressedAskLater", "AskLaterSessionCount");
        else if (!Status) Count("UserDislikeGame", "UserDislikeGameSessionCount");
        else
        {
            Stored.SetInt("UserLikeGame", 1);
            Stored.SetInt("DoShowRateUs", 1);
        }
        hasPressedAskLater = false;
    }

    void Count(string answers, string session)
    {
        Stored.SetInt(answers, Stored.GetInt(answers) + 1);
        Stored.SetInt(session, SessionManager.Instance.Sessions);
    }

    public void OnRateUsResult(bool Status)
    {
        if (Status) Stored.SetInt("RateUsDone", 1);
    }
}
