using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <summary>Offers to sign in, and names what that brings.</summary>
public sealed class LoginToFacebookPopup : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Tide, Scenes.Friend(Themes.Tide, Feeling.Happy, "lock", Ui.Leaf))],
        Second =
        [
            .. Say("txtKeepSafe"),
            Free("reward", 56, PaintReward, above: 12),
            Primary("signIn", "txtSignIn", "person", onLoginBtn),
            Second("later", "txtNotNow", null, Close),
        ],
    };

    /// <summary>Only English leaves room for the coin.</summary>
    static void PaintReward(SKCanvas canvas, SKRect r)
    {
        string text = new Words("txtAndGet", FacebookManager.Instance.LinkReward).ToString();
        if (LocaleManager.Instance.currentLocale.languageLocale == "EN") Widgets.Amount(canvas, r.MidX, r.MidY, 30, text, Treasures.Coin);
        else Text.Draw(canvas, text, r.MidX, r.MidY, 30, Ui.Ink, weight: Weight.Black, maxWidth: r.Width);
    }

    void onLoginBtn()
    {
        if (!UserProfile.Instance.CheckInternet()) return;
        FacebookManager.Instance.Login();
        Close();
    }
}

/// <summary>"FbCoinsCollectPopup": the coins for an account's first link. They are in the purse already.</summary>
public sealed class FacebookCollectCoin : Popup
{
    readonly int reward = FacebookManager.Instance.LinkReward;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Treat,
        Purse = true,
        First = [Scene(Themes.Tide, Scenes.CoinsWon($"X {reward}"))],
        Second = [Title("txtNiceHere"), Note(new Words("txtYouGotFreeCoins", reward)), Primary("great", "txtLovely", null, Close).After(0)],
    };

    protected override void OnOpened()
    {
        base.OnOpened();
        Purse.Await(reward);
        Call(() => Purse.Receive(Find("scene")!.Object.OnCanvas), .5);
    }

    public override void Depart()
    {
        base.Depart();
        UserProfile.Instance.CallingFacebookCoinCollectPopup();
    }
}

/// <summary>"P_facebookSync": the profile of a linked account is on its way. The cloud closes it when that is over.</summary>
public sealed class S_FacebookSync : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Tide, Scenes.Kites)],
        Second = [Title("txtSyncingProgress", 32), Note("txtTakeFewSeconds")],
    };

    protected override void OnOpened()
    {
        base.OnOpened();
        Run(AwaitEnd());
    }

    IEnumerator<Wait> AwaitEnd()
    {
        foreach (double seconds in (double[])[5, 5, 5, 105])
            if (!DataBaseManager.Instance.removedFBSyncLoading) yield return seconds;
        if (StackManager.Instance.PeekScreen() == Object) Close();
    }
}

/// <summary>Whether to sign out. A yes closes the settings below it, too.</summary>
public sealed class DisconnectingFromFacebookPopup : Popup
{
    protected override Action Cross => Close;
    protected override float CrossDelay => 0;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Tide, Scenes.Friend(Themes.Tide, Feeling.Calm, "person"))],
        Second =
        [
            .. Say("txtSignOutAsk"),
            Primary("stay", "txtNotNow", null, Close).After(0),
            Second("signOut", "txtSignOut", "quit", OnDisconnectButtonPressed).After(0),
        ],
    };

    void OnDisconnectButtonPressed()
    {
        Close();
        if (!UserProfile.Instance.CheckInternet()) return;
        CloseBelow();
        FacebookManager.Instance.Logout();
    }
}
