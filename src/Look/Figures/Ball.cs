namespace Windlings.Look;

/// <summary>
/// Makes a flat shape round: light from the upper left, a little shade at the lower right. One small picture serves all colours;
/// a gradient shader of its own would cost each creature more than all the rest of it.
/// </summary>
static class Ball
{
    const int Size = 96;
    const float Reach = 1.6f;
    static readonly Lazy<SKImage> Picture = new(Make);

    /// <summary>Lights whatever the canvas is clipped to, round 0 with a radius of about 1.</summary>
    public static void Light(SKCanvas canvas) =>
        canvas.DrawImage(Picture.Value, new SKRect(-Reach, -Reach, Reach, Reach), new SKSamplingOptions(SKFilterMode.Linear));

    /// <summary>A round body round 0 on a canvas that was turned: the light still comes from above.</summary>
    public static void Draw(SKCanvas canvas, SKPath body, SKColor colour, float turned = 0)
    {
        canvas.DrawPath(body, Paper.Fill(colour));
        canvas.Save();
        canvas.ClipTo(body);
        canvas.RotateDegrees(-turned);
        Light(canvas);
        canvas.Restore();
    }

    static SKImage Make()
    {
        var info = new SKImageInfo(Size, Size, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        using var light = SKShader.CreateRadialGradient(new(-.35f, -.55f), 1.9f,
            [SKColors.White.Alpha(.38f), SKColors.White.Alpha(0), Ui.Night.Alpha(0), Ui.Night.Alpha(.15f)], [0, .55f, .55f, 1], SKShaderTileMode.Clamp);
        surface.Canvas.Scale(Size / 2 / Reach);
        surface.Canvas.Translate(Reach, Reach);
        using var paint = new SKPaint { Shader = light };
        surface.Canvas.DrawRect(-Reach, -Reach, 2 * Reach, 2 * Reach, paint);
        return surface.Snapshot();
    }
}
