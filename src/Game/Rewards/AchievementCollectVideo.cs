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
    Control scene = null!;
    Button ok = null!, video = null!;

    /// <summary>What came with the star. It is the player's already.</summary>
    public int rewardValue { get; set; }
    public Action? Closed { get; set; }

    protected override Sheet Fill()
    {
        video = Second("video", new("txtWatchFor", rewardValue * More), "video", this.ForVideo(AdPlacement.Achievement, PayMore));
        return new()
        {
            Mood = Moods.Treat,
            Purse = true,
            Petals = true,
            First = [scene = Scene(Themes.Dawn, (c, p, r) => Scenes.CoinsWon($"× {Coins}", star: true)(c, p, r))],
            Second =
            [
                Title(Words.Live(() => isFromWatchAd ? "txt_congratulation" : "txtDoubleYourCoins")),
                Note(Words.Live(() => new(isFromWatchAd ? "txtStarMore" : "txtStarCoins", Coins))),
                ok = Primary("ok", "txtKeepThem", "check", Close),
                video,
            ],
        };
    }

    int Coins => isFromWatchAd ? rewardValue * More : rewardValue;

    protected override void OnOpened()
    {
        base.OnOpened();
        Run(Fly());
    }

    IEnumerator<Wait> Fly()
    {
        Purse.Await(Coins);
        yield return .5;
        Purse.Receive(scene.Object.OnCanvas);
    }

    void PayMore()
    {
        isFromWatchAd = true;
        UserProfile.Instance.UpdateTotalCoin(Coins, CoinType.freeCoins, false);
        Analytics.Instance.LogWatchVideoOtherLocationEvent("achievementcollect");
        (ok.Label, video.Visible) = ("txtLovely", false);
        Renew();
        Run(Fly());
    }

    protected override void OnDestroyed() => Closed?.Invoke();
}
