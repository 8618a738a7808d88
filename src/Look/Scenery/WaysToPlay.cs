using static Windlings.Look.Colour;

namespace Windlings.Look;

/// <summary>The little scenes that stand for the ways to play, on cards and in popups.</summary>
public static partial class Scenes
{
    /// <summary>Dawn Valley.</summary>
    public static void Classic(SKCanvas c, SKPoint p, float r)
    {
        Trail(c, "M-1.9,.36 C-1.3,-.5 -.9,.62 -.1,.06", p, r, Dawn, r);
        Drop(c, p, r, .1f, 0, .46f, 16);
    }

    /// <summary>Blossom Hill.</summary>
    public static void Burrs(SKCanvas c, SKPoint p, float r) => Creatures.Burr(c, new(p.X, p.Y + r * .06f), r * .54f, 12);

    /// <summary>First Snow.</summary>
    public static void Frost(SKCanvas c, SKPoint p, float r)
    {
        using var floe = Paper.Placed("M-1.1,.1 L-.5,-.14 H.7 L1.15,.16 L.8,.72 H-.8 Z", p.X, p.Y + r * .14f, r * .72f);
        using (var low = Paper.Moved(floe, 0, r * .10f)) c.DrawPath(low, Paper.Fill(Rgb(0x7DB9DA)));
        c.DrawPath(floe, Paper.Fill(Rgb(0xE6FAFF)));
        Drop(c, p, r, 0, .02f, .40f, 10, Feeling.Happy, Themes.Frost);
    }

    /// <summary>Red Canyon.</summary>
    public static void Traps(SKCanvas c, SKPoint p, float r)
    {
        Creatures.Pod(c, new(p.X - r * .40f, p.Y + r * .16f), r * .50f, -14);
        Creatures.Spinner(c, new(p.X + r * .62f, p.Y - r * .16f), r * .26f, 20);
    }

    /// <summary>Lantern Night.</summary>
    public static void Expert(SKCanvas c, SKPoint p, float r) => Treasures.Crown(c, p.X, p.Y - r * .08f, r);

    /// <summary>High Tide.</summary>
    public static void Race(SKCanvas c, SKPoint p, float r)
    {
        Drop(c, p, r, -.46f, .12f, .42f, 14);
        Shapes.Draw(c, Shape.Star, p.X + r * .50f, p.Y + r * .02f, r * .42f, Dark.RibbonHead, Themes.Tide.Shade, -10);
    }

    /// <summary>A way to play that is still closed: its scene in the dark, with a lock.</summary>
    public static Actors Locked(Actors scene) => (c, p, r) =>
    {
        scene(c, new(p.X, p.Y + r * .12f), r * 1.1f);
        c.DrawRect(p.X - 5 * r, p.Y - 5 * r, 10 * r, 10 * r, Paper.Fill(Ui.Ink.Alpha(.34f)));
        Widgets.LockMark(c, p.X + r * 1.02f, p.Y + r * .46f, r * .30f);
    };

    /// <summary>The flight of the main menu, as wide as 4 sizes.</summary>
    public static void Hero(SKCanvas canvas, Theme t, float x, float y, float size, Shape shape = Shape.Drop)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size / 74);
        using (var loop = Paper.Svg("M-480,-30 C-376,-128 -246,-128 -216,-48 C-190,24 -266,78 -314,32 C-360,-18 -266,-88 -174,-58 C-106,-36 -86,-8 -26,2"))
            Ribbon.Draw(canvas, loop, 96, t, over: .53f);
        canvas.Scale(-1, 1);
        Shapes.Draw(canvas, shape, 0, 0, 74, t, 26);
        canvas.Restore();
    }
}
