namespace Windlings.Look;

/// <summary>Pens, scissors and light: what makes flat paths look like cut paper.</summary>
public static partial class Paper
{
    [ThreadStatic] static SKPaint? fill, line;

    /// <summary>The thread's fill pen. Use it at once: the next call recolours it. A shader is taken over and let go.</summary>
    public static SKPaint Fill(SKColor colour, SKShader? shader = null)
    {
        fill ??= new SKPaint { IsAntialias = true };
        fill.Color = colour;
        fill.Shader = shader;
        fill.MaskFilter = null;
        fill.BlendMode = SKBlendMode.SrcOver;
        shader?.Dispose();
        return fill;
    }

    /// <summary>The thread's pen for lines with round ends. Use it at once: the next call recolours it.</summary>
    public static SKPaint Line(SKColor colour, float width)
    {
        line ??= new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        line.Color = colour;
        line.StrokeWidth = width;
        line.PathEffect = null;
        return line;
    }

    /// <summary>A line of dots or dashes: each as long as <paramref name="dash"/>, <paramref name="gap"/> apart.</summary>
    public static SKPaint Dashed(SKColor colour, float width, float dash, float gap)
    {
        var pen = Line(colour, width);
        using var dashes = SKPathEffect.CreateDash([dash, gap], 0);
        pen.PathEffect = dashes;
        return pen;
    }

    /// <summary>The fill pen with a soft edge.</summary>
    public static SKPaint Soft(SKColor colour, float blur)
    {
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        return Soft(colour, filter);
    }

    /// <summary>The same with a ready filter, for what is drawn in every frame.</summary>
    internal static SKPaint Soft(SKColor colour, SKMaskFilter filter)
    {
        var pen = Fill(colour);
        pen.MaskFilter = filter;
        return pen;
    }
}
