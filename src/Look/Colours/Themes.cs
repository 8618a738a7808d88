using static Windlings.Look.Colour;

namespace Windlings.Look;

/// <summary>The eight themes, in the order of their numbers.</summary>
public static class Themes
{
    static ImmutableArray<SKColor> Sheets(params uint[] rgb) => [.. rgb.Select(Rgb)];

    public static readonly Theme Dawn = new("Dawn Valley", Scenery.Meadow,
        Rgb(0xFFD9A8), Rgb(0xFFF1D6), Rgb(0xFFFBEA), Sheets(0xF6C9A4, 0xE7A48E, 0x9FB59A, 0x4F9488, 0x1F6A6B),
        Rgb(0xFFF7E8), Rgb(0xF1E0C6), Rgb(0x1F6F73), Rgb(0x124A50), Rgb(0x5FB3AC),
        Rgb(0xF4553F), Rgb(0xFFB84D), Rgb(0x4A2A3F), Rgb(0x5A2E2A));

    public static readonly Theme Tide = new("High Tide", Scenery.Tide,
        Rgb(0x9ADCE0), Rgb(0xE4F8F0), Rgb(0xFFFFFF), Sheets(0xA5DCDD, 0x6CBFCB, 0x3D9BB5, 0x23739A, 0x174F78),
        Rgb(0xF3FCF7), Rgb(0xD3EDE6), Rgb(0x1D5B86), Rgb(0x103B5C), Rgb(0x62ACD2),
        Rgb(0xFF6A3D), Rgb(0xFFC857), Rgb(0x123A55), Rgb(0x0D3350));

    public static readonly Theme Frost = new("First Snow", Scenery.Pines,
        Rgb(0xB7C6F0), Rgb(0xEEF2FF), Rgb(0xFFFFFF), Sheets(0xD6DEF8, 0xB2BFE9, 0x8796D0, 0x5B69AB, 0x3A4482),
        Rgb(0xFAFBFF), Rgb(0xDFE5F8), Rgb(0x4A5699), Rgb(0x2E376D), Rgb(0x95A3E0),
        Rgb(0xD9316F), Rgb(0xFF9FB5), Rgb(0x29305F), Rgb(0x232A5C));

    public static readonly Theme Canyon = new("Red Canyon", Scenery.Canyon,
        Rgb(0xFFC07A), Rgb(0xFFEBC4), Rgb(0xFFF6DC), Sheets(0xF9B27C, 0xEC8C5E, 0xD2644A, 0xA6433A, 0x74292F),
        Rgb(0xFFF3DF), Rgb(0xF3DCBB), Rgb(0x9B3B33), Rgb(0x661F22), Rgb(0xE08565),
        Rgb(0x0E8F93), Rgb(0x63D2B4), Rgb(0x5A2025), Rgb(0x57191C));

    public static readonly Theme Lanterns = new("Lantern Night", Scenery.Lanterns,
        Rgb(0x1A1B45), Rgb(0x55407F), Rgb(0xFFD58A), Sheets(0x4B3B7C, 0x3B3070, 0x2C2760, 0x201E4E, 0x15153A),
        Rgb(0x2B2A62), Rgb(0x3E3D7D), Rgb(0xF3C777), Rgb(0xB07A3B), Rgb(0xFFEBBB),
        Rgb(0x59EBD0), Rgb(0x5B8CFF), Rgb(0xFFF3DA), Rgb(0x07071F), Dark: true);

    public static readonly Theme Blossom = new("Blossom Hill", Scenery.Blossom,
        Rgb(0xFFC6D3), Rgb(0xFFF0EE), Rgb(0xFFFFFF), Sheets(0xFCCFD6, 0xF3A5B8, 0xD9789A, 0xA94E7C, 0x74305F),
        Rgb(0xFFF8F6), Rgb(0xF8DEDF), Rgb(0x8C3A6B), Rgb(0x5D2148), Rgb(0xDB8CB2),
        Rgb(0x1E8F63), Rgb(0x9AD66B), Rgb(0x5A1F47), Rgb(0x5A1F47));

    public static readonly Theme Rainwood = new("Rainwood", Scenery.Rainwood,
        Rgb(0xA9D3AE), Rgb(0xEAF5D8), Rgb(0xFDFFF0), Sheets(0xBFDDB0, 0x8DBF94, 0x58977A, 0x326F5E, 0x1C4B45),
        Rgb(0xF8FAEA), Rgb(0xE0E9CC), Rgb(0x2C6450), Rgb(0x173F34), Rgb(0x7FB78F),
        Rgb(0xE8541E), Rgb(0xFFC244), Rgb(0x173F34), Rgb(0x123A30));

    public static readonly Theme InkMoon = new("Ink & Moon", Scenery.Ink,
        Rgb(0xDDD2C0), Rgb(0xF7F0E3), Rgb(0xE5432D), Sheets(0xD5CBBB, 0xB3AA9E, 0x857E79, 0x575252, 0x2F2C33),
        Rgb(0xFDF9F0), Rgb(0xE9E1D3), Rgb(0x35323A), Rgb(0x17151B), Rgb(0x8C868C),
        Rgb(0xD8331F), Rgb(0xF59A6F), Rgb(0x2F2C33), Rgb(0x2A2528));

    public static readonly ImmutableArray<Theme> All = [Dawn, Tide, Frost, Canyon, Lanterns, Blossom, Rainwood, InkMoon];
}
