using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Session;

/// <summary>Points at one button of another window and says what it is for. Everything else is veiled until the player presses it or says no.</summary>
public sealed class HelpTipsPopup : Window
{
    const int Bright = 10, Front = 11;

    Control target = null!, bubble = null!, hand = null!;
    Control? later;
    Action? own;
    Words text;
    string known = "";
    SKPoint beak;

    /// <param name="helpNo">7 points at the looks, 101 at the first level, 1 only points.</param>
    public void OnPlayHelpTip(int helpNo, Control targetObject)
    {
        (target, own) = (targetObject, targetObject.Tapped);
        (text, known) = helpNo switch
        {
            7 => ("txtMazeHelp1", "OnCustomizeHelpTip"),
            101 => ("txtMazeHelp2", "OnClassicEpisodeHelpTip"),
            _ => (default(Words), "MainMenuTips"),
        };
        target.Object.Layer = Bright;
        target.Tapped = () =>
        {
            Leave();
            own?.Invoke();
        };
        if (helpNo == 7) later = Add("later", new Button("txtNotNow", Tone.Quiet) { Tapped = Leave });
    }

    bool leaves;

    /// <summary>The back key doesn't answer for the player.</summary>
    public override bool AllowsBack() => leaves;

    void Leave()
    {
        leaves = true;
        Close();
    }

    protected override void OnCreated()
    {
        var veil = Object.Add("BlackBg");
        veil.With(new Picture((c, r) => c.DrawRect(SKRect.Inflate(r, 2, 2), Paper.Fill(Ui.Veil))));
        veil.With(new Catch());
        base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        World.The<Preferences>().SetInt(known, 1);
        if (!target.Object.Exists) return;
        target.Object.Layer = 0;
        target.Tapped = own;
    }

    protected override void Build()
    {
        bubble = Add("bubble", new Picture((c, r) => Pointers.Bubble(c, r, text.Heading.ToString(), text.Note.ToString(), beak, below: later == null ? 0 : 76)) { Border = 60 });
        hand = Add("hand", new Picture((c, r) => Pointers.Hand(c, r.MidX + 22, r.MidY + 20, 50)) { Border = 90 });
        hand.Object.ScaleTo(1.05f, .4).With(Ease.InOutSine).BackAndForth();
        bubble.Visible = text.ToString() != "";
        later?.Object.ToFront();
        Content.Layer = Front;
    }

    protected override void Arrange()
    {
        var at = (target.Object.OnCanvas - Content.OnCanvas) / Content.Zoom * new Vector2(1, -1) + new Vector2(Room.MidX, Room.MidY);
        float high = later == null ? 170 : 230, left = Math.Clamp(at.X - 260, 40, Room.Width - 560);
        var box = SKRect.Create(left, at.Y - 92 - high, 520, high);
        beak = new(at.X - box.Left, at.Y - box.Top);
        bubble.Put(box);
        later?.Put(new(box.Left + 28, box.Bottom - 84, box.Right - 28, box.Bottom - 18));
        hand.Put(SKRect.Create(at.X - 40, at.Y - 40, 80, 80));
    }
}
