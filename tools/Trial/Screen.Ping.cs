using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Windlings.Trial;

// Asks a window whether its program is listening, as window managers do: with _NET_WM_PING, which is answered to the root window.
sealed unsafe partial class Screen
{
    const int ClientMessage = 33, SubstructureNotify = 1 << 19;

    nint pings;

    void ListenForAnswers()
    {
        XSelectInput(display, XDefaultRootWindow(display), SubstructureNotify);
        XSetErrorHandler(&PassOver);
    }

    /// <summary>A window may be gone by the time that it is asked, for which the library would end this program.</summary>
    [UnmanagedCallersOnly]
    static int PassOver(nint display, nint error) => 0;

    /// <summary>True as soon as the program whose window lies here has looked at its events; false if it hasn't for some seconds.</summary>
    public bool Answers(SKPointI at)
    {
        nint root = XDefaultRootWindow(display);
        XTranslateCoordinates(display, root, root, at.X, at.Y, out _, out _, out nint window);
        if (window == 0) return false;
        var ping = new XClientMessage
        {
            Type = ClientMessage,
            Window = window,
            Kind = XInternAtom(display, "WM_PROTOCOLS", 0),
            Format = 32,
            Protocol = XInternAtom(display, "_NET_WM_PING", 0),
            Number = ++pings,
        };
        XSendEvent(display, window, 0, 0, &ping);
        for (var waited = Stopwatch.StartNew(); waited.Elapsed.TotalSeconds < 5; Thread.Sleep(2))
            for (XClientMessage heard; XPending(display) > 0;)
            {
                XNextEvent(display, &heard);
                if (heard.Type == ClientMessage && heard.Number == pings) return true;
            }
        return false;
    }

    /// <summary>As large as any event.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    struct XClientMessage
    {
        public int Type;
        public nint Serial;
        public int IsSent;
        public nint Display, Window, Kind;
        public int Format;
        public nint Protocol, Number;
    }

    [LibraryImport("libX11.so.6")] private static partial void XSelectInput(nint display, nint window, nint mask);
    [LibraryImport("libX11.so.6")] private static partial void XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);
    [LibraryImport("libX11.so.6")] private static partial int XPending(nint display);
    [LibraryImport("libX11.so.6")] private static partial void XNextEvent(nint display, XClientMessage* heard);
    [LibraryImport("libX11.so.6")] private static partial void XSendEvent(nint display, nint to, int up, nint mask, void* sent);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfKnown);

    [LibraryImport("libX11.so.6")]
    private static partial void XTranslateCoordinates(
        nint display, nint from, nint to, int x, int y, out int toX, out int toY, out nint child);
}
