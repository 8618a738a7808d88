using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Game.Services;

/// <summary>Keeps a picture of the whole window, for a player who wants to ask friends for the way.</summary>
public sealed class ShareScreen : Singleton<ShareScreen>
{
    public const string FileName = "CapturedScreen.png";

    Errand? encoding;

    public void CaptureAndShareScreen() => Run(CaptureScreenShot());

    IEnumerator<Wait> CaptureScreenShot()
    {
        yield return Wait.Frame;
        var screen = World.View.Capture();
        encoding?.Cancel();     // the later picture is the one that stays
        encoding = Compute(() =>
        {
            using (screen)
            using (var png = screen.Encode(SKEncodedImageFormat.Png, 100))
                return png.ToArray();
        }, png =>
        {
            if (png.Succeeded) World.The<DataFolder>().Write(FileName, png.Answer);
        });
    }
}

/// <summary>What a control can be given to take that picture.</summary>
public sealed class uiscreen : Behaviour
{
    public void ScreenCapture() => ShareScreen.Instance.CaptureAndShareScreen();
    public void ScreenAreaCapture() { }
}
