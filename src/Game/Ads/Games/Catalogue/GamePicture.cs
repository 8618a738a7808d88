using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;

namespace Windlings.Game.Ads;

/// <summary>Where an icon or a banner lies. A <see cref="HeldPicture"/> reads it.</summary>
public sealed class GamePicture
{
    const int MostBytes = 5 << 20, LongestSide = 4096;

    readonly Func<SKImage> read;

    GamePicture(Func<SKImage> read) => this.read = read;

    public static GamePicture? Packaged(string path) => Package.Has(path) ? new(() => Decode(Package.Bytes(path))) : null;

    /// <summary>One that turns out to be damaged is set aside, so that the next load fetches it again.</summary>
    public static GamePicture? Stored(DataFolder folder, string file) => !folder.Has(file) ? null : new(() =>
    {
        try { return Decode(StoredPictures.Reversed(folder.ReadBytes(file) ?? [])); }
        catch (RefusedException damage) when (folder.Has(file))
        {
            folder.SetAside(file, damage.Message);
            throw;
        }
    });

    /// <summary>Takes too long for the game's thread.</summary>
    internal SKImage Read() => read();

    /// <exception cref="RefusedException">It is no picture, or too large.</exception>
    internal static SKImage Decode(byte[] bytes)
    {
        if (bytes.Length > MostBytes) throw new RefusedException("It has more than 5 MB.");
        using var file = new MemoryStream(bytes);
        return PictureFile.Read(file, size => Math.Max(size.Width, size.Height) <= LongestSide
            ? size
            : throw new RefusedException($"It has more than {LongestSide} pixels a side."));
    }
}

/// <summary>Decodes a picture on another thread, and keeps it as long as its object lives.</summary>
public sealed class HeldPicture(Action changed) : Behaviour
{
    GamePicture? wanted;

    /// <summary>The one before stays until the next is ready.</summary>
    public SKImage? Image { get; private set; }

    public void Show(GamePicture? picture)
    {
        wanted = picture;
        if (picture == null) Hold(null);
        else Compute(picture.Read, outcome =>
        {
            if (wanted == picture) Hold(outcome.Answer);
            else outcome.Answer?.Dispose();
        });
    }

    void Hold(SKImage? image)
    {
        Image?.Dispose();
        Image = image;
        changed();
    }

    protected override void OnDestroyed()
    {
        Image?.Dispose();
        Image = null;
    }
}
