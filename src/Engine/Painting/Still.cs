using System.Numerics;
using SkiaSharp;

namespace Windlings.Engine;

/// <summary>What an object looked like at one moment. It can be shown when the object itself has gone.</summary>
public sealed class Still : Drawn
{
    readonly SKImage picture;
    readonly SKPointI at;
    readonly float scale;

    Still(SKImage picture, SKPointI at, float scale) => (this.picture, this.at, this.scale) = (picture, at, scale);

    /// <summary>Leaves a picture of an object where the object is, in front of its siblings. None if it never showed.</summary>
    public static SceneObject? Of(SceneObject o)
    {
        if (o.Parent == null || !o.IsShown || o.Painted.IsEmpty || o.World.View.Painter is not { } painter) return null;
        float scale = MathF.Abs(o.Matrix.ScaleX) / (o.Scale == 0 ? 1 : o.Scale);
        if (o.Picture == null) painter.Keep(o, scale, o.Size);
        if (o.Picture == null) return null;
        var still = new Still(o.Picture, o.PictureAt, o.PictureScale);
        o.Picture = null;
        var left = o.Parent.Add(o.Name + " (still)");
        left.Place = o.Place;
        left.With(still);
        return left;
    }

    public override float Reach => MathF.Max(-at.X, -at.Y) / scale;

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(1 / scale);
        canvas.DrawImage(picture, at.X, at.Y, new SKSamplingOptions(SKFilterMode.Linear));
    }

    protected override void OnDestroyed() => picture.Dispose();
}
