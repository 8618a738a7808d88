using static Windlings.Look.Colour;

namespace Windlings.Look;

/// <summary>
/// Twelve players' faces. One way of building them all: a round window, a head of layered paper, the windlings' eyes,
/// one thing they would never go out without.
/// </summary>
public static partial class Avatars
{
    static readonly (Action<SKCanvas> Draw, SKColor Window)[] All =
    [
        (Fox, Rgb(0x8FD3C8)),
        (Owl, Rgb(0xF6C667)),
        (Bear, Rgb(0x9CC9EE)),
        (Cat, Rgb(0xF7A8A0)),
        (Frog, Rgb(0xF9D98A)),
        (Rabbit, Rgb(0xB9A7E8)),
        (Hedgehog, Rgb(0xA9D68C)),
        (Raccoon, Rgb(0xFFB784)),
        (Penguin, Rgb(0xBFE3F2)),
        (Lion, Rgb(0x7FC6B8)),
        (Sheep, Rgb(0xC5B8F0)),
        (Axolotl, Rgb(0x8EC9F0)),
    ];

    public static int Count => All.Length;

    /// <summary>How much of the whole width a picture fills.</summary>
    public const float Inside = .92f;

    /// <param name="who">From 0, in the order of their numbers.</param>
    /// <param name="chosen">It has a green rim.</param>
    public static void Draw(SKCanvas canvas, int who, float x, float y, float size, bool chosen = false) => canvas.At(x, y, size, c =>
    {
        Frame(c, chosen);
        var (draw, window) = All[who];
        c.DrawCircle(0, 0, .92f, Paper.Fill(window, Paper.Down(-1, 1, window.Mix(SKColors.White, .35f), window)));
        c.Translate(0, -.07f);
        c.Scale(.93f);
        draw(c);
    });

    /// <summary>The same window with a player's own picture in it.</summary>
    public static void Draw(SKCanvas canvas, SKImage photo, float x, float y, float size, bool chosen = false) => canvas.At(x, y, size, c =>
    {
        Frame(c, chosen);
        Photos.Fill(c, photo, new(-Inside, -Inside, Inside, Inside));
    });

    /// <summary>A player: their photo if there is one, or else their face.</summary>
    public static void Player(SKCanvas canvas, int face, SKImage? photo, float x, float y, float size)
    {
        if (photo != null) Draw(canvas, photo, x, y, size);
        else Draw(canvas, face, x, y, size);
    }

    static readonly SKPath Hole = Paper.Keep("M-.9,0 a.9,.9 0 1 1 1.8,0 a.9,.9 0 1 1 -1.8,0 Z");

    static void Frame(SKCanvas c, bool chosen)
    {
        c.Dot(0, .07f, 1, chosen ? Ui.LeafSide : Ui.PaperSide);
        c.Dot(0, 0, 1, chosen ? Ui.Leaf : SKColors.White);
        c.ClipTo(Hole);
    }
}
