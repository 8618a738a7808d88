namespace Windlings.Look;

/// <summary>Photos and pictures of the game, as prints on white paper.</summary>
public static class Photos
{
    /// <summary>For pictures that are drawn much smaller than they are.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>A print that lies a little askew.</summary>
    /// <param name="picture">Draws what is on it into its white border.</param>
    public static void Print(SKCanvas canvas, SKRect r, Action<SKCanvas, SKRect> picture, float degrees = -2, float border = 10)
    {
        canvas.Save();
        canvas.RotateDegrees(degrees, r.MidX, r.MidY);
        Paper.Shadow(canvas, r, 18, 9, Ui.Shadow);
        Widgets.Well(canvas, r, 18, SKColors.White);
        var inside = SKRect.Inflate(r, -border, -border);
        using var hole = Paper.Squircle(inside, 12);
        canvas.ClipTo(hole);
        picture(canvas, inside);
        canvas.Restore();
    }

    /// <summary>An image that fills a box, cut off where it is longer.</summary>
    /// <param name="down">What stays of one that is too high: 0 its top, 1 its foot.</param>
    public static void Fill(SKCanvas canvas, SKImage image, SKRect box, float down = .5f)
    {
        float scale = Math.Min(image.Width / box.Width, image.Height / box.Height), w = box.Width * scale, h = box.Height * scale;
        canvas.DrawImage(image, SKRect.Create((image.Width - w) / 2, (image.Height - h) * down, w, h), box, Smooth);
    }

    /// <summary>The frame that shows what stays of a photo: all else lies in the dark.</summary>
    public static void Crop(SKCanvas canvas, SKRect area, SKRect frame)
    {
        using var hole = Paper.Squircle(frame, 26);
        canvas.Save();
        canvas.ClipOut(hole);
        canvas.DrawRect(area, Paper.Fill(Ui.Night.Alpha(.80f)));
        canvas.Restore();
        for (int i = 1; i < 3; i++)
        {
            float x = frame.Left + frame.Width * i / 3, y = frame.Top + frame.Height * i / 3;
            canvas.DrawLine(x, frame.Top + 8, x, frame.Bottom - 8, Paper.Line(SKColors.White.Alpha(.35f), 2));
            canvas.DrawLine(frame.Left + 8, y, frame.Right - 8, y, Paper.Line(SKColors.White.Alpha(.35f), 2));
        }
        canvas.DrawPath(hole, Paper.Line(SKColors.White, 5));
    }
}
