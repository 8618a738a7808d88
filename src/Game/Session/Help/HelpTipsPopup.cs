using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Session;

/// <summary>
/// Points at one button of another window and says what it is for. Everything else is veiled until the player presses it or says no.
/// </summary>
public sealed class HelpTipsPopup : Window
{
    const float Wide = 520, Gap = 30;

    Window below = null!;
    Control target = null!, cover = null!, hand = null!;
    HelpInfoPanel? panel;
    OtherObject lifted;
    Tip currentHelp;
    bool isButtonClicked;

    /// <param name="tip">What it says. Without a text of its own it only points.</param>
    public void OnPlayHelpTip(Tip tip, Control targetObject)
    {
        currentHelp = tip;
        below = StackManager.Instance.UICanvas.Children.First(targetObject.Object.IsBelow).Get<Window>()!;
        PointAt(targetObject);
    }

    void PointAt(Control button)
    {
        target = button;
        lifted = OtherObject.Lift(target.Object);
    }

    /// <summary>The back key means "Not now", where one may say so.</summary>
    public override bool AllowsBack() => isButtonClicked || panel?.Skip != null;

    void OnTargetClicked()
    {
        OnCloseButton();
        target.Tapped?.Invoke();
    }

    void OnCloseButton()
    {
        isButtonClicked = true;
        Close();
    }

    protected override void OnCreated()
    {
        var veil = AddVeil();
        veil.Alpha = 0;
        veil.FadeTo(1, .16);
        base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        UserProfile.Instance.SetGiven(currentHelp);
        lifted.PutBack();
    }

    protected override void Build()
    {
        // Fingers and keys reach only the window in front, so this one takes the tap for the button.
        cover = Add("target", new Card((c, r, press) => { if (press.HasFocus) Widgets.Focus(c, r, 26); }) { Tapped = OnTargetClicked });
        hand = Add("hand", new Picture((c, r) => Pointers.Hand(c, r.MidX + 24, r.MidY - 14, 46, turn: -56)) { Border = 90 });
        hand.Object.ScaleTo(1.05f, .4).With(Ease.InOutSine).BackAndForth();
        Content.Layer = OtherObject.Front;
        panel = currentHelp switch
        {
            Tip.OnCustomizeHelpTip => new("txtMazeHelp1") { Skip = OnCloseButton },
            Tip.OnClassicEpisodeHelpTip => new("txtMazeHelp2"),
            _ => null,
        };
        if (panel == null) return;
        Add("bubble", panel).Object.Alpha = 0;
        panel.Object.FadeTo(1, .15).After(.25);
    }

    protected override void Arrange()
    {
        if (!target.Object.Exists && below.Find(target.Object.Name) is { } anew) PointAt(anew);     // the map makes its levels anew when it turns
        var (from, to) = (InRoom(default), InRoom(target.Object.Size));
        var button = new SKRect(from.X, from.Y, to.X, to.Y);
        cover.Put(button);
        hand.Put(SKRect.Create(button.MidX - 40, button.MidY - 40, 80, 80));
        if (panel == null) return;
        float high = panel.Height(Wide), top = button.Top - Gap - high;
        if (top < Gap) top = button.Bottom + 2 * Gap;
        panel.Put(SKRect.Create(Math.Clamp(button.MidX - Wide / 2, 40, Room.Width - 40 - Wide), top, Wide, high), new(button.MidX, button.MidY));
    }

    Vector2 InRoom(Vector2 onTarget) => (target.Object.ToCanvas(onTarget) - Content.ToCanvas(default)) / Content.Zoom * new Vector2(1, -1);
}
