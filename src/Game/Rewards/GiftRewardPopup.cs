using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Menus;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Rewards;

/// <summary>
/// "GiftBarRewardPopup": a box opens. What is in it is the player's before its lid is up, and a video brings three times as much on top.
/// </summary>
public sealed class GiftRewardPopup : Window
{
    const int TimesMore = 3;
    const float Box = 320;

    // Seconds from the opening of the window; the lid goes up with the sound.
    const float Begin = .5f, Lid = 1.5f, Rise = 1.8f, Next = .25f, Done = 2.9f;

    (SKColor Paper, GiftItem[] Things) gift;
    readonly List<Control> cards = [];
    Control ground = null!, rings = null!, box = null!, title = null!, go = null!, video = null!, share = null!, close = null!;
    Purse purse = null!;
    float lift, light, risen;
    int times = 1;

    /// <summary>It comes from the way of levels, whatever the player does now.</summary>
    public bool IsOnWay { get; set; }

    GameModes Mode => IsOnWay ? GameModes.ClassicMode : UserProfile.Instance.gameMode;

    /// <summary>The week and races have gifts of their own.</summary>
    (SKColor Paper, GiftItem[] Things) Choose()
    {
        int way = Math.Max(0, GiftBarCalculator.Reached);
        var (paper, things) = Mode switch
        {
            GameModes.WeeklyChallengeMode => (3, Gift.Read("Coin_250,HintPower_2")),
            GameModes.MultiplayerMode => (4, Gift.Read(RemoteConfig.Instance.remoteConfigData.multiplayer_GiftReward)),
            _ => (way, GiftBarCalculator.Inside(way)),
        };
        return (Gifts.Papers[paper], [.. things]);
    }

    /// <summary>Any gift empties the bar.</summary>
    void Pay() => World.The<DataFolder>().Together(() =>
    {
        foreach (var thing in gift.Things) thing.Pay();
        GiftBarCalculator.Fill = 0;
        if (Mode == GameModes.MultiplayerMode) UserDataManager.Instance.UpdateAchievementsProgress(9);
    });

    /// <summary>A video brings more of this: of coins and of hints, each time the last that lay in the box.</summary>
    bool Grows(int place) => gift.Things[place].Kind is var kind and not GiftKind.Energy && Array.FindLastIndex(gift.Things, thing => thing.Kind == kind) == place;

    // ---------- what is there ----------

    protected override void OnCreated()
    {
        ground = Object.Add("ground").With(new Picture((c, r) => c.DrawRect(SKRect.Inflate(r, 2, 2), Paper.Fill(Ui.Veil.WithAlpha(238)))));
        Object.With(new Catch());
        base.OnCreated();
    }

    protected override void Build()
    {
        gift = Choose();
        rings = Add("rings", new Picture((c, r) => Paper.Rings(c, r.MidX, r.MidY, r.Width / 2 * light, Ui.Sun)));
        box = Add("box", new Picture(PaintBox) { Border = 100 });
        Words text = "txtGiftYours";
        title = Add("title", new Picture((c, r) =>
        {
            Text.Draw(c, text.Heading.ToString(), r.MidX, r.Top + 30, 50, SKColors.White, weight: Weight.Black, maxWidth: r.Width);
            Text.Draw(c, text.Note.ToString(), r.MidX, r.Top + 78, 24, SKColors.White, maxWidth: r.Width);
        }));
        for (int i = 0; i < gift.Things.Length; i++)
        {
            int place = i;
            var thing = gift.Things[i];
            cards.Add(Add("thing", new Picture((c, r) => Widgets.PrizeCard(c, r, thing.Picture(), $"+{thing.Amount * (Grows(place) ? times : 1)}"))));
        }
        go = Primary("continue", "txtGoOn", "arrow", GoOn);
        video = Second("video", "txtFourTimes", "video", this.ForVideo(AdPlacement.GiftBarRewardPopup, PayMore), tone: Tone.Secondary);
        share = Add("share", new IconButton("share") { Tapped = () => NativeShareController.Instance.ShareWithImage(((Words)"txtShare_RewardShare").ToString()) });
        close = Add("close", new IconButton("close") { Tapped = Close, Closes = true });
        purse = Add("coins", new Purse());
    }

    void PaintBox(SKCanvas canvas, SKRect r)
    {
        Paper.Foot(canvas, r.MidX, r.MidY + 138, 300, Themes.Lanterns.Shade);
        Gifts.Open(canvas, r.MidX, r.MidY, Box, gift.Paper, lift);
    }

    protected override void Arrange()
    {
        float middle = Lying ? Room.MidX + 240 : Room.MidX, y = (Room.Height - (Lying ? 800 : 1280)) / 2, first = y + (Lying ? 486 : 878);
        var gift = new SKPoint(Lying ? Room.MidX - 288 : Room.MidX, y + (Lying ? 452 : 478));
        rings.Put(SKRect.Create(gift.X - 400, gift.Y - 440, 800, 800));
        box.Put(SKRect.Create(gift.X - Box / 2, gift.Y - Box / 2, Box, Box));
        title.Put(SKRect.Create(middle - 300, y + (Lying ? 146 : 120), 600, 100));
        PutCards(middle, y + (Lying ? 362 : 748), gift);
        go.Put(SKRect.Create(middle - 250, first, 500, 104));
        video.Put(SKRect.Create(middle - 250, first + 122, 500, 82));
        share.Put(SKRect.Create(middle - 34, first + (video.Visible ? 226 : 126), 68, 68));
        close.Put(SKRect.Create(Room.Width - 108, (Lying ? 68 : 76) - 36, 72, 72));
        purse.Put(36, Lying ? 68 : 76);
    }

    /// <summary>They rise out of the box one after the other.</summary>
    void PutCards(float middle, float y, SKPoint from)
    {
        const float wide = 164, gap = 18;
        float left = middle - (cards.Count * (wide + gap) - gap) / 2;
        for (int i = 0; i < cards.Count; i++)
        {
            float way = Ease.OutBackBy(1.1f)(Math.Clamp(risen - i, 0, 1)), x = left + i * (wide + gap) + wide / 2;
            cards[i].Put(SKRect.Create(from.X + (x - from.X) * way - wide / 2, from.Y + (y - from.Y) * way - 78, wide, 156));
            cards[i].Object.Scale = .2f + .8f * way;
            cards[i].Object.Alpha = Math.Clamp((risen - i) * 4, 0, 1);
        }
    }

    // ---------- how it opens ----------

    protected override void OnOpened()
    {
        UIAudioController.Instance.DisableBGSoundForUI(true);
        InputController.Instance.DisableInputForDelay(Done);
        int before = UserProfile.Instance.GetTotalCoin();
        Pay();
        purse.Await(UserProfile.Instance.GetTotalCoin() - before);
        video.Visible = cards.Where((_, place) => Grows(place)).Any();
        share.Visible = NativeShareController.Instance.CanShare;
        Rearrange();
        Run(Open());
    }

    IEnumerator<Wait> Open()
    {
        Control[] later = [title, go, video, share, close];
        foreach (var control in later) control.Object.Alpha = 0;
        ground.Object.Alpha = 0;
        ground.Object.FadeTo(1, .3);
        box.Object.Scale = .6f;
        box.Object.ScaleTo(1, .4).With(Ease.OutBack);
        yield return Begin;

        UIAudioController.Instance.OnPlayAudioOneShot("GiftRewardAnimSound");
        for (int i = 0; i < 3; i++) box.Object.Shake(9, .28, 4).After(i * .32);
        yield return Lid - Begin;

        box.Object.Number(.24, 0, 1, value => { lift = value; box.Refresh(); }).With(Ease.OutBack);
        rings.Object.Number(.6, 0, 1, value => { light = value; rings.Refresh(); }).With(Ease.OutCubic);
        var petals = Object.Add("petals");
        petals.Order = ground.Object.Order + 1;
        petals.Position = box.Object.OnCanvas - Object.Size / 2;
        petals.With(new Celebration());
        yield return Rise - Lid;

        Object.Number(cards.Count * Next + .2, 0, cards.Count + .5f, value => { risen = value; Rearrange(); });
        title.Object.FadeTo(1, .2);
        yield return Done - Rise - .2;

        purse.Receive(cards.Count > 0 ? cards[0].Object.OnCanvas : box.Object.OnCanvas);
        foreach (var control in later) control.Object.FadeTo(1, .2);
    }

    public override void Depart() => Fade(Object);

    // ---------- what one can do ----------

    void PayMore()
    {
        var more = gift.Things.Where((_, place) => Grows(place)).Select(thing => thing * TimesMore).ToArray();
        World.The<DataFolder>().Together(() => { foreach (var thing in more) thing.Pay(); });
        Analytics.Instance.LogWatchVideoOtherLocationEvent("giftbarrewardpopup");
        times += TimesMore;
        video.Visible = false;
        Renew();
        var thanks = StackManager.Instance.Open<ThanksForWatchingPopup>("ThanksForWatchingPopup")!;
        thanks.coinValue = more.FirstOrDefault(thing => thing.Kind == GiftKind.Coin).Amount;
        thanks.powerValue = more.FirstOrDefault(thing => thing.Kind == GiftKind.HintPower).Amount;
        thanks.Then = GoOn;
    }

    /// <summary>On to the next level, if one has just been finished.</summary>
    void GoOn()
    {
        Close();
        LevelCompletedPopup.Instance?.OnNextLevelButtonPressed();
    }
}
