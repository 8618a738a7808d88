using System.Runtime.InteropServices;
using SkiaSharp;

namespace Windlings.Trial;

/// <summary>An X display as a person has it: something to look at, a mouse and a keyboard.</summary>
sealed partial class Screen : IDisposable
{
    readonly nint display = XOpenDisplay(0);

    public Screen()
    {
        if (display == 0) throw new InvalidOperationException("There is no X display to play on.");
        ListenForAnswers();
    }

    public void Move(SKPoint to) => Act(XTestFakeMotionEvent(display, -1, (int)to.X, (int)to.Y, 0));
    public void Press() => Act(XTestFakeButtonEvent(display, 1, 1, 0));
    public void Release() => Act(XTestFakeButtonEvent(display, 1, 0, 0));

    /// <summary>Types letters of ASCII; a new line is the Enter key.</summary>
    public void Type(string text)
    {
        const nuint Enter = 0xff0d, Shift = 0xffe1;
        foreach (nuint symbol in text.Select(letter => letter == '\n' ? Enter : letter))
        {
            byte key = XKeysymToKeycode(display, symbol);
            byte[] keys = XkbKeycodeToKeysym(display, key, 0, 0) == symbol ? [key] : [XKeysymToKeycode(display, Shift), key];
            foreach (byte down in keys) XTestFakeKeyEvent(display, down, 1, 0);
            foreach (byte up in keys) XTestFakeKeyEvent(display, up, 0, 0);
        }
        XFlush(display);        // all at once, so that no key is down long enough to repeat
    }

    void Act(int accepted)
    {
        if (accepted == 0) throw new InvalidOperationException("The display takes no test input.");
        XFlush(display);
    }

    public SKBitmap Look(SKRectI place)
    {
        const int WholePixels = 2;
        var (root, size) = (XDefaultRootWindow(display), place.Size);
        nint image = XGetImage(display, root, place.Left, place.Top, (uint)size.Width, (uint)size.Height, nuint.MaxValue, WholePixels);
        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        using var pixels = new SKPixmap(info, Marshal.PtrToStructure<XImage>(image).Data);
        var seen = new SKBitmap(info);
        pixels.ReadPixels(info, seen.GetPixels(), seen.RowBytes);
        XDestroyImage(image);
        return seen;
    }

    public void Dispose() => XCloseDisplay(display);

    /// <summary>The beginning of what the library returns.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct XImage { public int Width, Height, Offset, Format; public nint Data; }

    [LibraryImport("libX11.so.6")] private static partial nint XOpenDisplay(nint name);
    [LibraryImport("libX11.so.6")] private static partial void XCloseDisplay(nint display);
    [LibraryImport("libX11.so.6")] private static partial void XFlush(nint display);
    [LibraryImport("libX11.so.6")] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport("libX11.so.6")]
    private static partial nint XGetImage(
        nint display, nint drawable, int x, int y, uint width, uint height, nuint planes, int format);
    [LibraryImport("libX11.so.6")] private static partial void XDestroyImage(nint image);
    [LibraryImport("libX11.so.6")] private static partial byte XKeysymToKeycode(nint display, nuint symbol);
    [LibraryImport("libX11.so.6")] private static partial nuint XkbKeycodeToKeysym(nint display, byte key, int group, int level);
    [LibraryImport("libXtst.so.6")] private static partial void XTestFakeKeyEvent(nint display, uint key, int isPress, nuint delay);
    [LibraryImport("libXtst.so.6")] private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);
    [LibraryImport("libXtst.so.6")] private static partial int XTestFakeButtonEvent(nint display, uint button, int isPress, nuint delay);
}
