using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A short word about an award that was reached, or other news. It lies over all windows and catches no touches.</summary>
public sealed class AchievementNotification : Drawn
{
    const double Stays = 2.5;
    const float High = 84;
    Words title, text;
    string? icon;

    public override float Reach => 30;

    /// <summary>Shows a word; one that is still there says the new one instead.</summary>
    /// <param name="icon">In place of the award's star.</param>
    public static void Show(Words title, Words text, string? icon = null)
    {
        var stack = StackManager.Instance.UICanvas;
        var toast = stack.Find(nameof(AchievementNotification))?.Get<AchievementNotification>()
            ?? stack.Add(nameof(AchievementNotification)).With(new AchievementNotification());
        (toast.title, toast.text, toast.icon) = (title, text, icon);
        toast.Changed();
        toast.Stay();
        UIAudioController.Instance.OnPlayAudioOneShot("Notification_Sound");
    }

    /// <summary>Long enough to be read, also for a word that takes the place of another.</summary>
    void Stay()
    {
        Object.Kill("stay");
        Object.FadeTo(1, .2).Named("stay");
        Object.FadeTo(0, .2).After(Stays).Named("stay").Then(Object.Destroy);
    }

    protected override void OnCreated()
    {
        Object.Layer = 1;
        Object.Kept = true;
        Arrange();
        LocaleManager.Instance.OnLocaleChangedEvent.Tell(this, _ => Changed());
        World.Resized.Tell(this, _ => Arrange());
        OrientationDetector.Instance.OnOrientationChanged.Tell(this, _ => Arrange());
        var there = Object.Position;
        Object.Position = there + new Vector2(0, 2 * High);
        Object.Alpha = 0;
        Object.MoveTo(there, .28).With(Ease.OutBack);
    }

    void Arrange()
    {
        var (room, scale) = Room.In(World.View, OrientationDetector.Instance.Lying);
        float top = room.Lying ? 24 : 130;
        Object.Place = new(new(.5f, 1), new(.5f, 1), new(.5f, 1), new(0, -top * scale), new(620, High), scale);
    }

    public override void Paint(SKCanvas canvas, Vector2 size) =>
        Widgets.Toast(canvas, size.X / 2, 0, title.ToString(), text.ToString(), PaintSign);

    void PaintSign(SKCanvas canvas, float x, float y, float size)
    {
        if (icon == null) Treasures.GoldStar(canvas, x, y, size);
        else Icons.Draw(canvas, icon, x, y, size * .8f, SKColors.White);
    }
}
