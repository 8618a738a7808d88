using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>How a theme looks with the player's windling. The picture takes a while, so it is drawn in the background.</summary>
/// <param name="Pixels">Its width and height.</param>
readonly record struct ThemeSample(int Theme, int Shape, int Pixels)
{
    /// <summary>As large as it is on most cards, and the board on it.</summary>
    const float Side = 190, Board = 148;

    public static ThemeSample Of(int theme, World world, float times = 1) =>
        new(theme, UserProfile.Instance.playerShapeId, (int)MathF.Ceiling(Side * times * world.View.Scale));

    public static SKImage Draw(ThemeSample what)
    {
        using var surface = SKSurface.Create(new SKImageInfo(what.Pixels, what.Pixels, SKColorType.Bgra8888, SKAlphaType.Opaque));
        surface.Canvas.Scale(what.Pixels / Side);
        Samples.Theme(surface.Canvas, new(0, 0, Side, Side), Themes.All[what.Theme], (Shapes.Kind)what.Shape, Board);
        return surface.Snapshot();
    }

    /// <summary>Fills a rectangle; what doesn't fit is cut off at its sides.</summary>
    public static void Show(SKCanvas canvas, SKImage picture, SKRect r)
    {
        float scale = MathF.Max(r.Width / picture.Width, r.Height / picture.Height), width = picture.Width * scale, height = picture.Height * scale;
        canvas.DrawImage(picture, SKRect.Create(r.MidX - width / 2, r.MidY - height / 2, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
    }
}

/// <summary>Keeps the samples of all themes ready, so that nobody waits for them.</summary>
public sealed class ThemeSamples : Drawn
{
    const double WhenAllIsQuiet = 6;

    SlowPicture<ThemeSample>[] all = [];

    protected override void OnCreated()
    {
        all = [.. Themes.All.Select(_ => new SlowPicture<ThemeSample>(this, ThemeSample.Draw))];
        World.Resized.Tell(this, _ => Await());
        CustomizeShopPopup.OnShapeChanged.Tell(this, _ => Await());
        Await();
    }

    void Await()
    {
        Cancel(Ask);
        Call(Ask, WhenAllIsQuiet);
    }

    void Ask()
    {
        for (int i = 0; i < all.Length; i++) all[i].Want(ThemeSample.Of(i, World));
    }

    public override void Paint(SKCanvas canvas, Vector2 size) { }
}
