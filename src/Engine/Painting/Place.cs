using System.Numerics;
using SkiaSharp;

namespace Windlings.Engine;

/// <summary>A rectangle in its parent: tied to anchors (0 to 1), then moved and sized. As in mathematics, y grows upwards.</summary>
public readonly record struct Place(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Position, Vector2 Size, float Scale = 1, float Degrees = 0)
{
    static readonly Vector2 Half = new(.5f);

    /// <summary>All of the parent.</summary>
    public static readonly Place Fill = new(Vector2.Zero, Vector2.One, Half, Vector2.Zero, Vector2.Zero);

    public static Place Middle(float width, float height) => new(Half, Half, Half, Vector2.Zero, new(width, height));

    /// <summary>A rectangle measured from the parent's upper left corner, y downwards, as drawings are.</summary>
    public static Place At(SKRect r) => new(Vector2.UnitY, Vector2.UnitY, Half, new(r.MidX, -r.MidY), new(r.Width, r.Height));

    /// <summary>How far its lower left corner lies from the lower left anchor.</summary>
    public Vector2 OffsetMin => Position - Size * Pivot;

    /// <summary>How far its upper right corner lies from the upper right anchor.</summary>
    public Vector2 OffsetMax => OffsetMin + Size;

    public Place WithOffsets(Vector2 min, Vector2 max) => this with { Size = max - min, Position = min + (max - min) * Pivot };

    internal Vector2 SizeIn(Vector2 parent) => (AnchorMax - AnchorMin) * parent + Size;
    internal Vector2 AnchorIn(Vector2 parent) => (AnchorMin + (AnchorMax - AnchorMin) * Pivot) * parent;

    internal SKMatrix MatrixIn(SKMatrix parent, Vector2 room)
    {
        var size = SizeIn(room);
        var at = AnchorIn(room) + Position;
        var matrix = parent.PreConcat(SKMatrix.CreateTranslation(at.X, room.Y - at.Y));
        if (Degrees != 0) matrix = matrix.PreConcat(Turn(Degrees));
        if (Scale != 1) matrix = matrix.PreConcat(SKMatrix.CreateScale(Scale, Scale));
        return matrix.PreConcat(SKMatrix.CreateTranslation(-Pivot.X * size.X, (Pivot.Y - 1) * size.Y));
    }

    /// <summary>Quarter turns are exact: what is turned there and back again is drawn as quickly as what never was.</summary>
    static SKMatrix Turn(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        if (degrees % 90 == 0) (sin, cos) = (MathF.Round(sin), MathF.Round(cos));
        return new(cos, sin, 0, -sin, cos, 0, 0, 0, 1);
    }
}
