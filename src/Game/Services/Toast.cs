using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Services;

/// <summary>Says at the foot of the screen that something was done, and goes by itself. It catches no touches.</summary>
sealed class Toast(Words text, string icon) : Drawn
{
    const double Stays = 2.5;

    public override float Reach => 30;

    /// <summary>Nothing new comes while one of that name is still there.</summary>
    public static void Show(SceneObject over, string name, Words text, string icon = "check")
    {
        if (over.Find(name) == null) over.Add(name).With(new Toast(text, icon));
    }

    protected override void OnCreated()
    {
        (Object.Layer, Object.Kept, Object.Alpha) = (1, true, 0);
        Arrange();
        World.Resized.Tell(this, _ => Arrange());
        Object.FadeTo(1, .2).Then(() => Object.FadeTo(0, .2).After(Stays).Then(Object.Destroy));
    }

    void Arrange()
    {
        var (room, scale) = Room.In(World.View, OrientationDetector.Instance.Lying);
        Object.Place = new(new(.5f, 0), new(.5f, 0), new(.5f, 0), new(0, (room.Lying ? 16 : 40) * scale), new(680, 64), scale);
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        float width = Math.Min(size.X, Text.Measure($"{text}", 23, Weight.Black) + 110);
        var card = SKRect.Create((size.X - width) / 2, 0, width, size.Y);
        Paper.Shadow(canvas, card, 28, 8, Ui.Shadow);
        Widgets.Well(canvas, card, 28, Ui.Ink);
        Widgets.Caption(canvas, card.MidX, card.MidY, 23, SKColors.White, $"{text}", icon, maxWidth: width - 40);
    }
}
