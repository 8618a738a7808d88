using System.Numerics;
using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>
/// The room that a window has, in the units windows are designed in: at least 720 x 1280 upright or 1280 x 800 lying,
/// more where the window is longer than that. Measured from the upper left corner.
/// </summary>
public readonly record struct Room(float Width, float Height, bool Lying)
{
    /// <summary>Where its middle lies on the canvas, when the screen's edges hide more on one side.</summary>
    Vector2 Middle { get; init; }

    public SKRect Area => new(0, 0, Width, Height);
    public float MidX => Width / 2;
    public float MidY => Height / 2;

    /// <summary>The room in the present window, and how large its units are on the canvas.</summary>
    public static (Room Room, float Scale) In(View view, bool lying)
    {
        float width = lying ? 1280 : 720, height = lying ? 800 : 1280;
        var hidden = view.Insets;
        var canvas = view.Units - new Vector2(hidden.Left + hidden.Right, hidden.Top + hidden.Bottom);
        float scale = MathF.Min(canvas.X / width, canvas.Y / height);
        bool fits = lying == view.Lying;        // a layout that was held while the window turned stays as it is
        var room = fits ? new Room(canvas.X / scale, canvas.Y / scale, lying) : new(width, height, lying);
        return (room with { Middle = new Vector2(hidden.Left - hidden.Right, hidden.Bottom - hidden.Top) / 2 }, scale);
    }

    internal Place Place(float scale) => Engine.Place.Middle(Width, Height) with { Position = Middle, Scale = scale };
}
