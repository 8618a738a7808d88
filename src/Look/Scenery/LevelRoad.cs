namespace Windlings.Look;

/// <summary>
/// The road over the map: sheets of eight levels, four one way and four back, always a little further on. Upright it climbs,
/// lying it runs to the right. Slot 0 is the first level of the first sheet.
/// </summary>
public static class LevelRoad
{
    public const int Slots = 8;

    /// <summary>How long a sheet is, with the gap to the next one; and the gap.</summary>
    public const float Pitch = 532, Gap = 16;

    /// <summary>How wide a sheet is.</summary>
    public const float Breadth = 664;

    /// <summary>Where a level lies, measured from where the first sheet begins: along the road, and across it.</summary>
    static (float Along, float Across) Measure(int slot)
    {
        int sheet = (int)Math.Floor(slot / (float)Slots), k = slot - sheet * Slots;
        var (along, across) = k < 4 ? (76 + 28 * k, 90 + 150 * k) : (322 + 28 * (k - 4), 540 - 150 * (k - 4));
        return (sheet * Pitch + along, across);
    }

    /// <summary>The middle of a level. The origin is the road's lower left corner: upright it goes up from there, lying to the right.</summary>
    public static SKPoint At(int slot, SKPoint origin, bool lying)
    {
        var (along, across) = Measure(slot);
        return lying ? new(origin.X + along, origin.Y - across) : new(origin.X + across, origin.Y - along);
    }

    /// <summary>The sheet that holds eight levels.</summary>
    public static SKRect Sheet(int sheet, SKPoint origin, bool lying) => lying
        ? new(origin.X + sheet * Pitch, origin.Y - Breadth + 12, origin.X + (sheet + 1) * Pitch - Gap, origin.Y)
        : new(origin.X, origin.Y - (sheet + 1) * Pitch + Gap, origin.X + Breadth, origin.Y - sheet * Pitch);

    /// <summary>The corner of a sheet that the road leaves free, for a creature or a gust.</summary>
    public static SKPoint Corner(int sheet, SKPoint origin, bool lying) =>
        lying ? new(origin.X + sheet * Pitch + 238, origin.Y - 112) : new(origin.X + 118, origin.Y - sheet * Pitch - 236);

    public static void DrawSheet(SKCanvas canvas, SKRect r, Theme t)
    {
        Paper.Shadow(canvas, r, 38, 10, t.Shade);
        Widgets.Well(canvas, new(r.Left, r.Top + 6, r.Right, r.Bottom + 6), 38, Ui.PaperSide);
        Widgets.Well(canvas, r, 38, Ui.Paper);
    }

    /// <summary>The road from one level to another, and the ribbon on it as far as the player has come.</summary>
    public static void Draw(SKCanvas canvas, int from, int to, int reached, SKPoint origin, bool lying, Theme t)
    {
        using var road = Path(from, to, origin, lying);
        canvas.DrawPath(road, Paper.Line(Ui.PaperDeep.Mix(Ui.PaperSide, .15f), 30));
        if (reached <= from) return;
        using var flown = Path(from, Math.Min(reached, to), origin, lying);
        Ribbon.Draw(canvas, flown, 74, t);
    }

    static SKPath Path(int from, int to, SKPoint origin, bool lying)
    {
        using var road = new SKPathBuilder();
        road.MoveTo(At(from, origin, lying));
        for (int slot = from + 1; slot <= to; slot++)
        {
            SKPoint a = At(slot - 1, origin, lying), b = At(slot, origin, lying);
            int k = (slot % Slots + Slots) % Slots;
            float bulge = k == 4 ? 92 : -92;    // round the bend at the far side, or at the near one
            if (k % 4 != 0) road.LineTo(b);
            else if (lying) road.CubicTo(new(a.X + 20, a.Y - bulge), new(b.X - 20, b.Y - bulge), b);
            else road.CubicTo(new(a.X + bulge, a.Y - 20), new(b.X + bulge, b.Y + 20), b);
        }
        return road.Detach();
    }

    /// <summary>After the last level: the next ones are still being cut.</summary>
    public static void DrawEnd(SKCanvas canvas, float x, float y, string text)
    {
        float half = Math.Max(96, Text.Measure(text, 22, Weight.Black) / 2 + 42);
        using var box = Paper.Squircle(new(x - half, y - 40, x + half, y + 40), 30);
        canvas.DrawPath(box, Paper.Fill(Ui.Paper));
        canvas.DrawPath(box, Paper.Dashed(Ui.PaperSide, 5, 14, 12));
        Widgets.Caption(canvas, x, y, 22, Ui.InkSoft, text, "brush");
    }
}
