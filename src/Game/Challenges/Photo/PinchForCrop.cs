using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>
/// A photo behind the frame that shows what stays of it. One finger moves it; two, or the wheel, zoom it round their place.
/// </summary>
public sealed class PinchForCrop(SKImage photo) : Control, IScrolled
{
    const float _zoomLerpSpeed = 10, ForOneStep = .1f, NearEnough = .001f;

    /// <summary>The zoom that the photo glides to, and the place that stays where it is meanwhile.</summary>
    float _currentZoom = 1;
    Vector2 zoomCentre;
    Routine? gliding;

    float _startPinchDist, _startPinchZoom;
    Vector2 grabbed;

    /// <summary>After a pinch nothing is dragged until all fingers have left.</summary>
    bool blockPan;

    public Framing Framing { get; set { field = value; Refresh(); } } = new(new(photo.Width, photo.Height));

    /// <summary>Where the middle of the frame lies.</summary>
    public Vector2 FrameMiddle { get; set { field = value; Refresh(); } }

    /// <summary>A finger or the wheel is at work.</summary>
    public Action? Handled { get; init; }

    public override bool Keeps => false;
    public override bool Opaque => true;

    // ---------- hands ----------

    Touch[] Fingers => [.. World.Input.Touches.Where(touch => touch.On == Object)];

    Vector2 InFrame(Vector2 onCanvas) => Object.FromCanvas(onCanvas) - FrameMiddle;

    bool ITouched.Feels => true;

    bool IScrolled.Wants(Touch touch) => false;

    void ITouched.Pressed(Touch touch)
    {
        Handled?.Invoke();
        grabbed = InFrame(touch.At);
        blockPan = Fingers.Length > 1;
        OnPinchStart();
    }

    void ITouched.Released(Touch touch) => OnPinchStart();

    void OnPinchStart()
    {
        if (Fingers is not [var one, var other]) return;
        (_startPinchDist, _startPinchZoom) = (MathF.Max(1, Vector2.Distance(one.At, other.At)), _currentZoom);
        zoomCentre = InFrame((one.At + other.At) / 2);
    }

    void ITouched.Dragged(Touch touch)
    {
        if (Fingers is [var one, var other]) ZoomTo(Vector2.Distance(one.At, other.At) / _startPinchDist * _startPinchZoom);
        if (blockPan) return;
        Framing = Framing.Moved(InFrame(touch.At) - grabbed);
        grabbed = InFrame(touch.At);
    }

    void IScrolled.Wheeled(float steps, Vector2 at)
    {
        Handled?.Invoke();
        zoomCentre = InFrame(at);
        ZoomTo(_currentZoom * (1 + steps * ForOneStep));
    }

    void ZoomTo(float zoom)
    {
        _currentZoom = Math.Clamp(zoom, 1, Framing.MaxZoom);
        if (gliding is not { Ended: false }) gliding = Run(Glide());
    }

    IEnumerator<Wait> Glide()
    {
        while (MathF.Abs(_currentZoom - Framing.Zoom) > NearEnough)
        {
            double before = Object.Clock.Now;
            yield return Wait.Frame;
            float share = 1 - MathF.Exp(-_zoomLerpSpeed * (float)(Object.Clock.Now - before));
            Framing = Framing.Zoomed(float.Lerp(Framing.Zoom, _currentZoom, share), zoomCentre);
        }
        Framing = Framing.Zoomed(_currentZoom, zoomCentre);
    }

    // ---------- pictures ----------

    /// <summary>Only the framed part is drawn smoothly: the rest lies in the dark, and would take most of a frame's time.</summary>
    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        var corner = FrameMiddle - Framing.Frame / 2;
        var frame = SKRect.Create(corner.X, corner.Y, Framing.Frame.X, Framing.Frame.Y);
        r.Inflate(2, 2);
        canvas.DrawRect(r, Paper.Fill(Ui.Night));
        DrawPhoto(canvas, frame, r, new(SKFilterMode.Nearest, SKMipmapMode.Nearest));
        DrawPhoto(canvas, frame, frame, new(SKFilterMode.Linear, SKMipmapMode.Nearest));
        Photos.Crop(canvas, r, frame);
    }

    /// <summary>What is in the frame, one pixel for each of its units.</summary>
    public SKImage Cut()
    {
        var size = new SKSizeI((int)Framing.Frame.X, (int)Framing.Frame.Y);
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        DrawPhoto(surface.Canvas, SKRect.Create(size), SKRect.Create(size), Photos.Smooth);
        return surface.Snapshot();
    }

    /// <summary>Turned once to the right. Turning it in every frame would take longer than all else.</summary>
    SKImage? onItsSide;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        onItsSide?.Dispose();
    }

    void DrawPhoto(SKCanvas canvas, SKRect frame, SKRect within, SKSamplingOptions sampling)
    {
        canvas.Save();
        canvas.ClipRect(within);
        canvas.Translate(frame.MidX + Framing.Middle.X, frame.MidY + Framing.Middle.Y);
        bool lies = Framing.Turns % 2 == 1;
        float scale = Framing.Turns < 2 ? Framing.Scale : -Framing.Scale, mirrored = Framing.IsMirrored ? -scale : scale;
        canvas.Scale(lies ? scale : mirrored, lies ? mirrored : scale);
        var image = lies ? onItsSide ??= PictureFile.Righted(photo, SKEncodedOrigin.RightTop) : photo;
        canvas.DrawImage(image, -image.Width / 2f, -image.Height / 2f, sampling);
        canvas.Restore();
    }
}
