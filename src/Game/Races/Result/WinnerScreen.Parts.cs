using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>What is on it, and where: the two faces with all that belongs to them, and a sheet with league, gift and choices.</summary>
public sealed partial class WinnerScreen
{
    Control BackButton = null!, caption = null!, score = null!, rings = null!, crown = null!, heart = null!, me = null!, rival = null!;
    Control mySay = null!, theirSay = null!, sheet = null!, league = null!, badge = null!, gift = null!;
    Control aboutLeague = null!, aboutGift = null!, RematchButton = null!, PlayButton = null!, ChatButton = null!, btnShare = null!;
    SceneObject standing = null!;
    Purse purse = null!;
    float giftFill;

    protected override void Build()
    {
        BuildFaces();
        BackButton = Add("home", new IconButton("home") { Tapped = OnHomeButton, Closes = true });
        purse = Add("coins", new Purse { AtRight = true });
        BuildSheet();
        Rematch = Object.Add("Rematch").With(new Rematch { Changed = OnAnswer });
        Chat = Content.Add("emojis").With(new GameplayChat(() => IWon) { IsAnswered = () => Rematch.IsOpen, Covers = standing });
        ShowAnswers();
    }

    void BuildFaces()
    {
        Words outcome = IWon switch { 1 => "txtYouWon", -1 => "txtOpponentWins", _ => "txtMatchTied" };
        rings = Add("rings", new Picture((c, r) => Paper.Rings(c, r.MidX, r.MidY, r.Width / 2, Ui.Sun)));
        caption = Line("title", outcome, () => Lying ? 46 : 52);
        score = Line("score", Words.Plain($"{Result.Rounds.Player}-{Result.Rounds.Other}"), () => 34);
        score.Visible = Result.Rounds != default || Remote.multiplayer_NoOfRound > 1;
        me = Add("me", new UpdatePlayerInfo(isOtherPlayer: false));
        rival = Add("rival", new UpdatePlayerInfo(isOtherPlayer: true));
        crown = Add("crown", new Picture((c, r) => Treasures.Crown(c, r.MidX, r.MidY, r.Width)));
        heart = Add("heart", new Picture((c, r) => Widgets.Tag(c, r.MidX, r.MidY, "+1", r.Height, treasure: Treasures.Heart)));
        rings.Visible = crown.Visible = heart.Visible = false;
        mySay = Bubble("mine", () => Rematch.Mine);
        theirSay = Bubble("theirs", () => Rematch.Theirs);
    }

    Picture Line(string name, Words text, Func<float> size) =>
        Add(name, new Picture((c, r) => Duel.Say(c, r, text.ToString(), size(), atNight: !Lying)) { Border = 60 });

    Picture Bubble(string name, Func<Answer> answer) => Add(name, new Picture((c, r) =>
        Pointers.Say(c, r, new(r.MidX, r.Bottom + 100),
            new Words(answer() == Answer.Gone ? "txt_cantplayAgain" : "txtPlayAgain").ToString())));

    void BuildSheet()
    {
        var mood = IWon switch { 1 => Day.RibbonHead, -1 => Night.RibbonTail, _ => Ui.Sun };
        sheet = Add("paper", new Picture((c, r) => Widgets.Panel(c, r, mood)) { Border = 72 });
        standing = Content.Add("standing");
        league = standing.Add("league", new Picture((c, r) => PaintWell(c, r, "txtLeague")));
        badge = standing.Add("badge", new setPlayerLeague(Result) { Risen = OnLeagueRisen });
        aboutLeague = standing.Add("aboutLeague", new IconButton("info") { Tapped = () => Stack.SpawnUIScreen("LeagueInfoPopup") });
        giftFill = Result.GiftBefore;
        gift = standing.Add("gift", new Picture(PaintGift));
        aboutGift = standing.Add("aboutGift", new IconButton("info") { Tapped = () => Stack.SpawnUIScreen("GiftboxInfoPopup") });
        RematchButton = Next("again", "txtRaceAgain", "retry", "txtForHeart", () => Rematch.OnRematchBtnPressed());
        PlayButton = Next("another", "txtNewRace", "versus", "txtWithOther", OnNewOpponentBtnPressed);
        ChatButton = Second("chat", "txtChat", "mail", () => Chat.OnEmojiBtn());
        ChatButton.Visible = GameplayChat.IsEnabled;
        btnShare = Second("share", "txtShare", "share", OnShareBtn);
        btnShare.Visible = IWon == 1;
    }

    Button Next(string name, Words text, string icon, Words note, Action tapped) =>
        standing.Add(name, new Button(text, Tone.Primary, icon) { Note = note, Tapped = tapped, Side = 8, Delay = 0 });

    void OnHomeButton()
    {
        Chat.OnEmojioff();
        Close();
    }

    static void PaintWell(SKCanvas canvas, SKRect r, Words name)
    {
        Widgets.Well(canvas, r, 28);
        Text.Draw(canvas, name.ToString(), r.Left + 142, r.MidY - 34, 22, Ui.Ink, SKTextAlign.Left, Weight.Black, r.Width - 150);
    }

    void PaintGift(SKCanvas canvas, SKRect r)
    {
        PaintWell(canvas, r, "txtGift");
        Treasures.Gift(canvas, r.Left + 72, r.MidY - 16, 92, Gifts.Papers[4]);
        Widgets.Progress(canvas, new(r.Left + 22, r.Bottom - 36, r.Left + 122, r.Bottom - 18),
            giftFill, Day.RibbonTail, Day.RibbonHead);
    }

    /// <summary>
    /// The yellow place holds the rematch, grey while it can't be had, and a new race once it is off and a heart is left.
    /// </summary>
    void ShowAnswers()
    {
        foreach (var (bubble, answer) in ((Control, Answer)[])[(mySay, Rematch.Mine), (theirSay, Rematch.Theirs)])
        {
            if (answer == Answer.None) bubble.Visible = false;
            else if (!bubble.Visible) PopUp(bubble);
            bubble.Refresh();
        }
        PlayButton.Visible = Rematch.IsOff && RaceGate.HasHeart;
        (RematchButton.Visible, RematchButton.Enabled) = (!PlayButton.Visible, Rematch.IsOpen);
    }

    // ---------- places ----------

    protected override void Arrange()
    {
        base.Arrange();
        BackButton.Put(new SKPoint(72, Bar).Around(72));
        purse.Put(Room.Width - 36, Bar);
        PutFaces(Lying ? At(340, 384) : At(360, 452));
        PutSheet(Lying ? At(966, 406).Around(556, 516) : At(360, 946).Around(664, 480));
    }

    void PutFaces(SKPoint middle)
    {
        SKPoint Up(SKPoint point, float by) => point with { Y = point.Y - by };
        var (big, small, aside) = Lying ? (204, 168, new SKPoint(140, 0)) : (226, 184, new SKPoint(165, 0));
        SKPoint mine = middle - aside, theirs = middle + aside, winner = IWon == 1 ? mine : theirs;
        caption.Put(Up(middle, Lying ? 246 : 286).Around(Lying ? 440 : 640, 64));
        score.Put(middle.Around(76, 44));
        me.Put(mine.Around(IWon == 1 ? big : small));
        rival.Put(theirs.Around(IWon == -1 ? big : small));
        rings.Put(winner.Around(big * 2.05f));
        crown.Put(Up(winner, big * .56f).Around(108));
        heart.Put(Up(mine, -big / 2 - 66).Around(124, 44));
        mySay.Put(Up(mine, IWon == 1 ? big * .56f + 62 : 146).Around(208, 60));
        theirSay.Put(Up(theirs, IWon == -1 ? big * .56f + 62 : 146).Around(208, 60));
        Chat.Emoji_MePlayer.Put(Up(middle, 96) - new SKPoint(6, 0), 88, mine);
        Chat.Emoji_Opponent.Put(Up(middle, -4) + new SKPoint(6, 0), 88, theirs);
    }

    void PutSheet(SKRect paper)
    {
        sheet.Put(paper);
        var inner = SKRect.Inflate(paper, -28, -28);
        var wells = inner with { Bottom = inner.Top + (Lying ? 176 : 160) };
        new Side(league, gift).Put(wells);
        badge.Put(new SKPoint(league.Area.Left + 74, wells.MidY).Around(108));
        aboutLeague.Put(new SKPoint(league.Area.Left + 172, wells.MidY + 22).Around(58));
        aboutGift.Put(new SKPoint(gift.Area.Left + 172, wells.MidY + 22).Around(58));
        var next = SKRect.Create(inner.Left, wells.Bottom + (Lying ? 40 : 34), inner.Width, 112);
        RematchButton.Put(next);
        PlayButton.Put(next);
        var more = inner with { Top = inner.Bottom - 88, Bottom = inner.Bottom - 8 };
        new Side(ChatButton, btnShare).Put(more);
        Chat.PutPanel(new(paper.Left + 12, paper.Top + 12, paper.Right - 12, more.Top - 28));
    }
}
