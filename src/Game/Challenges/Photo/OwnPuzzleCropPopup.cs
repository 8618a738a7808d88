using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Challenges;

/// <summary>The player frames the photo that was chosen: drags, zooms, turns and mirrors it.</summary>
public sealed class OwnPuzzleCropPopup : FullScreen
{
    const string HelpDone = "ZoomINOUTHelpDone";

    readonly SKImage photo = UserProfile.Instance.ownPuzzleTexture!;
    PinchForCrop view = null!;
    Control close = null!, heading = null!, turn = null!, mirror = null!, done = null!, helpObj = null!;

    protected override void Build()
    {
        var ground = Object.Add("ground");
        ground.Order = 0;
        ground.With(new Picture((c, r) => c.DrawRect(SKRect.Inflate(r, 2, 2), Paper.Fill(Ui.Night))));
        ground.With(new Catch());

        view = Add("photo", new PinchForCrop(photo) { Handled = OnHelpDisable, Border = 0 });
        close = Add("close", new IconButton("close") { Tapped = WithoutHelp(Close), Closes = true });
        heading = Add("title", new Picture(PaintHeading));
        turn = Tool("turn", "txtTurn", "retry", () => view.Framing = view.Framing.Turned());
        mirror = Tool("mirror", "txtMirror", "mirror", () => view.Framing = view.Framing.Mirrored());
        done = Add("done", new Button("txtDone", Tone.Primary, "check") { Tapped = WithoutHelp(OnDoneButton), Closes = true, Side = 8 });
        helpObj = Add("help", new Picture(PaintHelp) { Border = 72 });
        helpObj.Visible = World.The<Preferences>().GetInt(HelpDone) == 0;
        this.MindBanner();
    }

    Card Tool(string name, Words text, string icon, Action tapped) => Add(name, new Card((c, r, press) =>
    {
        Widgets.IconButton(c, r.MidX, r.Top + 42, 84, icon, press: press);
        Text.Draw(c, text.ToString(), r.MidX, r.Top + 110, 20, SKColors.White, maxWidth: r.Width);
    })
    { Tapped = WithoutHelp(tapped) });

    protected override void Arrange()
    {
        float x = Room.MidX, y = Lying ? Room.MidY - BannerRoom.Height / 2 : Room.MidY - 80;
        view.Put(Room.Area);
        view.FrameMiddle = new(x, y);
        helpObj.Put(SKRect.Create(x - 220, y - 110, 440, 240));
        close.Put(SKRect.Create(36, Lying ? 32 : 40, 72, 72));
        heading.Put(Lying ? new(36, 144, x - 300, 400) : new SKRect(124, 38, Room.Width - 76, 170));
        turn.Put(Lying ? SKRect.Create(x + 300, y - 112, 140, 126) : SKRect.Create(x - 318, y + 498, 150, 126));
        mirror.Put(Lying ? SKRect.Create(x + 450, y - 112, 140, 126) : SKRect.Create(x + 168, y + 498, 150, 126));
        done.Put(Lying ? SKRect.Create(x + 310, y + 226, 294, 104) : SKRect.Create(x - 154, y + 496, 308, 98));
    }

    void PaintHeading(SKCanvas canvas, SKRect r)
    {
        Words text = "txtYourPhoto";
        var (x, align) = Lying ? (r.Left, SKTextAlign.Left) : (r.MidX, SKTextAlign.Center);
        Text.Draw(canvas, text.Heading.ToString(), x, r.Top + 24, 38, SKColors.White, align, Weight.Black, r.Width);
        Text.Paragraph(canvas, text.Note.ToString(), x, r.Top + 52, r.Width, 21, SKColors.White, align);
    }

    static void PaintHelp(SKCanvas canvas, SKRect r)
    {
        Words text = "txtZoomTip";
        Widgets.Panel(canvas, r, Moods.Ask, 34);
        Pointers.Hand(canvas, r.MidX + 18, r.Top + 40, 44);
        Pointers.Hand(canvas, r.MidX - 18, r.Top + 40, 44, mirrored: true);
        Text.Draw(canvas, text.Heading.ToString(), r.MidX, r.Bottom - 68, 24, Ui.Ink, weight: Weight.Black, maxWidth: r.Width - 32);
        Text.Draw(canvas, text.Note.ToString(), r.MidX, r.Bottom - 36, 21, Ui.InkSoft, maxWidth: r.Width - 32);
    }

    Action WithoutHelp(Action then) => () =>
    {
        OnHelpDisable();
        then();
    };

    void OnHelpDisable()
    {
        World.The<Preferences>().SetInt(HelpDone, 1);
        helpObj.Visible = false;
    }

    void OnDoneButton()
    {
        UserProfile.Instance.ownPuzzleTexture = view.Cut();
        Close();
        StackManager.Instance.SpawnUIScreen("OwnPuzzleFinalPopup");
    }

    /// <summary>The collector doesn't see how large a photo is, and would leave many of them lying.</summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (photo != World.Get<UserProfile>()?.ownPuzzleTexture) photo.Dispose();
    }
}
