using SkiaSharp;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A message for the makers. It stands on no stack: its owner shows it, and its button hides it.</summary>
public sealed class popUpScript : Popup
{
    public string popupTxt { get; set { field = value; Renew(); } } = "";

    /// <summary>Where the button leads, once.</summary>
    public string url { get; set; } = "";

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Calm,
        First = [Note(Words.Live(() => Words.Plain(popupTxt))), Primary("ok", "txtAllRight", "check", onOkBtnPressed)],
    };

    void onOkBtnPressed()
    {
        Object.Active = false;
        if (url != "") World.Device.OpenLink(url);
        url = "";
    }
}

/// <summary>Tells the makers what is under way, for as long as its owner shows it.</summary>
public sealed class ToastScript : Control
{
    public string popupTxt { get; set { field = value; Refresh(); } } = "";

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        Widgets.Well(canvas, r, 28, Ui.Ink);
        Text.Draw(canvas, popupTxt, r.MidX, r.MidY, 24, SKColors.White, maxWidth: r.Width - 48);
    }
}
