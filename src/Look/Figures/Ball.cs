namespace Windlings.Look;

/// <summary>
/// Light and shade for small round figures, as two little pictures that serve all colours. Gradients and blurs of their own would
/// cost each creature more than all the rest of it.
/// </summary>
static class Ball
{
    const float Reach = 1.6f;
    const int Grain = 30;       // pixels for a radius

    static readonly Lazy<SKImage> Lit = new(() => Make(new(-.35f, -.55f), 1.9f,
        [SKColors.White.Alpha(.38f), SKColors.White.Alpha(0), Ui.Night.Alpha(0), Ui.Night.Alpha(.15f)], [0, .55f, .55f, 1]));

    static readonly Lazy<SKImage> Shade = new(() => Make(default, 1.25f,
        [Ui.Night.Alpha(.42f), Ui.Night.Alpha(.42f), Ui.Night.Alpha(.21f), Ui.Night.Alpha(0)], [0, .62f, .80f, 1]));

    /// <summary>Makes whatever the canvas is clipped to round: light from the upper left, a little shade at the lower right.</summary>
    public static void Light(SKCanvas canvas) => Draw(canvas, Lit.Value, new(-Reach, -Reach, Reach, Reach));

    /// <summary>The soft shadow that a round body with a radius of about 1 casts on what lies right below it.</summary>
    public static void Cast(SKCanvas canvas, float x, float y, float width = 1, float height = 1) =>
        Draw(canvas, Shade.Value, new(x - Reach * width, y - Reach * height, x + Reach * width, y + Reach * height));

    /// <summary>A round body on a canvas that was turned: the light still comes from above.</summary>
    public static void Draw(SKCanvas canvas, SKPath body, SKColor colour, float turned = 0)
    {
        canvas.Save();
        canvas.ClipTo(body);
        canvas.DrawRect(-Reach, -Reach, 2 * Reach, 2 * Reach, Paper.Fill(colour));
        TurnBack(canvas, turned);
        Light(canvas);
        canvas.Restore();
    }

    /// <summary>Undoes a turn wholly. What rounding leaves of it would make every picture ten times as slow to draw.</summary>
    public static void TurnBack(SKCanvas canvas, float degrees)
    {
        if (degrees == 0) return;
        canvas.RotateDegrees(-degrees);
        var matrix = canvas.TotalMatrix;
        if (Math.Abs(matrix.SkewX) > Math.Abs(matrix.ScaleX) * .0001f) return;
        matrix.SkewX = matrix.SkewY = 0;
        canvas.SetMatrix(in matrix);
    }

    /// <summary>Small figures need no smoothing: the pictures are soft already.</summary>
    static void Draw(SKCanvas canvas, SKImage picture, SKRect r) =>
        canvas.DrawImage(picture, r, new SKSamplingOptions(canvas.TotalMatrix.ScaleX > 1.2f * Grain ? SKFilterMode.Linear : SKFilterMode.Nearest));

    static SKImage Make(SKPoint middle, float radius, SKColor[] colours, float[] places)
    {
        int size = (int)(2 * Reach * Grain);
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Premul));
        using var light = SKShader.CreateRadialGradient(middle, radius, colours, places, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light };
        surface.Canvas.Scale(Grain);
        surface.Canvas.Translate(Reach, Reach);
        surface.Canvas.DrawPaint(paint);
        return surface.Snapshot();
    }
}
