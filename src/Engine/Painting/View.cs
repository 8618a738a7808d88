using System.Numerics;
using SkiaSharp;

namespace Windlings.Engine;

/// <summary>The window as the game sees it: a canvas of 640 x 1136 units or so, fitted to the window's shape.</summary>
public sealed class View
{
    public SKSizeI Pixels { get; private set; }

    /// <summary>Pixels for one unit.</summary>
    public float Scale { get; private set; } = 1;
    public Vector2 Units { get; private set; } = OrientationChangedTrigger.Reference;

    /// <summary>The window is wider than high.</summary>
    public bool Lying => Pixels.Width > Pixels.Height;

    /// <summary>A picture of all that the window shows now.</summary>
    public SKImage Capture()
    {
        var whole = new SKImageInfo(Pixels.Width, Pixels.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        using var surface = SKSurface.Create(whole);
        Stale.Add(whole.Rect);
        Painter?.Paint(surface, Pixels);
        Stale.Add(whole.Rect);      // the window hasn't had what was new
        return surface.Snapshot();
    }

    /// <summary>The part of the window that no notch or rounded corner hides, in pixels; empty if all of it is free.</summary>
    public SKRect Free { get; set; }

    /// <summary>What the screen's edges hide, in units: left, top, right, bottom.</summary>
    public SKRect Insets => Free.IsEmpty
        ? default
        : new(Free.Left / Scale, Free.Top / Scale, (Pixels.Width - Free.Right) / Scale, (Pixels.Height - Free.Bottom) / Scale);

    internal SKMatrix Matrix => SKMatrix.CreateScale(Scale, Scale);
    internal readonly Region Stale = new();
    internal bool Painting;
    internal Painter? Painter;

    /// <summary>Objects with a layer of their own, lowest layer first.</summary>
    internal readonly List<SceneObject> Lifted = [];

    internal bool Fit(SKSizeI pixels)
    {
        if (pixels == Pixels) return false;
        Pixels = pixels;
        var window = new SKSizeI(Math.Max(1, pixels.Width), Math.Max(1, pixels.Height));
        Scale = OrientationChangedTrigger.Scale(window);
        Units = new(window.Width / Scale, window.Height / Scale);
        return true;
    }
}

/// <summary>How large the canvas is drawn in a window of some shape: fitted by its height, by its width, or between the two.</summary>
public static class OrientationChangedTrigger
{
    internal static readonly Vector2 Reference = new(640, 1136);

    public static bool IsExtraTall(SKSizeI window) => (float)Math.Max(window.Width, window.Height) / Math.Min(window.Width, window.Height) > 1.8f;

    /// <summary>Pixels for one unit.</summary>
    internal static float Scale(SKSizeI window)
    {
        float byHeight = (Lying: window.Width > window.Height, IsExtraTall(window)) switch
        {
            (Lying: true, true) => .77f,
            (Lying: true, false) => .7f,
            (Lying: false, true) => 0,
            (Lying: false, false) => 1,
        };
        return MathF.Pow(window.Width / Reference.X, 1 - byHeight) * MathF.Pow(window.Height / Reference.Y, byHeight);
    }
}

/// <summary>A few rectangles of the window, in pixels. Neighbours are joined when that wastes little.</summary>
public sealed class Region
{
    const int Most = 6;
    readonly List<SKRectI> parts = [];

    public IReadOnlyList<SKRectI> Parts => parts;
    public bool IsEmpty => parts.Count == 0;

    public void Clear() => parts.Clear();

    public void Add(SKRectI area)
    {
        if (area.Width <= 0 || area.Height <= 0) return;
        for (int i = 0; i < parts.Count; i++)
            if (Waste(parts[i], area) <= 0 || parts.Count == Most && i == Nearest(area))
            {
                area = SKRectI.Union(parts[i], area);
                parts.RemoveAt(i);
                i = -1;     // grown, it may meet others
            }
        parts.Add(area);
    }

    public void Clip(SKRectI bounds)
    {
        for (int i = parts.Count - 1; i >= 0; i--)
        {
            var inside = SKRectI.Intersect(parts[i], bounds);
            if (inside.Width <= 0 || inside.Height <= 0) parts.RemoveAt(i);
            else parts[i] = inside;
        }
    }

    int Nearest(SKRectI area)
    {
        int best = 0;
        for (int i = 1; i < parts.Count; i++) if (Waste(parts[i], area) < Waste(parts[best], area)) best = i;
        return best;
    }

    static long Waste(SKRectI a, SKRectI b) => Area(SKRectI.Union(a, b)) - Area(a) - Area(b);
    static long Area(SKRectI r) => (long)r.Width * r.Height;
}
