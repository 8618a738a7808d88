using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <summary>Whether the player likes the game. Leaving it without an answer counts as no.</summary>
public abstract class LoveQuestion : Popup
{
    bool LikedOurGame;

    protected sealed override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Dawn, Posters.Asking(Themes.Dawn))],
        Second =
        [
            Title("txtLikeFlying"),
            new Side(Second("dislike", "txtNotYet", null, Close, Treasures.EmptyHeart),
                Second("like", "txtVeryMuch", null, Like, Treasures.Heart)),
            .. More(),
        ],
    };

    protected virtual IPart[] More() => [];

    protected virtual void Like()
    {
        LikedOurGame = true;
        Close();
    }

    public sealed override void Depart()
    {
        base.Depart();
        RateUs_Manage.Instance.OnLoveOurGamePopupResult(LikedOurGame);
    }
}

/// <summary>The question can be put off.</summary>
public sealed class LoveOurGame : LoveQuestion
{
    protected override IPart[] More() => [Second("later", "txtNotNow", null, AskLater)];

    void AskLater()
    {
        RateUs_Manage.Instance.hasPressedAskLater = true;
        Close();
    }
}

/// <summary>A yes leads on to the stars.</summary>
public sealed class LikeTheGame : LoveQuestion
{
    protected override void Like()
    {
        base.Like();
        StackManager.Instance.SpawnUIScreen("RateUsStarPopup");
    }
}

/// <summary>Leads to the store, for a rating.</summary>
public sealed class RateUsPopup : Popup
{
    protected override Sheet Fill()
    {
        Button[] answers = [Primary("rate", "txtTellWorld", "star", Rate), Second("no", "txtNoThanks", null, Close)];
        foreach (var answer in answers) answer.Closes = true;
        return new()
        {
            Mood = Moods.Ask,
            First = [Scene(Themes.Dawn, Scenes.Friend(Themes.Dawn, Feeling.Happy, "star", Ui.SunSide))],
            Second = [Title("txtLikeFlying"), .. answers],
        };
    }

    void Rate()
    {
        UserProfile.Instance.OnRateus();
        Call(Close, Constants.MethodInvokeDelay);
    }
}
