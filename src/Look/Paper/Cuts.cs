namespace Windlings.Look;

public static partial class Paper
{
    /// <summary>A path written as in SVG files.</summary>
    public static SKPath Svg(string data) => SKPath.ParseSvgPathData(data)!;

    /// <summary>The same for a path that is kept and shared by threads: its bounds are measured now, not by whoever draws first.</summary>
    internal static SKPath Keep(string data) => Keep(Svg(data));

    internal static SKPath Keep(SKPath path)
    {
        _ = path.Bounds;
        return path;
    }

    public static SKPath Moved(SKPath path, float dx, float dy) => Mapped(path, SKMatrix.CreateTranslation(dx, dy));

    /// <summary>A path drawn round 0, turned, scaled and put somewhere.</summary>
    public static SKPath Placed(SKPath path, float x, float y, float scale, float degrees = 0)
    {
        var place = SKMatrix.CreateTranslation(x, y);
        if (degrees != 0) place = place.PreConcat(SKMatrix.CreateRotationDegrees(degrees));
        return Mapped(path, place.PreConcat(SKMatrix.CreateScale(scale, scale)));
    }

    public static SKPath Placed(string data, float x, float y, float scale, float degrees = 0)
    {
        using var path = Svg(data);
        return Placed(path, x, y, scale, degrees);
    }

    static SKPath Mapped(SKPath path, SKMatrix by)
    {
        var result = new SKPath();
        path.Transform(in by, result);
        return result;
    }

    /// <summary>A rectangle with continuous corners: rounder to the eye than an arc of the same radius.</summary>
    public static SKPath Squircle(SKRect r, float radius)
    {
        float k = Math.Min(radius * 1.25f, Math.Min(r.Width, r.Height) / 2), c = k * .30f;
        using var b = new SKPathBuilder();
        b.MoveTo(r.Left + k, r.Top);
        b.LineTo(r.Right - k, r.Top);
        b.CubicTo(r.Right - c, r.Top, r.Right, r.Top + c, r.Right, r.Top + k);
        b.LineTo(r.Right, r.Bottom - k);
        b.CubicTo(r.Right, r.Bottom - c, r.Right - c, r.Bottom, r.Right - k, r.Bottom);
        b.LineTo(r.Left + k, r.Bottom);
        b.CubicTo(r.Left + c, r.Bottom, r.Left, r.Bottom - c, r.Left, r.Bottom - k);
        b.LineTo(r.Left, r.Top + k);
        b.CubicTo(r.Left, r.Top + c, r.Left + c, r.Top, r.Left + k, r.Top);
        b.Close();
        return b.Detach();
    }

    public static SKPath Polygon(ReadOnlySpan<SKPoint> corners)
    {
        using var b = new SKPathBuilder();
        b.AddPoly(corners, true);
        return b.Detach();
    }

    /// <summary>A star, or with many rays a prickly ball. The first ray points to <paramref name="degrees"/>.</summary>
    public static SKPath Star(SKPoint middle, int rays, float outer, float inner, float degrees = -90)
    {
        Span<SKPoint> corners = stackalloc SKPoint[rays * 2];
        for (int i = 0; i < corners.Length; i++) corners[i] = Polar(middle, i % 2 == 0 ? outer : inner, degrees + i * 180f / rays);
        return Polygon(corners);
    }

    /// <summary>The point in a direction: 0 degrees is right, 90 down.</summary>
    public static SKPoint Polar(SKPoint from, float distance, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(from.X + distance * cos, from.Y + distance * sin);
    }

    /// <summary>Draws only inside a shape until the canvas is restored.</summary>
    public static void ClipTo(this SKCanvas canvas, SKPath shape) => canvas.ClipPath(shape, SKClipOperation.Intersect, true);

    /// <summary>Leaves a shape free until the canvas is restored.</summary>
    public static void ClipOut(this SKCanvas canvas, SKPath shape) => canvas.ClipPath(shape, SKClipOperation.Difference, true);
}
