using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Rewards;
using Windlings.Game.Services;
using Windlings.Look;

namespace Windlings.Game.Menus;

/// <summary>Offers a won level's step on the gift bar for a video or, without one, for coins. Whatever is chosen, the level is won.</summary>
public sealed class GiftRescuePopup : LevelEndPopup
{
    const int coinValue = 50;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Treat,
        First = [Scene(Themes.Tide, Scenes.Gift(Gifts.Papers[GiftBarCalculator.Next]), 260)],
        Second =
        [
            .. Say("txtGiftAsk"),
            AdsManager.Instance.IsAdAvailable()
                ? Primary("take", "txtTakeIt", "video", this.ForVideo(AdPlacement.GiftRescuePopUp, OnVideoAdCompleted))
                : Primary("take", new("txtTakeItFor", coinValue), null, OnPlayOnButton, Treasures.Coin),
            Second("continue", "txtWithoutIt", null, OnContinueButton),
        ],
    };

    /// <summary>The gift comes first, then one choice after the other.</summary>
    protected override void OnOpened()
    {
        base.OnOpened();
        PopUp(Find("take")!, .3, after: .5);
        PopUp(Find("continue")!, .3, after: 1);
    }

    public override bool AllowsBack()
    {
        OnContinueButton();
        return false;
    }

    public void OnContinueButton() => Finish(withGift: false);

    void OnVideoAdCompleted()
    {
        Analytics.Instance.LogWatchVideoOtherLocationEvent("rescue_gift");
        Finish(withGift: true);
    }

    void OnPlayOnButton()
    {
        if (Pay(coinValue, "rescue_gift")) Finish(withGift: true);
    }

    static void Finish(bool withGift)
    {
        Play.Completion.isGiftAchieved = withGift;
        Play.Completion.StepGiftBar();
        Stack.CloseDownTo("Gameplay");
        Stack.SpawnUIScreen("LevelCompletedPopup");
    }
}
