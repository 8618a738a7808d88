using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>The coins that came with a star fly to the purse. A video brings twice as many on top.</summary>
public sealed class AchievementCollectVideo : Popup
{
    const int More = 2;

    bool isFromWatchAd;
    int shown;
    Control scene = null!, amount = null!;
    Button ok = null!, video = null!;

    /// <summary>What came with the star. It is the player's already.</summary>
    public int rewardValue { get; set; }

    int Coins => isFromWatchAd ? rewardValue * More : rewardValue;

    protected override Sheet Fill()
    {
        scene = Scene(Themes.Dawn, Scenes.CoinsWon(null, star: true));
        amount = Add("amount", new Picture((c, r) => Widgets.Tag(c, r.MidX, r.MidY, $"X {shown}", r.Height)));
        ok = Primary("ok", "txtKeepThem", "check", Close);
        video = Second("video", new("txtWatchFor", rewardValue * More), "video", this.ForVideo(AdPlacement.Achievement, PayMore));
        return new()
        {
            Mood = Moods.Treat,
            Purse = true,
            Petals = true,
            First = [scene],
            Second =
            [
                Title(Words.Live(() => isFromWatchAd ? "txt_congratulation" : "txtDoubleYourCoins")),
                Note(Words.Live(() => new(isFromWatchAd ? "txtStarMore" : "txtStarCoins", Coins))),
                ok,
                video,
            ],
        };
    }

    /// <summary>The amount lies on the lower edge of the coin.</summary>
    protected override void Arrange()
    {
        base.Arrange();
        float high = Lying ? 56 : 48;
        amount.Put(SKRect.Create(scene.Area.MidX - 110, scene.Area.MidY + (Lying ? 80 : 74) - high / 2, 220, high));
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        Run(OnStartAnim());
    }

    /// <summary>The amount runs down while its coins fly away. Then it comes back and breathes, and the video is offered.</summary>
    IEnumerator<Wait> OnStartAnim()
    {
        Show(rewardValue);
        Purse.Await(rewardValue);
        video.Object.Scale = 0;
        yield return .7;
        Send();
        yield return .3;
        amount.Object.Number(1, rewardValue, 0, Show);
        yield return 1.2;
        Show(Coins);
        yield return .2;
        amount.Object.ScaleTo(1.2f, .5).BackAndForth();
        video.Object.ScaleTo(1, .7).With(Ease.OutBack);
    }

    void Show(float coins)
    {
        shown = (int)coins;
        amount.Object.Alpha = shown > 0 ? 1 : 0;
        amount.Refresh();
    }

    void Send()
    {
        Analytics.Instance.LogWatchVideoOtherLocationEvent("achievementcollect");
        InputController.Instance.DisableInputForDelay(2);
        Purse.Receive(scene.Object.OnCanvas);
    }

    void PayMore()
    {
        isFromWatchAd = true;
        Purse.Await(() => UserProfile.Instance.UpdateTotalCoin(Coins, CoinType.freeCoins, false));
        InputController.Instance.DisableInputForDelay(2);
        amount.Object.Kill();
        amount.Object.Scale = 1;
        Show(Coins);
        (ok.Label, video.Visible) = ("txtLovely", false);
        Renew();
        Call(Send, .2);
    }

    protected override void OnDestroyed() => StackManager.Instance.Find<AchievementScreen>()?.OnReawrdVideoScreenBack();
}
