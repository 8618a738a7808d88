namespace Windlings.Look;

/// <summary>Short words for figures made of many small sheets.</summary>
static class Sketch
{
    /// <summary>Cuts a sheet; a lit one has a bright upper edge.</summary>
    public static void Sheet(this SKCanvas canvas, string data, SKColor colour, SKColor? light = null, float edge = .07f)
    {
        using var shape = Paper.Svg(data);
        canvas.DrawPath(shape, Paper.Fill(colour));
        if (light is { } bright) Paper.EdgeLight(canvas, shape, bright, edge);
    }

    public static void Stroke(this SKCanvas canvas, string data, SKColor colour, float width)
    {
        using var path = Paper.Svg(data);
        canvas.DrawPath(path, Paper.Line(colour, width));
    }

    public static void Stroke(this SKCanvas canvas, string data, float x, float y, float scale, SKColor colour, float width, float degrees = 0)
    {
        using var path = Paper.Placed(data, x, y, scale, degrees);
        canvas.DrawPath(path, Paper.Line(colour, width));
    }

    public static void Dot(this SKCanvas canvas, float x, float y, float radius, SKColor colour) => canvas.DrawCircle(x, y, radius, Paper.Fill(colour));

    public static void Oval(this SKCanvas canvas, float x, float y, float width, float height, SKColor colour) =>
        canvas.DrawOval(x, y, width, height, Paper.Fill(colour));

    /// <summary>Draws something on the left and its mirror image on the right, or the other way round.</summary>
    public static void Twice(this SKCanvas canvas, Action<SKCanvas> draw)
    {
        draw(canvas);
        canvas.Save();
        canvas.Scale(-1, 1);
        draw(canvas);
        canvas.Restore();
    }

    /// <summary>Draws in units of half a size round a point.</summary>
    public static void At(this SKCanvas canvas, float x, float y, float size, Action<SKCanvas> draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size / 2);
        draw(canvas);
        canvas.Restore();
    }
}
