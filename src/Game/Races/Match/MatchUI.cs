using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Session;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>
/// What stands round the board of a race: the two faces and what they say, the clock, the pause that is the way out. Over it come the
/// count and the banners.
/// </summary>
public sealed class MatchUI(Gameplay play) : Behaviour
{
    Control pause = null!, me = null!, rival = null!, talk = null!, veil = null!, banner = null!;
    (Words Text, bool ForRival) news;

    public TimerManag Clock { get; private set; } = null!;

    // These come with the race; a level that one plays alone doesn't make them.
    public GameplayChat Chat { get; private set; } = null!;
    public GameCountdown? Countdown { get; private set; }

    protected override void OnCreated()
    {
        pause = Object.Add("matchPause", play.PauseButton());
        Clock = Object.Add("matchClock", new TimerManag(play));
    }

    public void Begin(GamePlayContoller match)
    {
        Object.Active = true;
        Object.Find("race")?.Destroy();
        var race = Object.Add("race");
        me = race.Add("me", new UpdatePlayerInfo(isOtherPlayer: false) { Ribbon = () => play.Board.Theme });
        rival = race.Add("rival", new UpdatePlayerInfo(isOtherPlayer: true) { Ribbon = () => play.Board.Theme.ForRival() });
        Chat = race.Add("chat").With(new GameplayChat(() => match.IMWinner) { When = () => play.IsPlaying });
        talk = race.Add("emoji", new Card(PaintTalk) { When = () => play.IsPlaying, Tapped = Chat.OnEmojiBtn });
        talk.Visible = GameplayChat.IsEnabled;
        Countdown = race.Add("GameCountdown").With(new GameCountdown());
        veil = race.Add("bannerVeil", new Shade(.35f));
        banner = race.Add("banner", new Picture(PaintBanner) { Border = 60 });
        veil.Visible = banner.Visible = false;
        Clock.Wind();
        StackManager.Instance.OnScreenStatusChangedEvent.Tell(Chat, _ => Chat.OnEmojioff());
        OrientationDetector.Instance.OnOrientationChanged.Tell(Chat, _ => Chat.OnEmojioff());
    }

    /// <summary>The race is over, perhaps before it has begun.</summary>
    public void End()
    {
        Clock.Visible = Countdown!.Object.Active = false;
        Chat.OnEmojioff();
    }

    public void Arrange(Room room)
    {
        bool lying = room.Lying;
        pause.Put(SKRect.Create(36, lying ? 36 : 40, 72, 72));
        Clock.Put(lying ? SKRect.Create(room.Width - 182, 32, 128, 128) : SKRect.Create(room.MidX - 58, 46, 116, 116));
        if (Countdown == null) return;

        float size = lying ? 132 : 96;
        SKPoint mine = lying ? new(118, 300) : new(84, 176), theirs = mine with { X = room.Width - mine.X };
        me.Put(mine.Around(size));
        rival.Put(theirs.Around(size));
        SKPoint bubble = lying ? new(0, 186) : new(150, 4);
        Chat.Emoji_MePlayer.Put(mine + bubble, lying ? 104 : 92, mine);
        Chat.Emoji_Opponent.Put(theirs + bubble with { X = -bubble.X }, lying ? 104 : 92, theirs);

        talk.Put(new SKPoint(lying ? 118 : room.MidX, room.Height - 106).Around(94));
        Chat.PutPanel(lying ? SKRect.Create(210, room.Height - 414, 480, 356)
            : SKRect.Create(room.MidX - 290, room.Height - 568, 580, 364));
        var middle = new SKPoint(room.MidX, room.MidY);
        Countdown.Arrange(room.Area, middle);
        veil.Put(room.Area);
        banner.Put(middle.Around(620, 120));
    }

    static void PaintTalk(SKCanvas canvas, SKRect r, Press press) =>
        Widgets.IconButton(canvas, r.MidX, r.MidY, r.Width, (c, x, y, _) => Emojis.Draw(c, 1, x, y, 74), press: press);

    /// <summary>A banner across the board, in the colours of the one it speaks of.</summary>
    public void Announce(Words text, bool forRival)
    {
        news = (text, forRival);
        if (!veil.Visible) (veil.Object.Alpha, veil.Visible) = (0, true);
        veil.Object.FadeTo(1, .16);
        (banner.Object.Scale, banner.Visible) = (.6f, true);
        banner.Object.ScaleTo(1, .28).With(Ease.OutBack);
        banner.Refresh();
    }

    void PaintBanner(SKCanvas canvas, SKRect r)
    {
        var (theme, shape) = news.ForRival ? (play.Board.Theme.ForRival(), Shapes.Kind.Drop) : (play.Board.Theme, play.Board.Kind);
        Duel.Banner(canvas, r.MidX, r.MidY, news.Text.ToString(), theme, shape, r.Width);
    }
}
