using static Windlings.Look.Colour;

namespace Windlings.Look;

/// <summary>Little paper objects in full colour: what can be won, spent or worn.</summary>
public static class Treasures
{
    static readonly SKColor Gold = Rgb(0xFFC93F), GoldDeep = Rgb(0xC9780C), GoldLight = Rgb(0xFFE9A6), Ink = Rgb(0x3A1D2E);
    static readonly SKPath CoinCurl = Paper.Keep("M-.36,.20 H.10 a.26,.26 0 1 0 -.26,-.34 M-.36,-.10 H-.20");

    public static void Coin(SKCanvas canvas, float x, float y, float size) => canvas.At(x, y, size, static c =>
    {
        c.Dot(0, .08f, .92f, GoldDeep);
        c.DrawCircle(0, -.04f, .92f, Paper.Fill(Gold, Paper.Down(-1, 1, GoldLight, Gold)));
        c.DrawCircle(0, -.04f, .68f, Paper.Line(GoldDeep.Alpha(.55f), .09f));
        c.DrawPath(CoinCurl, Paper.Line(GoldDeep, .15f));
    });

    /// <summary>A hint.</summary>
    public static void Lamp(SKCanvas canvas, float x, float y, float size) => canvas.At(x, y, size, static c =>
    {
        c.Dot(0, -.16f, .80f, Rgb(0xFFE27A).Alpha(.55f));
        c.Sheet("M-.30,.52 C-.30,.30 -.62,.18 -.62,-.22 A.62,.62 0 0 1 .62,-.22 C.62,.18 .30,.30 .30,.52 Z", Rgb(0xFFD34A), SKColors.White);
        c.Stroke("M0,.44 V-.02 q0,-.24 .2,-.24 q.18,0 .18,.17 q0,.12 -.12,.12", GoldDeep, .11f);
        c.Sheet("M-.28,.60 H.28 V.74 Q.28,.94 0,.94 Q-.28,.94 -.28,.74 Z", Rgb(0x5A6B8C), Rgb(0xA9B8D2));
    });

    public static void Heart(SKCanvas canvas, float x, float y, float size) => canvas.At(x, y, size, static c =>
        Solid(c, Shape.Heart, 0, .82f, .09f, Rgb(0xEE4466), Rgb(0x9C1E3F), Rgb(0xFFB3C1), .10f));

    /// <summary>A heart that has yet to grow back.</summary>
    public static void EmptyHeart(SKCanvas canvas, float x, float y, float size) => canvas.At(x, y, size, static c =>
    {
        using var heart = Paper.Placed(Shapes.Body(Shape.Heart), 0, 0, .82f);
        c.DrawPath(heart, Paper.Fill(SKColors.White.Alpha(.55f)));
        c.DrawPath(heart, Paper.Line(Rgb(0xB54A6C).Alpha(.75f), .10f));
    });

    public static void GoldStar(SKCanvas canvas, float x, float y, float size) => canvas.At(x, y, size, static c =>
        Solid(c, Shape.Star, -.02f, .76f, .11f, Gold, GoldDeep, SKColors.White, .08f, Paper.Down(-1, 1, GoldLight, Gold)));

    /// <summary>The hollow where a star will lie.</summary>
    public static void StarToCome(SKCanvas canvas, float x, float y, float size) => canvas.At(x, y, size, static c =>
    {
        using var star = Paper.Placed(Shapes.Body(Shape.Star), 0, -.02f, .76f);
        c.DrawPath(star, Paper.Fill(Ui.PaperSide.Mix(Ui.InkSoft, .35f)));
        c.ClipTo(star);
        using var low = Paper.Moved(star, 0, .08f);
        c.DrawPath(low, Paper.Fill(Ui.PaperSide));
    });

    public static void Trophy(SKCanvas canvas, float x, float y, float size) => canvas.At(x, y, size, static c =>
    {
        c.Stroke("M-.50,-.60 H-.84 Q-.84,-.04 -.36,.02 M.50,-.60 H.84 Q.84,-.04 .36,.02", GoldDeep, .15f);
        c.Sheet("M-.12,.1 H.12 V.66 H-.12 Z M-.46,.62 H.46 V.90 H-.46 Z", GoldDeep);
        c.Sheet("M-.56,-.86 H.56 V-.26 C.56,.16 .28,.36 0,.36 C-.28,.36 -.56,.16 -.56,-.26 Z", Gold, GoldLight);
        using var star = Paper.Placed(Shapes.Body(Shape.Star), 0, -.30f, .21f);
        c.DrawPath(star, Paper.Fill(SKColors.White));
    });

    public static void Crown(SKCanvas canvas, float x, float y, float size) => canvas.At(x, y, size, static c =>
    {
        c.Sheet("M-.88,-.34 L-.42,.04 L0,-.72 L.42,.04 L.88,-.34 L.70,.66 H-.70 Z", GoldDeep);
        c.Sheet("M-.88,-.44 L-.42,-.06 L0,-.82 L.42,-.06 L.88,-.44 L.70,.52 H-.70 Z", Gold, GoldLight);
        for (int i = -1; i <= 1; i++) c.Dot(i * .36f, .26f, .10f, i == 0 ? Rgb(0xEE4466) : Rgb(0x17806D));
    });

    public static void Gift(SKCanvas canvas, float x, float y, float size) => Gift(canvas, x, y, size, Rgb(0xF4553F));

    public static void Gift(SKCanvas canvas, float x, float y, float size, SKColor paper) => canvas.At(x, y, size, c =>
    {
        var bow = Rgb(0xFFCF56);
        c.Sheet("M-.72,-.10 H.72 V.74 Q.72,.88 .58,.88 H-.58 Q-.72,.88 -.72,.74 Z", paper.Mix(Ink, .22f));
        c.Sheet("M-.15,-.1 H.15 V.88 H-.15 Z", bow.Mix(GoldDeep, .25f));
        Gifts.Lid(c, paper, .07f);
    });

    /// <summary>A body cut from thick card: its side, its face, its light edge.</summary>
    static void Solid(SKCanvas canvas, Shape shape, float y, float scale, float depth, SKColor face, SKColor side, SKColor light,
        float edge, SKShader? shading = null)
    {
        using var body = Paper.Placed(Shapes.Body(shape), 0, y, scale);
        using (var foot = Paper.Moved(body, 0, depth)) canvas.DrawPath(foot, Paper.Fill(side));
        canvas.DrawPath(body, Paper.Fill(face, shading));
        Paper.EdgeLight(canvas, body, light, edge);
    }
}
