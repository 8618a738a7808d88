using System.Numerics;

namespace Windlings.Rules;

/// <summary>
/// How a photo lies behind the frame that shows what stays of it. However it is turned, zoomed and pushed, it covers the frame.
/// Places count from the middle of the frame, y downwards.
/// </summary>
/// <param name="Photo">Its size in its own pixels.</param>
public sealed record Framing(Vector2 Photo)
{
    public static readonly Vector2 Frame = new(544, 660);

    /// <summary>At zoom 1 the photo just covers the frame.</summary>
    public const float MaxZoom = 2.5f;

    public float Zoom { get; private init; } = 1;

    /// <summary>Quarter turns to the right, after it was mirrored.</summary>
    public int Turns { get; private init; }

    public bool IsMirrored { get; private init; }

    /// <summary>Where the middle of the photo lies.</summary>
    public Vector2 Middle { get; private init; }

    Vector2 Standing => Turns % 2 == 0 ? Photo : new(Photo.Y, Photo.X);

    /// <summary>Units of the frame for a pixel of the photo.</summary>
    public float Scale => MathF.Max(Frame.X / Standing.X, Frame.Y / Standing.Y) * Zoom;

    public Framing Moved(Vector2 by) => (this with { Middle = Middle + by }).Covering();

    /// <summary>What lies at a place stays there.</summary>
    public Framing Zoomed(float zoom, Vector2 at)
    {
        zoom = Math.Clamp(zoom, 1, MaxZoom);
        return (this with { Zoom = zoom, Middle = at + (Middle - at) * zoom / Zoom }).Covering();
    }

    /// <summary>What lies in the middle of the frame stays there, as far as it can.</summary>
    public Framing Turned()
    {
        var turned = this with { Turns = (Turns + 1) % 4 };
        return (turned with { Middle = new Vector2(-Middle.Y, Middle.X) * turned.Scale / Scale }).Covering();
    }

    /// <summary>Left becomes right, as the photo stands now.</summary>
    public Framing Mirrored() => this with { IsMirrored = !IsMirrored, Turns = (4 - Turns) % 4, Middle = Middle with { X = -Middle.X } };

    Framing Covering()
    {
        var play = Vector2.Max((Standing * Scale - Frame) / 2, Vector2.Zero);
        return this with { Middle = Vector2.Clamp(Middle, -play, play) };
    }
}
