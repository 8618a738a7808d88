using SkiaSharp;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A message for the makers. It stands on no stack: its owner shows it, and its button hides it.</summary>
public sealed class popUpScript : SmallWindow
{
    /// <summary>Its first line is the title.</summary>
    public string popupTxt { get; set { field = value; Renew(); } } = "";

    /// <summary>Where the button leads, once.</summary>
    public string url { get; set; } = "";

    protected override string Caption => Words.Plain(popupTxt).Heading.ToString();
    protected override float Width => 480;

    protected override IPart[] Fill() =>
        [Sentences("text", () => Words.Plain(popupTxt).Note.ToString()), Add("ok", new DeskKey(null, "All right", onOkBtnPressed))];

    public override bool Confirm()
    {
        onOkBtnPressed();
        return true;
    }

    void onOkBtnPressed()
    {
        Dismiss();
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
        canvas.DrawRoundRect(r, r.Height / 2, r.Height / 2, Paper.Fill(Ui.Ink));
        Text.Draw(canvas, popupTxt, r.MidX, r.MidY, 18, SKColors.White, maxWidth: r.Width - r.Height);
    }
}
