namespace Windlings.Look;

/// <summary>Other games, shown by their heroes.</summary>
public static class Adverts
{
    /// <summary>A game's icon. The chosen one has a yellow frame.</summary>
    public static void Icon(SKCanvas canvas, SKRect r, int hero, bool chosen = false, Press press = default) =>
        Icon(canvas, r, () => Hero(canvas, r, hero), chosen, press);

    /// <summary>The same of a picture; plain paper until that has come.</summary>
    public static void Icon(SKCanvas canvas, SKRect r, SKImage? picture, bool chosen, Press press) => Icon(canvas, r, () =>
    {
        if (picture != null) Photos.Fill(canvas, picture, r);
        else canvas.DrawRect(r, Paper.Fill(Ui.PaperDeep));
    }, chosen, press);

    /// <summary>A hero so near that it fills a square.</summary>
    public static void Hero(SKCanvas canvas, SKRect r, int hero) => Avatars.Draw(canvas, hero, r.MidX, r.MidY, r.Width * 1.66f);

    static void Icon(SKCanvas canvas, SKRect r, Action draw, bool chosen, Press press)
    {
        if (chosen) Widgets.Well(canvas, SKRect.Inflate(r, 8, 8), r.Width * .33f, Ui.Sun);
        float radius = r.Width * .27f;
        Paper.Shadow(canvas, r, radius, 5, Themes.Lanterns.Shade);
        using var icon = Paper.Squircle(r, radius);
        canvas.Save();
        canvas.ClipTo(icon);
        draw();
        if (press.Depth > 0) canvas.DrawRect(r, Paper.Fill(Ui.Ink.Alpha(.25f * press.Depth)));
        canvas.Restore();
        Paper.EdgeLight(canvas, icon, SKColors.White.Alpha(.6f), 2);
        if (press.HasFocus) Widgets.Focus(canvas, r, radius);
    }

    /// <summary>The paper on which a row of icons lies.</summary>
    public static void Band(SKCanvas canvas, SKRect r)
    {
        canvas.DrawRect(r, Paper.Fill(Ui.Paper));
        canvas.DrawRect(r.Left, r.Top, r.Width, 2, Paper.Fill(Ui.PaperSide));
    }

    /// <summary>
    /// A broad picture of a game, of which a narrow place shows the right end, where its hero is. The name has a plate, since nobody
    /// knows what lies below it: beside the hero, or at its feet.
    /// </summary>
    public static void Poster(SKCanvas canvas, SKRect r, string name, SKImage? picture) => Widgets.Window(canvas, r, 30, () =>
    {
        canvas.DrawRect(r, Paper.Fill(Ui.PaperDeep));
        float broad = picture == null ? 0 : Math.Max(r.Width, r.Height * picture.Width / picture.Height);
        if (picture != null) Photos.Fill(canvas, picture, new(r.Right - broad, r.Top, r.Right, r.Bottom));
        if (name == "") return;

        const float Edge = 24, Inset = 18;
        bool beside = r.Width > r.Height * 1.7f;
        float size = beside ? 32 : 24, room = beside ? r.Width - r.Height - Edge : r.Width - 2 * Edge;
        float width = Math.Min(room, Text.Measure(name, size, Weight.Black) + 2 * Inset + 2);
        float height = size * Text.Leading * (beside && width == room ? 2 : 1) + Inset;
        float top = beside ? r.Top + Edge : r.Bottom - 10 - height;
        var plate = SKRect.Create(beside ? r.Left + Edge : r.MidX - width / 2, top, width, height);
        canvas.DrawRoundRect(plate, 22, 22, Paper.Fill(Ui.Ink.Alpha(.80f)));
        Text.Box(canvas, name, SKRect.Inflate(plate, -Inset, -Inset / 3), size, SKColors.White, weight: Weight.Black);
    }, depth: 5);

    /// <summary>A game's name and hero in a landscape: side by side in a broad place, below each other in a high one.</summary>
    public static void Banner(SKCanvas canvas, SKRect r, string name, int hero, Theme t, float radius = 30) =>
        Backdrops.Stage(canvas, r, t, radius, .56f, (c, w) =>
    {
        if (w.Height > w.Width * .72f)
        {
            float big = Math.Min(w.Height * .58f, w.Width * .70f);
            Paper.Foot(c, w.MidX, w.Bottom - w.Height * .07f, big * .9f, t.Shade);
            Avatars.Draw(c, hero, w.MidX, w.Bottom - w.Height * .09f - big / 2, big);
            Text.Box(c, name, new(w.Left + 24, w.Top + 12, w.Right - 24, w.Top + w.Height * .26f), Math.Min(52, w.Width * .11f), t.OnSky, weight: Weight.Black);
            return;
        }
        float size = Math.Min(w.Height * .82f, w.Width * .48f), x = w.Right - size * .72f;
        Paper.Foot(c, x, w.MidY + size * .56f, size, t.Shade);
        Avatars.Draw(c, hero, x, w.MidY, size);
        Text.Box(c, name, new(w.Left + 34, w.Top + 16, x - size * .56f, w.Bottom - w.Height * .50f), 40, t.OnSky, SKTextAlign.Left, Weight.Black);
    });
}
