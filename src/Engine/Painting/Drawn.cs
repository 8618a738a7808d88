using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Windlings.Engine;

/// <summary>How an object looks: drawn from its fields alone, into a rectangle whose upper left corner is 0, 0.</summary>
public abstract class Drawn : Behaviour
{
    /// <summary>How far shadows reach beyond the rectangle.</summary>
    public virtual float Reach => 0;

    /// <summary>It fills its whole rectangle, so what lies under it needs no painting.</summary>
    public virtual bool Opaque => false;

    public abstract void Paint(SKCanvas canvas, Vector2 size);

    /// <summary>What it shows has changed.</summary>
    protected void Changed() => Object.Changed();
}

/// <summary>The part of an object that painting needs.</summary>
public sealed partial class SceneObject
{
    readonly List<Drawn> drawings = [];
    internal ReadOnlySpan<Drawn> Drawings => CollectionsMarshal.AsSpan(drawings);


    /// <summary>Its children, for painting: going through them makes no garbage.</summary>
    internal ReadOnlySpan<SceneObject> Parts => CollectionsMarshal.AsSpan(children);

    internal readonly List<Tween> Tweens = [];

    public float Alpha { get; set { if (field == value) return; field = value; Moved(); } } = 1;

    /// <summary>Keeps it and all below as one picture, which is moved and faded without being painted again.</summary>
    public bool Kept { get; set { if (field == value) return; field = value; ForgetPicture(); Changed(); } }

    /// <summary>Nothing below it shows outside its rectangle.</summary>
    public bool Clips { get; set { if (field == value) return; field = value; Changed(); } }

    /// <summary>Above 0 it is drawn over everything of a lower layer, wherever it hangs.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field == value) return;
            Moved();
            World.View.Lifted.Remove(this);
            field = value;
            if (value != 0)
            {
                int at = World.View.Lifted.FindIndex(o => o.Layer > value);
                World.View.Lifted.Insert(at < 0 ? World.View.Lifted.Count : at, this);
            }
            Changed();
        }
    }

    internal SKImage? Picture;
    internal SKPointI PictureAt;
    internal float PictureScale;
    internal Vector2 PictureSize;

    internal SKRectI Painted;       // where it was painted last, in pixels, with all below it
    internal bool Settled;          // it still lies there and looks the same
    internal bool Quiet;            // so does all below it

    /// <summary>It lies elsewhere or shows differently; its own picture still holds.</summary>
    void Moved()
    {
        if (!Exists) return;
        if (World.View.Painting) throw new InvalidOperationException($"{this} was changed by painting.");
        Settled = false;
        World.View.Stale.Add(Painted);
        for (var o = Parent; o != null; o = o.Parent)
        {
            o.Quiet = false;
            o.ForgetPicture();
        }
    }

    /// <summary>What it shows has changed.</summary>
    public void Changed()
    {
        Moved();
        ForgetPicture();
    }

    /// <summary>Only a part of what it shows has changed, measured in its own units. The rest stays on the screen as it is.</summary>
    public void Changed(SKRect part)
    {
        if (!Exists) return;
        if (IsShown) World.View.Stale.Add(SKRectI.Ceiling(Matrix.MapRect(part), true));
        for (var o = this; o != null; o = o.Parent) o.ForgetPicture();
    }

    internal void ForgetPicture()
    {
        Picture?.Dispose();
        Picture = null;
    }
}
