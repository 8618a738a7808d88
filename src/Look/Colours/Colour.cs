namespace Windlings.Look;

/// <summary>How colours are written down and mixed.</summary>
public static class Colour
{
    /// <summary>An opaque colour written like 0xFFC93F.</summary>
    public static SKColor Rgb(uint rgb) => new(0xFF000000 | rgb);

    /// <summary>The same colour, see-through: 0 is nothing, 1 opaque.</summary>
    public static SKColor Alpha(this SKColor colour, float alpha) => colour.WithAlpha((byte)Math.Clamp(alpha * 255, 0, 255));

    /// <summary>A share of another colour stirred in.</summary>
    public static SKColor Mix(this SKColor a, SKColor b, float share) => new(
        (byte)(a.Red + (b.Red - a.Red) * share),
        (byte)(a.Green + (b.Green - a.Green) * share),
        (byte)(a.Blue + (b.Blue - a.Blue) * share),
        (byte)(a.Alpha + (b.Alpha - a.Alpha) * share));
}
