using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Looking;

/// <summary>An object where it stands, in pixels.</summary>
/// <param name="Sight">Outside of this nothing of it shows.</param>
/// <param name="InList">It lies in something that scrolls, where things are rightly cut.</param>
sealed record Placed(SceneObject Object, SKMatrix Matrix, SKRect Sight, bool InList)
{
    public SKRect Area => Matrix.MapRect(SKRect.Create(Object.Size.X, Object.Size.Y));

    public bool IsTarget => Object.Get<Control>()?.Tapped != null && StackManager.Instance.PeekScreen() is { } front && Object.IsBelow(front);

    /// <summary>A button that was put out of use, since something is meant to lie on it.</summary>
    public bool IsShelved => IsTarget && Object.Deaf;
}

/// <summary>A line of text, with the ground that it was written on and what lay there in the end.</summary>
sealed record Written(string Text, Placed On, SKRect Area, SKRect Sight, SKColor Ink, SKColor[] Ground)
{
    public SKColor[] InTheEnd { get; set; } = [];
}

/// <summary>What stands in front of the last veil, or in the front window.</summary>
/// <param name="Unit">Pixels for one of the units that windows are designed in.</param>
sealed record Page(SKRect Area, float Unit, Placed[] Objects, List<Written> Lines, List<string> Shortened);

/// <summary>
/// Paints the window in front without its letters, and notes where they would stand and on what. The windows behind it are
/// painted once, so a sheet serves for one size.
/// </summary>
sealed class ProofSheet(World world) : IDisposable
{
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(world.View.Pixels.Width, world.View.Pixels.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
    SKImage? behind;

    SKCanvas Canvas => surface.Canvas;

    public Page Print()
    {
        var view = world.View;
        var whole = SKRect.Create(view.Pixels);
        var all = Shown(world.Root, whole, false).OrderBy(placed => Layer(placed.Object)).ToArray();
        int front = Math.Max(0, Array.FindLastIndex(all, placed => placed.Object == StackManager.Instance.PeekScreen() || IsVeil(placed, whole)));
        if (behind == null)
        {
            foreach (var placed in all[..front]) Paint(placed);
            behind = surface.Snapshot();
        }
        else Canvas.DrawImage(behind, 0, 0, SKSamplingOptions.Default);

        var page = new Page(whole, Room.In(view, view.Lying).Scale * view.Scale, all[front..], [], []);
        Text.Misfit = page.Shortened.Add;
        foreach (var placed in page.Objects)
        {
            Text.Reader = (text, box, ink) =>
            {
                var area = Canvas.TotalMatrix.MapRect(box);
                page.Lines.Add(new(text, placed, area, Canvas.DeviceClipBounds, ink, Pixels(area)));
            };
            Paint(placed);
        }
        (Text.Misfit, Text.Reader) = (null, null);
        foreach (var line in page.Lines) line.InTheEnd = Pixels(line.Area);
        return page;
    }

    static bool IsVeil(Placed placed, SKRect whole) => placed.Object.Get<Picture>() != null && SKRect.Inflate(placed.Area, 1, 1).Contains(whole);

    static int Layer(SceneObject o) => o.Layer != 0 || o.Parent == null ? o.Layer : Layer(o.Parent);

    /// <summary>Parents before their children. What is more than half faded counts as gone, and so do petals, which only pass by.</summary>
    IEnumerable<Placed> Shown(SceneObject o, SKRect sight, bool inList)
    {
        if (!o.Active || o.Alpha < .5f || o.Scale == 0 || o.Name == "petals") return [];
        SKPoint origin = InPixels(o, default), x = InPixels(o, Vector2.UnitX * 100) - origin, y = InPixels(o, Vector2.UnitY * 100) - origin;
        var placed = new Placed(o, new(x.X / 100, y.X / 100, origin.X, x.Y / 100, y.Y / 100, origin.Y, 0, 0, 1), sight, inList);
        if (o.Clips) sight = SKRect.Intersect(sight, placed.Area);
        return o.Children.SelectMany(child => Shown(child, sight, inList || o.Clips)).Prepend(placed);
    }

    SKPoint InPixels(SceneObject o, Vector2 point)
    {
        var at = o.ToCanvas(point) * world.View.Scale;
        return new(at.X, world.View.Pixels.Height - at.Y);
    }

    void Paint(Placed placed)
    {
        if (placed.InList && !placed.Sight.IntersectsWith(placed.Area)) return;
        foreach (var drawn in placed.Object.Behaviours.OfType<Drawn>())
        {
            int saves = Canvas.Save();
            Canvas.ClipRect(placed.Sight);
            Canvas.SetMatrix(placed.Matrix);
            drawn.Paint(Canvas, placed.Object.Size);
            Canvas.RestoreToCount(saves);
        }
    }

    SKColor[] Pixels(SKRect area)
    {
        using var pixels = surface.PeekPixels();
        var part = SKRectI.Intersect(SKRectI.Ceiling(area, outwards: false), pixels.Rect);
        var all = pixels.GetPixelSpan<SKColor>();
        var colours = new SKColor[Math.Max(0, part.Width) * Math.Max(0, part.Height)];
        for (int y = 0; y < part.Height && colours.Length > 0; y++)
            all.Slice((part.Top + y) * pixels.Width + part.Left, part.Width).CopyTo(colours.AsSpan(y * part.Width));
        return colours;
    }

    public void Dispose()
    {
        behind?.Dispose();
        surface.Dispose();
    }
}
