using System.Numerics;
using SkiaSharp;

namespace Windlings.Engine;

/// <summary>Puts a world on a surface. Only what changed since the last time is painted.</summary>
public sealed class Painter : IDisposable
{
    readonly World world;
    readonly View view;
    readonly List<SKRectI> painted = [];
    readonly List<SceneObject> blurred = [];        // pictures that were shown scaled, to be sharpened at rest
    SKPaint? fade;                                  // made late: the first paint loads the drawing library
    SceneObject? cover;                             // hides all that is drawn before it

    public Painter(World world)
    {
        (this.world, view) = (world, world.View);
        view.Painter = this;
    }

    /// <summary>Something was drawn quickly while it moved and wants to be drawn well now.</summary>
    public bool Unfinished => blurred.Count > 0;

    /// <summary>Returns the parts of the surface that are new, to be presented. The list holds until the next call.</summary>
    public IReadOnlyList<SKRectI> Paint(SKSurface surface, SKSizeI size)
    {
        using var inside = world.Enter();
        var whole = new SKRectI(0, 0, size.Width, size.Height);
        if (Fit(size)) view.Stale.Add(whole);
        Sharpen();
        Settle(world.Root, view.Matrix, view.Units, false);
        view.Stale.Clip(whole);
        painted.Clear();
        painted.AddRange(view.Stale.Parts);
        view.Stale.Clear();
        view.Painting = true;
        try
        {
            foreach (var part in painted) Paint(surface.Canvas, part);
        }
        finally { view.Painting = false; }
        return painted;
    }

    /// <summary>Fits the world to the window's size. True if that is new.</summary>
    public bool Fit(SKSizeI size)
    {
        bool lay = view.Lying;
        if (!view.Fit(size)) return false;
        world.Root.Settled = false;
        world.Root.Quiet = false;
        using (world.Enter()) world.Resized.Raise(view.Lying != lay);
        return true;
    }

    void Paint(SKCanvas canvas, SKRectI part)
    {
        canvas.Save();
        canvas.ClipRect(part);
        cover = null;
        if (!view.Lifted.Exists(o => o.IsShown)) FindCover(world.Root, view.Matrix, view.Units, part);
        Draw(canvas, world.Root, view.Matrix, view.Units, part);
        cover = null;
        foreach (var o in view.Lifted)
            if (o.IsShown) DrawLifted(canvas, o, part);
        canvas.Restore();
    }

    void DrawLifted(SKCanvas canvas, SceneObject o, SKRectI part)
    {
        if (!o.Painted.IntersectsWith(part)) return;
        float alpha = 1;
        for (var above = o.Parent; above != null; above = above.Parent) alpha *= above.Alpha;
        if (alpha < 1) canvas.SaveLayer(Fading(alpha));
        DrawSelf(canvas, o, o.Parent!.Matrix, o.Parent.Size, part);
        if (alpha < 1) canvas.Restore();
    }

    public void Dispose() => fade?.Dispose();

    // ---------- where everything is ----------

    SKRectI Settle(SceneObject o, SKMatrix parent, Vector2 room, bool carried)
    {
        if (!o.Active) return SKRectI.Empty;
        bool moved = carried || !o.Settled;
        if (!moved && o.Quiet) return o.Painted;
        var size = o.Parent == null ? room : o.Place.SizeIn(room);
        var matrix = o.Parent == null ? parent : o.Place.MatrixIn(parent, room);
        var area = SKRectI.Empty;
        foreach (var drawn in o.Drawings)
            area = Join(area, SKRectI.Ceiling(matrix.MapRect(SKRect.Inflate(new(0, 0, size.X, size.Y), drawn.Reach, drawn.Reach)), true));
        foreach (var child in o.Parts)
        {
            var below = Settle(child, matrix, size, moved);
            area = Join(area, below);
        }
        if (o.Clips) area = SKRectI.Intersect(area, SKRectI.Ceiling(matrix.MapRect(new SKRect(0, 0, size.X, size.Y)), true));
        if (moved) view.Stale.Add(area);
        (o.Painted, o.Settled, o.Quiet) = (area, true, true);
        return area;
    }

    static SKRectI Join(SKRectI a, SKRectI b) => a.IsEmpty ? b : b.IsEmpty ? a : SKRectI.Union(a, b);

    /// <summary>Looks from the front for something that hides all behind it.</summary>
    bool FindCover(SceneObject o, SKMatrix parent, Vector2 room, SKRectI part)
    {
        if (!o.Active || o.Alpha < 1 || o.Clips || o.Place.Degrees != 0 || !o.Painted.Contains(part)) return false;
        var size = o.Parent == null ? room : o.Place.SizeIn(room);
        var matrix = o.Parent == null ? parent : o.Place.MatrixIn(parent, room);
        if (!o.Kept)
            for (int i = o.Children.Count - 1; i >= 0; i--)
                if (FindCover(o.Children[i], matrix, size, part)) return true;
        foreach (var drawn in o.Drawings)
            if (drawn.Opaque && SKRectI.Floor(SKRect.Inflate(matrix.MapRect(new SKRect(0, 0, size.X, size.Y)), .01f, .01f), true).Contains(part))
            {
                cover = o;
                return true;
            }
        return false;
    }

    // ---------- drawing ----------

    void Draw(SKCanvas canvas, SceneObject o, SKMatrix parent, Vector2 room, SKRectI part)
    {
        if (cover != null && (o.Alpha < 1 || o.Kept && o != cover)) return;     // what hides it can't be inside
        if (o.Active && o.Layer == 0 && o.Alpha > 0 && o.Painted.IntersectsWith(part)) DrawSelf(canvas, o, parent, room, part);
    }

    void DrawSelf(SKCanvas canvas, SceneObject o, SKMatrix parent, Vector2 room, SKRectI part)
    {
        var size = o.Parent == null ? room : o.Place.SizeIn(room);
        var matrix = o.Parent == null ? parent : o.Place.MatrixIn(parent, room);
        if (o == cover) cover = null;
        if (o.Kept)
        {
            if (cover == null) Stamp(canvas, o, matrix, size);
            return;
        }
        int saves = canvas.SaveCount;
        if (o.Alpha < 1)
        {
            canvas.ResetMatrix();
            canvas.SaveLayer(SKRect.Create(o.Painted.Left, o.Painted.Top, o.Painted.Width, o.Painted.Height), Fading(o.Alpha));
        }
        canvas.SetMatrix(matrix);
        if (o.Clips)
        {
            canvas.Save();
            canvas.ClipRect(new(0, 0, size.X, size.Y));
        }
        if (cover == null)
            foreach (var drawn in o.Drawings) Paint(canvas, drawn, size);
        foreach (var child in o.Parts) Draw(canvas, child, matrix, size, part);
        canvas.RestoreToCount(saves);
    }

    void Paint(SKCanvas canvas, Drawn drawn, Vector2 size)
    {
        int saves = canvas.SaveCount;
        try { drawn.Paint(canvas, size); }
        catch (Exception error) { world.Report(drawn, error); }
        canvas.RestoreToCount(saves);
    }

    SKPaint Fading(float alpha)
    {
        fade ??= new();
        fade.Color = SKColors.White.WithAlpha((byte)Math.Clamp(255 * alpha, 0, 255));
        return fade;
    }

    // ---------- kept pictures ----------

    void Stamp(SKCanvas canvas, SceneObject o, SKMatrix matrix, Vector2 size)
    {
        if (o.Place.Scale <= 0) return;
        float turnless = MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY) / o.Place.Scale;
        if (o.Picture == null || o.PictureSize != size) Keep(o, turnless, size);
        if (o.Picture == null) return;
        bool crisp = matrix.SkewX == 0 && MathF.Abs(matrix.ScaleX - o.PictureScale) < .0005f;
        var paint = Fading(o.Alpha);
        if (crisp)
        {
            canvas.ResetMatrix();
            canvas.DrawImage(o.Picture, MathF.Round(matrix.TransX) + o.PictureAt.X, MathF.Round(matrix.TransY) + o.PictureAt.Y,
                SKSamplingOptions.Default, paint);
            return;
        }
        canvas.SetMatrix(matrix.PreConcat(SKMatrix.CreateScale(1 / o.PictureScale, 1 / o.PictureScale)));
        canvas.DrawImage(o.Picture, o.PictureAt.X, o.PictureAt.Y, new SKSamplingOptions(SKFilterMode.Linear), paint);
        if (MathF.Abs(turnless - o.PictureScale) > .0005f && !blurred.Contains(o)) blurred.Add(o);
    }

    /// <summary>Pictures whose size changed on the way are made anew once they rest.</summary>
    void Sharpen()
    {
        for (int i = blurred.Count - 1; i >= 0; i--)
        {
            var o = blurred[i];
            if (o.Exists && !IsCalm(o)) continue;
            blurred.RemoveAt(i);
            if (o.Exists) o.Changed();
        }
    }

    static bool IsCalm(SceneObject o)
    {
        for (var at = o; at != null; at = at.Parent) if (!at.Settled) return false;
        return true;
    }

    internal void Keep(SceneObject o, float scale, Vector2 size)
    {
        var zoom = SKMatrix.CreateScale(scale, scale);
        var area = Bounds(o, zoom, size);
        if (area.Width <= 0 || area.Height <= 0) return;
        using var surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        if (surface == null) return;
        var canvas = surface.Canvas;
        var matrix = SKMatrix.CreateTranslation(-area.Left, -area.Top).PreConcat(zoom);
        canvas.SetMatrix(matrix);
        foreach (var drawn in o.Drawings) Paint(canvas, drawn, size);
        foreach (var child in o.Parts) DrawWhole(canvas, child, matrix, size);
        o.ForgetPicture();
        (o.Picture, o.PictureAt, o.PictureScale, o.PictureSize) = (surface.Snapshot(), new(area.Left, area.Top), scale, size);
    }

    static SKRectI Bounds(SceneObject o, SKMatrix matrix, Vector2 size)
    {
        var area = SKRectI.Empty;
        foreach (var drawn in o.Drawings)
            area = Join(area, SKRectI.Ceiling(matrix.MapRect(SKRect.Inflate(new(0, 0, size.X, size.Y), drawn.Reach, drawn.Reach)), true));
        if (o.Clips) return area;
        foreach (var child in o.Parts)
            if (child.Active && child.Layer == 0) area = Join(area, Bounds(child, child.Place.MatrixIn(matrix, size), child.Place.SizeIn(size)));
        return area;
    }

    void DrawWhole(SKCanvas canvas, SceneObject o, SKMatrix parent, Vector2 room)
    {
        if (!o.Active || o.Layer != 0 || o.Alpha <= 0) return;
        var size = o.Place.SizeIn(room);
        var matrix = o.Place.MatrixIn(parent, room);
        if (o.Kept) { Stamp(canvas, o, matrix, size); return; }
        int saves = canvas.SaveCount;
        if (o.Alpha < 1) canvas.SaveLayer(Fading(o.Alpha));
        canvas.SetMatrix(matrix);
        if (o.Clips)
        {
            canvas.Save();
            canvas.ClipRect(new(0, 0, size.X, size.Y));
        }
        foreach (var drawn in o.Drawings) Paint(canvas, drawn, size);
        foreach (var child in o.Parts) DrawWhole(canvas, child, matrix, size);
        canvas.RestoreToCount(saves);
    }
}
