namespace Windlings.Look;

public static partial class Paper
{
    /// <summary>
    /// Colours running downwards. A picture one pixel wide, because a real gradient shader takes the processor eight times as long.
    /// </summary>
    public static SKShader Down(float top, float bottom, params ReadOnlySpan<SKColor> colours)
    {
        const int steps = 128;
        Span<uint> pixels = stackalloc uint[steps];
        for (int i = 0; i < steps; i++)
        {
            float at = (i + .5f) / steps * (colours.Length - 1);
            int from = Math.Min((int)at, colours.Length - 2);
            var c = colours[from].Mix(colours[from + 1], at - from);
            pixels[i] = (uint)(c.Alpha << 24 | c.Red * c.Alpha / 255 << 16 | c.Green * c.Alpha / 255 << 8 | c.Blue * c.Alpha / 255);
        }
        var info = new SKImageInfo(1, steps, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var strip = SKImage.FromPixelCopy(info, System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels));
        var place = SKMatrix.CreateScaleTranslation(1, (bottom - top) / steps, 0, top);
        return strip.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), place);
    }

    /// <summary>Two shadows from one light above: a wide soft one and a tight one where things touch.</summary>
    public static void Shadow(SKCanvas canvas, SKPath shape, float height, SKColor colour, float strength = 1)
    {
        canvas.Save();
        canvas.Translate(0, height);
        canvas.DrawPath(shape, Soft(colour.Alpha(.22f * strength), height * .9f));
        canvas.Translate(0, -height * .7f);
        canvas.DrawPath(shape, Soft(colour.Alpha(.26f * strength), height * .22f + .4f));
        canvas.Restore();
    }

    /// <summary>The same under a squircle. Blurred rectangles with round corners cost next to nothing.</summary>
    public static void Shadow(SKCanvas canvas, SKRect r, float radius, float height, SKColor colour, float strength = 1)
    {
        radius = Math.Min(radius, Math.Min(r.Width, r.Height) / 2);
        r.Offset(0, height);
        canvas.DrawRoundRect(r, radius, radius, Soft(colour.Alpha(.22f * strength), height * .9f));
        r.Offset(0, -height * .7f);
        canvas.DrawRoundRect(r, radius, radius, Soft(colour.Alpha(.26f * strength), height * .22f + .4f));
    }

    /// <summary>The soft shadow under something that stands on the land.</summary>
    public static void Foot(SKCanvas canvas, float x, float y, float width, SKColor shade) =>
        canvas.DrawOval(x, y, width / 2, width * .085f, Soft(shade.Alpha(.42f), width * .05f));

    /// <summary>A light line along the upper edge of a shape, as on the cut edge of card.</summary>
    public static void EdgeLight(SKCanvas canvas, SKPath shape, SKColor colour, float width)
    {
        canvas.Save();
        canvas.ClipTo(shape);
        using var lowered = Moved(shape, width * .35f, width);
        canvas.ClipOut(lowered);
        canvas.DrawRect(shape.Bounds, Fill(colour));
        canvas.Restore();
    }

    /// <summary>A squircle of card: its colour grows a little lighter upwards, and its upper edge catches the light.</summary>
    public static void Face(SKCanvas canvas, SKRect r, float radius, SKColor colour, float light = .22f, float edge = 2)
    {
        var bright = colour.Mix(SKColors.White, light);
        if (edge > 0)
        {
            // A bright copy looks out from behind the face.
            using var behind = Squircle(new(r.Left, r.Top, r.Right - 1, r.Bottom - edge), radius);
            canvas.DrawPath(behind, Fill(bright.Mix(SKColors.White, .75f)));
        }
        using var face = Squircle(new(r.Left + edge * .35f, r.Top + edge, r.Right, r.Bottom), radius);
        canvas.DrawPath(face, Fill(colour, Down(r.Top, r.Bottom, bright, colour)));
    }

    /// <summary>The paper rings of the sun, as a glow behind what is won.</summary>
    public static void Rings(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        for (int i = 4; i >= 1; i--)
        {
            var light = Fill(colour.Mix(SKColors.White, .4f).Alpha(.17f));
            light.BlendMode = SKBlendMode.Screen; // lightens what lies below, never muddies it
            canvas.DrawCircle(x, y, radius * i / 4, light);
        }
    }
}
