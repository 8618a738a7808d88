using static Windlings.Levels.Shape;

namespace Windlings.Levels;

/// <summary>Boards in the form of letters, which spell the name of the game, and of numbers, which stand on a wall.</summary>
public static class Glyphs
{
    const double Width = .5, Edge = .74;

    public static Picture Letter(char letter) =>
        new Picture($"letter {letter}", letter switch { 'W' => 1.25, 'I' => .8, _ => .92 }, Glyph(letter)).Standing();

    public static Picture Number(int number)
    {
        string digits = $"{number}";
        var plinth = Box(-1, -1, 1, -.46);
        double wide = 2.0 / digits.Length, gap = .2 / digits.Length;
        // Each digit stands on a post, or one would not see where it ends.
        return new Picture($"number {number}", digits.Length == 2 ? 1.05 : 1.3, digits.Select((digit, i) =>
            (Glyph(digit).Within(-1, -.74, 1, 1) | Box(-.3, -1, .3, -.7)).Within(-1 + i * wide + gap, -.47, -1 + (i + 1) * wide - gap, 1))
                .Aggregate(plinth, (all, digit) => all | digit)).Standing();
    }

    static Shape Glyph(char sign) => sign switch
    {
        'W' => Pen(.4, (-.8, 1), (-.46, -.78), (0, .55), (.46, -.78), (.8, 1)),
        'I' => Box(-.32, -1, .32, 1) | Box(-1, .62, 1, 1) | Box(-1, -1, 1, -.62),
        'N' => Box(-1, -1, -.52, 1) | Box(.52, -1, 1, 1) | Pen(Width, (-.72, .8), (.72, -.8)),
        'D' => (Box(-1, -1, .1, 1) | Oval(.05, 0, .95, 1)) - (Box(-.48, -.6, .05, .6) | Oval(.02, 0, .48, .6)),
        'L' => Box(-1, -1, -.44, 1) | Box(-1, -1, 1, -.58),
        'G' => (Oval(0, 0, 1, 1) - Oval(0, 0, .48, .58) - Box(.2, .02, 1, .45)) | Box(.1, -.28, 1, .08) | Box(.52, -.7, 1, .05),
        'S' => Pen(Width, (Edge, .55), (.4, .77), (-.4, .77), (-Edge, .5), (-.6, .14), (.6, -.14), (Edge, -.5), (.4, -.77), (-.4, -.77), (-Edge, -.55)),
        '0' => Full - Box(-.3, -.6, .3, .6),
        '1' => Box(-.3, -1, .3, 1) | Box(-.75, .5, 0, .85),
        '2' => Full - Box(-1, .2, .3, .6) - Box(-.3, -.6, 1, -.2),
        '3' => Full - Box(-1, .2, .3, .6) - Box(-1, -.6, .3, -.2),
        '5' => Full - Box(-.3, .2, 1, .6) - Box(-1, -.6, .3, -.2),
        _ => throw new ArgumentException($"Nobody drew {sign} yet."),
    };
}
