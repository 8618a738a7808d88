namespace Windlings.Look;

/// <summary>Pictures of what leaves the game.</summary>
public static class Posters
{
    public static readonly SKSizeI BannerSize = new(1200, 630);

    /// <summary>What players show their friends.</summary>
    public static void Banner(SKCanvas canvas)
    {
        Backdrops.Draw(canvas, Themes.Dawn, SKRect.Create(BannerSize), .52f);
        Logo.Draw(canvas, 600, 170, 680, Themes.Dawn);
        Backdrops.Gust(canvas, Themes.Dawn, 960, 350, 50);
        Scenes.Hero(canvas, Themes.Dawn, 780, 430, 88);
    }

    /// <summary>A windling carries a letter off.</summary>
    public static void Letter(SKCanvas canvas, float x, float y)
    {
        using var flight = Paper.Svg("M0,60 C90,10 120,90 200,34");
        canvas.Save();
        canvas.Translate(x - 170, y - 30);
        Ribbon.Draw(canvas, flight, 70, Themes.Tide);
        Shapes.Draw(canvas, Shapes.Kind.Drop, 216, 26, 44, Themes.Tide, 10, Feeling.Happy);
        Icons.Draw(canvas, "mail", 302, 18, 70, Ui.Sky);
        canvas.Restore();
    }

    /// <summary>A windling with a question on its mind.</summary>
    public static Actors Asking(Theme t) => (c, p, r) =>
    {
        Scenes.Friend(t)(c, p, r);
        float x = p.X + r * .54f, y = p.Y - r * .72f;
        Pointers.Say(c, SKRect.Create(x, y, 88, 68), new(p.X + r * .2f, p.Y + r * .1f), "?");
    };
}
