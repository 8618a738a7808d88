using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>The framed photo as a print, and the way into its maze.</summary>
public sealed class OwnPuzzleFinalPopup : Popup
{
    readonly SKImage photoImage = UserProfile.Instance.ownPuzzleTexture!;

    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        MinHeight = 480,
        First = [Add("scene", new Picture((c, r) => Backdrops.Stage(c, r, Themes.Dawn, 28, .60f, PaintPrint), _ => 440) { Tall = true })],
        Second = [.. Say("txtFinePhoto"), Primary("play", "txtPlay", "play", PhotoMaze.Start).After(0)],
    };

    void PaintPrint(SKCanvas canvas, SKRect stage)
    {
        var print = SKRect.Inflate(stage, -36, -36).AspectFit(new SKSize(Framing.Frame.X, Framing.Frame.Y));
        Photos.Print(canvas, SKRect.Inflate(print, 10, 10), (c, r) => Photos.Fill(c, photoImage, r));
    }
}
