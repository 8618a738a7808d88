using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Game.Session;
using Windlings.Look;

namespace Windlings.Game.Menus;

/// <summary>Lets the player send a picture of a level to a friend, and ask for the way.</summary>
public sealed class StuckOnLevelPopup : Popup
{
    const double Shrink = .3;

    SKImage? screenImg;
    Control photo = null!;

    protected override Action Cross => Close;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (World.The<DataFolder>().ReadBytes(ShareScreen.FileName) is { } picture) screenImg = SKImage.FromEncodedData(picture);
    }

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        MinHeight = 500,
        First = [photo = Add("photo", new Picture(PaintPhoto, _ => 420) { Tall = true, Border = 40 })],
        Second = [.. Say("txtAskFriend"), Primary("share", "txtAsk", "share", OnShareButton)],
    };

    /// <summary>The screen of the level, cut off where it is longer. Without it the windling asks itself.</summary>
    void PaintPhoto(SKCanvas canvas, SKRect r)
    {
        float height = r.Height - 20, width = Math.Min(r.Width - 20, height * .84f);
        Photos.Print(canvas, SKRect.Create(r.MidX - width / 2, r.MidY - height / 2, width, height), (c, inside) =>
        {
            if (screenImg != null) Photos.Fill(c, screenImg, inside);
            else Backdrops.Stage(c, inside, Themes.Rainwood, 12, .6f, (k, s) =>
                Scenes.Friend(Themes.Rainwood, Feeling.Worried, "help")(k, new(s.MidX, s.MidY), s.Width * .3f));
        }, -3, 12);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        photo.Object.Scale = 1.1f;
        photo.Object.ScaleTo(1, Shrink).After(1).With(Ease.InOutSine);
        Report("clicked");
    }

    static void Report(string what) => Analytics.Instance.LogShareEvent(what, PlayKind.Current.Reached);

    void OnShareButton()
    {
        NativeShareController.Instance.Share(ShareScreen.FileName, title: "txtStuckShareHdr", message: $"{(Words)"txtStuckShareDesc"}");
        Report("done");
        Call(Close, .25);
    }

    /// <summary>On to the next level, for a video in the place of a friend's help.</summary>
    public void OnVideoAdCompletedRescueSkipLevel() =>
        UserProfile.Instance.BehindLoadingScreen(() => StackManager.Instance.ChangeTo("Gameplay"));

    protected override void OnDestroyed() => screenImg?.Dispose();
}
