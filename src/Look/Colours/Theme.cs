using static Windlings.Look.Colour;

namespace Windlings.Look;

/// <summary>What grows on the edges of the paper landscape.</summary>
public enum Scenery { Meadow, Tide, Pines, Canyon, Lanterns, Blossom, Rainwood, Ink }

/// <summary>
/// How a board and the land round it look: one light, one landscape, one wall colour and one ribbon.
/// Land runs from the farthest sheet to the nearest.
/// </summary>
public sealed record Theme(
    string Name, Scenery Scenery,
    SKColor SkyTop, SKColor SkyLow, SKColor Glow, ImmutableArray<SKColor> Land,
    SKColor Floor, SKColor FloorMark,
    SKColor Wall, SKColor WallSide, SKColor WallLight,
    SKColor RibbonHead, SKColor RibbonTail,
    SKColor OnSky, SKColor Shade, bool Dark = false)
{
    /// <summary>The same board with the rival's ribbon: always from the other side of the colour circle.</summary>
    public Theme ForRival() => Scenery is Scenery.Canyon or Scenery.Lanterns or Scenery.Blossom
        ? this with { RibbonHead = Rgb(0xFF8A3D), RibbonTail = Rgb(0xFFD08A) }
        : this with { RibbonHead = Rgb(0x2B6FD0), RibbonTail = Rgb(0x9CC7F7) };
}
