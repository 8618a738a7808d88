using System.Numerics;
using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>A picture with words in it, one for each language. A language that has none shows nothing rather than a foreign one.</summary>
/// <param name="doOverrideNativeSize">Its object takes the size of the picture.</param>
public sealed class LocaleImage(string loadFolderName, string imageID, bool doOverrideNativeSize = false) : Drawn
{
    SKImage? sprite;

    protected override void OnCreated() => LocaleManager.Instance.OnLocaleChangedEvent.Tell(this, _ => OnLocaleChanged());
    protected override void OnShown() => OnLocaleChanged();
    protected override void OnDestroyed() => sprite?.Dispose();

    void OnLocaleChanged()
    {
        sprite?.Dispose();
        sprite = LocaleManager.Instance.GetSpriteFromID(loadFolderName, imageID);
        if (sprite != null && doOverrideNativeSize)
            Object.Place = Object.Place with { AnchorMax = Object.Place.AnchorMin, Size = new(sprite.Width, sprite.Height) };
        Changed();
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (sprite != null) canvas.DrawImage(sprite, SKRect.Create(size.X, size.Y), new SKSamplingOptions(SKFilterMode.Linear));
    }
}
