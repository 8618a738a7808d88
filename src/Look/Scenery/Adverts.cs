namespace Windlings.Look;

/// <summary>Other games, shown by their heroes.</summary>
public static class Adverts
{
    /// <summary>A game's icon. The chosen one has a yellow frame.</summary>
    public static void Icon(SKCanvas canvas, SKRect r, int hero, bool chosen = false, Press press = default)
    {
        if (chosen) Widgets.Well(canvas, SKRect.Inflate(r, 8, 8), r.Width * .33f, Ui.Sun);
        float radius = r.Width * .27f;
        Paper.Shadow(canvas, r, radius, 5, Themes.Lanterns.Shade);
        using var icon = Paper.Squircle(r, radius);
        canvas.Save();
        canvas.ClipTo(icon);
        Avatars.Draw(canvas, hero, r.MidX, r.MidY, r.Width * 1.66f);
        if (press.Depth > 0) canvas.DrawRect(r, Paper.Fill(Ui.Ink.Alpha(.25f * press.Depth)));
        canvas.Restore();
        Paper.EdgeLight(canvas, icon, SKColors.White.Alpha(.6f), 2);
        if (press.HasFocus) Widgets.Focus(canvas, r, radius);
    }

    /// <summary>A game's name and hero in a landscape: side by side in a broad place, below each other in a high one.</summary>
    public static void Banner(SKCanvas canvas, SKRect r, string name, int hero, Theme t, float radius = 30) => Backdrops.Stage(canvas, r, t, radius, .56f, (c, w) =>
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
