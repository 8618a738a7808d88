using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Session;
using Windlings.Look;

namespace Windlings.Game.Play;

/// <summary>The windling slides in circles. Everything is veiled but the button that begins again; it swells until it is pressed.</summary>
public sealed class IceStuckPopupScript : Window
{
    Control halo = null!, bubble = null!, again = null!;
    SKPoint beak;

    protected override void OnCreated()
    {
        var veil = AddVeil();
        veil.Alpha = 0;
        veil.FadeTo(1, .3);
        base.OnCreated();
    }

    protected override void Build()
    {
        halo = Add("halo", new Picture(Shine) { Border = 40 });
        bubble = Add("bubble", new Picture(Say) { Border = 60 });
        again = Add("again", new ActionButton("txtAgain", "retry") { Tapped = Gameplay.Instance!.OnResetButton, Gate = 3, Border = 40 });
        again.Object.ScaleTo(1.2f, .3).BackAndForth();
    }

    protected override void Arrange()
    {
        var button = Gameplay.Instance!.Hud.Again.Area;
        var box = Lying ? SKRect.Create(button.Left - 560, button.Top - 42, 500, 176) : SKRect.Create(40, button.Top - 252, 600, 174);
        beak = new(button.MidX - box.Left, button.MidY - box.Top);
        halo.Put(button);
        again.Put(button);
        bubble.Put(box);
    }

    static void Shine(SKCanvas canvas, SKRect r)
    {
        foreach (float far in (float[])[34, 18]) canvas.DrawRoundRect(SKRect.Inflate(r, far, far), 30 + far, 30 + far, Paper.Fill(SKColors.White.Alpha(.16f)));
    }

    void Say(SKCanvas canvas, SKRect r)
    {
        var board = Gameplay.Instance!.Board;
        Words text = "txtIceStuck";
        Pointers.Bubble(canvas, r, text.Heading.ToString(), text.Note.ToString(), beak,
            (c, p, size) => Shapes.Draw(c, board.Kind, p.X, p.Y, size * .86f, board.Theme, -10, Feeling.Worried));
    }
}
