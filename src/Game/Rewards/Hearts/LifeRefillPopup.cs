using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>More hearts, for a video or for coins. It closes when all are there.</summary>
public sealed class LifeRefillPopup : Popup
{
    /// <summary>Hearts for a video.</summary>
    const int energy_refill_Video_Value = 1;

    static LifeController Life => LifeController.Instance;
    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;

    protected override Action Cross => Close;

    protected override Sheet Fill()
    {
        Life.OnLifeCountUpdatedEvent.Tell(this, _ => Follow());
        return new()
        {
            Mood = Moods.Hearts,
            Purse = true,
            First = [Scene(Themes.Blossom, (c, p, r) => Scenes.Hearts(Life.livesCount)(c, p, r), 248)],
            Second =
            [
                Title(Words.Live(() => Life.livesCount == 0 ? "txt_outenergy" : "txtneedenergy")),
                Note(Words.Live(() => Life.livesCount == 0 ? "txtHeartsGrow" : new Words("txtyouHave", Life.livesCount))),
                Primary("video", "txtWatchHeart", "video", this.ForVideo(AdPlacement.NotDefine, () => Refill(energy_refill_Video_Value, 0), pause: true)),
                Second("coins", Words.Live(Offer), null, Buy, Treasures.Coin),
            ],
        };
    }

    /// <summary>There may not be room for all that the coins could bring.</summary>
    static Words Offer() => Math.Min(Remote.energy_refill_Value, Life.maxLivesCount - Life.livesCount) is > 1 and var hearts
        ? new("txtHeartsFor", hearts, Remote.energy_refill_coin)
        : new("txtHeartFor", Remote.energy_refill_coin);

    void Follow()
    {
        if (Life.IsFull && StackManager.Instance.PeekScreen() == Object) Close();
        else Renew();
    }

    void Buy()
    {
        if (UserProfile.Instance.CheckCoins(Remote.energy_refill_coin)) Refill(Remote.energy_refill_Value, Remote.energy_refill_coin);
    }

    /// <summary>The last heart may have grown by itself meanwhile; then nothing is taken.</summary>
    void Refill(int count, int price)
    {
        Close();
        if (Life.IsFull) return;
        int came = 0;
        World.The<DataFolder>().Together(() =>
        {
            if (price > 0) UserProfile.Instance.UpdateTotalCoin(-price, CoinType.spentCoins, false);
            came = Life.OnLifeRefilled(count);
        });
        StackManager.Instance.Open<ThanksForLife>("ThanksForLife")!.LifeRefillValue = came;
    }
}

/// <summary>So many hearts came.</summary>
public sealed class ThanksForLife : Popup
{
    public int LifeRefillValue { get; set; }

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Hearts,
        First = [Scene(Themes.Blossom, Scenes.HeartsCame($"X {LifeRefillValue}"))],
        Second = [.. Say("txtHeartsBack"), Primary("ok", "txtLovely", null, Close)],
    };

    protected override void OnOpened()
    {
        base.OnOpened();
        UIAudioController.Instance.OnPlayAudioOneShot("popupOpenSound");
    }
}
