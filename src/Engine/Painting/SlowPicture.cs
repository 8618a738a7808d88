using SkiaSharp;

namespace Windlings.Engine;

/// <summary>
/// A picture that takes longer than a frame. It is drawn on another thread, from what it shows alone; until it is there,
/// the one before it stays.
/// </summary>
/// <typeparam name="T">All that decides how it looks: what is equal looks the same and is drawn once.</typeparam>
public sealed class SlowPicture<T>(Drawn owner, Func<T, SKImage> draw) : SlowPicture(owner) where T : notnull
{
    /// <summary>What the owner shows from now on; it is painted again when the picture is there.</summary>
    public void Want(T what) => SlowPictures.Instance.Want(this, what);

    /// <summary>The picture, or the one before it, and what that shows.</summary>
    public SKImage? Get(out T what)
    {
        var image = Owner.World.Get<SlowPictures>()?.Find(this);
        what = image == null ? default! : (T)Shown!;
        return image;
    }

    internal override SKImage Draw(object what) => draw((T)what);
}

/// <summary>What slow pictures have in common, whatever they show.</summary>
public abstract class SlowPicture
{
    private protected SlowPicture(Drawn owner) => Owner = owner;

    internal Drawn Owner { get; }
    internal object? Wanted, Shown;

    /// <summary>It isn't shown any more.</summary>
    public void Leave() => Wanted = Shown = null;

    /// <summary>The picture that is wanted is there.</summary>
    public bool Ready => Wanted == null || Owner.World.Get<SlowPictures>()!.Has(Wanted);

    internal abstract SKImage Draw(object what);
}

/// <summary>Has slow pictures drawn and keeps those that were wanted last, since players turn their screens and come back.</summary>
public sealed class SlowPictures : Singleton<SlowPictures>
{
    const long MostBytes = 24 << 20;
    static readonly int AtATime = Math.Clamp(Environment.ProcessorCount - 1, 1, 4);

    readonly List<SlowPicture> wishes = [];
    readonly HashSet<object> drawing = [];
    readonly List<(object What, SKImage? Image)> drawn = [];        // the one wanted last at the end

    /// <summary>Draws when the picture is painted instead of in the background: for games without a window.</summary>
    public bool AtOnce { get; set; }

    internal bool Has(object what) => AtOnce || IndexOf(what) >= 0;

    /// <summary>It is asked in every frame, so it makes no garbage.</summary>
    int IndexOf(object what)
    {
        for (int i = drawn.Count - 1; i >= 0; i--)
            if (drawn[i].What.Equals(what)) return i;
        return -1;
    }

    internal void Want(SlowPicture wish, object what)
    {
        if (what.Equals(wish.Wanted)) return;
        wish.Wanted = what;
        Forget();
        if (!wishes.Contains(wish)) wishes.Add(wish);
        int at = IndexOf(what);
        if (at >= 0)
        {
            drawn.Add(drawn[at]);
            drawn.RemoveAt(at);
        }
        if (Has(what)) Show(wish);
        else Begin();
    }

    internal SKImage? Find(SlowPicture wish)
    {
        if (wish.Shown is not { } what) return null;
        int at = IndexOf(what);
        if (at < 0 && AtOnce)
        {
            Tidy();
            drawn.Add((what, wish.Draw(what)));
            at = drawn.Count - 1;
        }
        return at < 0 ? null : drawn[at].Image;
    }

    void Forget() => wishes.RemoveAll(w => !w.Owner.Object.Exists);

    /// <summary>Only what is still wanted is drawn: of the many sizes of a window that is being resized, the last.</summary>
    void Begin()
    {
        Forget();
        foreach (var wish in wishes)
            if (wish.Wanted is { } what && !Has(what) && drawing.Count < AtATime && drawing.Add(what))
                Compute(() => wish.Draw(what), drawn => Finish(what, drawn.Answer));
    }

    void Finish(object what, SKImage? image)
    {
        drawing.Remove(what);
        drawn.Add((what, image));
        foreach (var wish in wishes)
            if (image != null && what.Equals(wish.Wanted) && wish.Owner.Object.Exists) Show(wish);
        Begin();
        Tidy();
    }

    static void Show(SlowPicture wish)
    {
        wish.Shown = wish.Wanted;
        wish.Owner.Object.Changed();
    }

    void Tidy()
    {
        long bytes = drawn.Sum(d => d.Image?.Info.BytesSize64 ?? 0);
        for (int i = 0; i < drawn.Count && bytes > MostBytes;)
        {
            var (what, image) = drawn[i];
            if (wishes.Exists(w => what.Equals(w.Wanted) || what.Equals(w.Shown))) { i++; continue; }
            bytes -= image?.Info.BytesSize64 ?? 0;
            image?.Dispose();
            drawn.RemoveAt(i);
        }
    }

    protected override void OnDestroyed()
    {
        foreach (var (_, image) in drawn) image?.Dispose();
        drawn.Clear();
    }
}
