using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>A league that the player has never been in. Its coins were booked with the win; a video brings as many again.</summary>
public sealed class levelUpScreen : Window
{
    readonly int UserLeagueNo = League.Of(UserProfile.Instance.GetUserRank(isPreUserRank: false));
    readonly int coinValue = RemoteConfig.Instance.remoteConfigData.multiplayer_LevelUP_CoinValue;

    Control rings = null!, medal = null!, title = null!, welcome = null!, won = null!, go = null!, video = null!;
    SceneObject veil = null!;
    Purse purse = null!;
    int curValue;

    protected override void OnCreated()
    {
        veil = Object.Add("BlackBg");
        veil.With(new Picture((c, r) => c.DrawRect(SKRect.Inflate(r, 2, 2), Paper.Fill(Ui.Veil.WithAlpha(240)))));
        veil.With(new Catch());
        base.OnCreated();
    }

    protected override void Build()
    {
        curValue = coinValue;
        var light = Leagues.Colour(UserLeagueNo).Mix(SKColors.White, .35f);
        rings = Add("rings", new Picture((c, r) => Paper.Rings(c, r.MidX, r.MidY, r.Width / 2, light)));
        medal = Add("medal", new Picture((c, r) => Leagues.Medal(c, r.MidX, r.MidY, r.Width, UserLeagueNo)) { Border = 100 });
        title = Line("title", "txtStronger", 48, Weight.Black);
        welcome = Line("welcome", new("txtWelcomeLeague", UserLeagueNo, League.Name(UserLeagueNo)), 26, Weight.Bold);
        won = Add("won", new Picture((c, r) =>
            Widgets.Amount(c, r.MidX, r.MidY, 46, $"+{curValue}", Treasures.Coin, SKColors.White)));
        go = Primary("continue", "txtGoOn", "arrow", Close).After(0);
        var watch = this.ForVideo(AdPlacement.NotDefine, PayAgain, pause: true);
        video = Second("video", new("txtWatchFor", coinValue), "video", watch, tone: Tone.Secondary);
        purse = Add("coins", new Purse());
    }

    Picture Line(string name, Words text, float size, Weight weight) => Add(name, new Picture((c, r) =>
        Text.Draw(c, text.ToString(), r.MidX, r.MidY, size, SKColors.White, weight: weight, maxWidth: r.Width)));

    protected override void Arrange()
    {
        var middle = new SKPoint(Room.MidX, Room.MidY);
        SKPoint star = middle + (Lying ? new SKPoint(-280, 0) : new(0, -170)),
            words = middle + (Lying ? new SKPoint(280, -140) : new(0, 120));
        float width = Lying ? 540 : 640;
        rings.Put(star.Around(Lying ? 760 : 800));
        medal.Put((star - new SKPoint(0, 20)).Around(340));
        title.Put((words - new SKPoint(0, Lying ? 52 : 584)).Around(width, 60));
        welcome.Put(words.Around(width, 40));
        won.Put((words + new SKPoint(0, 74)).Around(300, 60));
        go.Put((words + new SKPoint(0, 198)).Around(480, 102));
        video.Put((words + new SKPoint(0, 310)).Around(480, 80));
        purse.Put(36, Lying ? 68 : 76);
    }

    protected override void OnOpened() => Run(Celebrate());

    IEnumerator<Wait> Celebrate()
    {
        purse.Await(coinValue);
        Object.Alpha = medal.Object.Scale = rings.Object.Scale = 0;
        Object.FadeTo(1, .25);
        yield return 1;
        medal.Object.ScaleTo(1, .5).With(Ease.OutBack);
        rings.Object.ScaleTo(1, .6).With(Ease.OutCubic);
        yield return .3;
        var petals = Object.Add("petals");
        petals.Order = veil.Order + 1;
        petals.With(new PopupDecoration());
        yield return .3;
        purse.Receive(won.Object.OnCanvas);
    }

    void ShowWon(int coins)
    {
        curValue = coins;
        won.Refresh();
    }

    /// <summary>Counts up to the reward. At present it stands there from the start.</summary>
    public void IncrementCoinEffect(int coin) => Object.Number(.5, coin, coinValue, coins => ShowWon((int)coins)).After(.5);

    public override void Depart() => Fade(Object);

    void PayAgain()
    {
        UserProfile.Instance.UpdateTotalCoin(coinValue, CoinType.freeCoins, false);
        video.Visible = false;
        ShowWon(2 * coinValue);
        var thanks = StackManager.Instance.Open<ThanksForWatchingPopup>("ThanksForWatchingPopup")!;
        (thanks.coinValue, thanks.Then) = (coinValue, Close);
    }
}
