using System.Numerics;
using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>The window in pixels, and the part of it that no notch or rounded corner hides.</summary>
public static class ScreenManager
{
    static View View => World.Current.View;

    /// <summary>Measured from the upper left corner.</summary>
    public static SKRect GetSafeArea() => View.Free.IsEmpty ? SKRect.Create(View.Pixels) : View.Free;

    public static int GetScreenWidth(bool safeWidth) => safeWidth ? (int)GetSafeArea().Width : View.Pixels.Width;
    public static int GetScreenHeight(bool safeHeight) => safeHeight ? (int)GetSafeArea().Height : View.Pixels.Height;

    // How much is hidden at each edge.
    public static int GetSafeAreaLeft() => (int)GetSafeArea().Left;
    public static int GetSafeAreaRight() => GetScreenWidth(false) - GetScreenWidth(true) - GetSafeAreaLeft();
    public static int GetSafeAreaTop() => (int)GetSafeArea().Top;
    public static int GetSafeAreaBottom() => GetScreenHeight(false) - GetScreenHeight(true) - GetSafeAreaTop();

    /// <summary>How many times as slender the window is as its safe area.</summary>
    public static float GetChangedAspect()
    {
        var (window, safe) = (View.Pixels, GetSafeArea());
        float upright = (float)window.Height / window.Width / (safe.Height / safe.Width);
        return window.Height > window.Width ? upright : 1 / upright;
    }

    /// <summary>
    /// The safe area in shares of the window, from its lower left corner. Lying, the right gives up as much more as the left hides.
    /// </summary>
    public static (Vector2 Min, Vector2 Max) GetSafeAreaCameraRect()
    {
        var safe = GetSafeArea();
        var window = new Vector2(View.Pixels.Width, View.Pixels.Height);
        float right = OrientationDetector.Instance.Lying ? safe.Right - safe.Left : safe.Right;
        return (new Vector2(safe.Left, window.Y - safe.Bottom) / window, new Vector2(right, window.Y - safe.Top) / window);
    }
}

/// <summary>Keeps an object that fills the canvas out of what the screen's edges hide.</summary>
public sealed class iPhoneXSafeArea : PerOrientation
{
    protected override void OnCreated()
    {
        base.OnCreated();
        World.Resized.Tell(this, _ => UpdateValuesNow());
    }

    public override void UpdateValuesNow()
    {
        var (min, max) = ScreenManager.GetSafeAreaCameraRect();
        Object.Place = Place.Fill with { AnchorMin = min, AnchorMax = max };
    }
}
