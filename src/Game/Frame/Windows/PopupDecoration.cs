using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>Petals burst out behind what is celebrated, and sink. They fly all over the screen below, so that is kept as a picture meanwhile.</summary>
sealed class PopupDecoration : Drawn
{
    SceneObject? screen;
    float seconds;

    /// <summary>A burst beside the middle still sinks to the window's edge.</summary>
    public override float Reach => Object.Position.Length();

    protected override void OnCreated()
    {
        var windows = StackManager.Instance.UICanvas.Children;
        screen = windows.TakeWhile(o => !Object.IsBelow(o)).LastOrDefault(o => o.IsShown && o.Get<Window>() is not (null or Popup));
        if (screen != null) screen.Kept = true;
        Object.Number(Petals.Seconds, 0, Petals.Seconds, now => { seconds = now; Changed(); }).Then(Object.Destroy);
    }

    protected override void OnDestroyed()
    {
        if (screen != null) screen.Kept = false;
    }

    public override void Paint(SKCanvas canvas, Vector2 size) => Petals.Burst(canvas, new(0, 0, size.X, size.Y), seconds);
}
