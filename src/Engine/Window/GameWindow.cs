using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Windlings.Engine;

/// <summary>The window of a game: sleeps until something happens or is due, and then presents only what changed.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    const double Frame = 1 / 60.0;

    /// <summary>The longest time by which a late frame moves the game on: a hiccup shouldn't cost the player.</summary>
    const double Late = .05;

    /// <summary>A rest that is long enough for tidying up.</summary>
    const double Quiet = .5;

    readonly World world;
    readonly Desktop desktop;
    readonly Painter painter;
    readonly SDL_Window* window;
    readonly WindowPlace opened;
    readonly Stopwatch clock;
    SKSurface? surface;     // the window's own pixels
    SKSizeI size;
    double lived;           // the moment that the world has come to
    bool minimised;

    /// <summary>Opens the window and shows the first picture. The game is furnished while the window system is still being reached.</summary>
    public GameWindow(World world, Desktop desktop, string title, WindowPlace place, Action furnish)
    {
        (this.world, this.desktop) = (world, desktop);
        Heap.Share();
        var first = Task.Run(() => Furnish(world, furnish, new(place.Width, place.Height)));

        // The processor draws the picture: a detour through the graphics card would only cost start-up time and memory.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);    // a finger is a finger, and a pen is a mouse, but nothing is both
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
        // Without this the search would begin with Wayland, whose library complains of its own when it isn't there.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is null or "") SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new NoDisplayException(SDL_GetError());
        opened = place.OnScreen();
        var style = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        window = SDL_CreateWindow(title, opened.Width, opened.Height, opened.Maximised ? style | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED : style);
        if (window == null) throw new NoDisplayException(SDL_GetError());
        SDL_SetWindowMinimumSize(window, WindowPlace.Least, WindowPlace.Least);
        SDL_SetWindowPosition(window, opened.Left, opened.Top);
        SDL_ShowWindow(window);
        SDL_ClearSurface(SDL_GetWindowSurface(window), 0, 0, 0, 1);     // fresh memory is slow at its first touch, and now there is time

        (painter, var picture) = first.GetAwaiter().GetResult();
        using (picture) Fit(picture);
        Paint();
        clock = Stopwatch.StartNew();
    }

    static (Painter, SKSurface) Furnish(World world, Action furnish, SKSizeI size)
    {
        var painter = new Painter(world);
        painter.Fit(size);
        world.Do(furnish);
        world.Step(0);
        var picture = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        painter.Paint(picture, size);
        return (painter, picture);
    }

    /// <summary>Plays until the window is closed.</summary>
    public void Run()
    {
        desktop.Serve(window);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        for (double rest = 0; !desktop.Closing;)
        {
            bool wasBusy = rest < Quiet;
            rest = painter.Unfinished && !minimised ? 0 : world.Rest;
            if (wasBusy && rest >= Quiet) Heap.GiveBack();
            Sleep(rest);
            Live(rest);
            if (Listen()) world.Step(0);
            if (!minimised) Paint();
        }
        if (!minimised) Minimise(true);

        void Close(PosixSignalContext signal)
        {
            signal.Cancel = true;
            desktop.Quit();
        }
    }

    /// <summary>Where to open it the next time.</summary>
    public WindowPlace Place => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0
        ? opened with { Maximised = true } : WindowPlace.Of(window);

    double Now => clock.Elapsed.TotalSeconds;

    /// <summary>Until something happens or is due, but never less than a frame.</summary>
    void Sleep(double rest)
    {
        double due = Math.Ceiling((lived + rest - Now) * 1000);
        if (rest > Frame) SDL_WaitEventTimeout(null, due > int.MaxValue ? -1 : Math.Max(0, (int)due));
        double early = lived + Frame - Now;
        if (early > 0) SDL_DelayNS((ulong)(early * 1e9));
    }

    /// <summary>Lets the world catch up with the clock, so that what the player does happens now.</summary>
    void Live(double rest)
    {
        double now = Now, passed = now - lived;
        lived = now;
        world.Step(Math.Min(passed, rest + Late), passed);
    }

    /// <summary>Hands in all that happened; says whether anything did.</summary>
    bool Listen()
    {
        SDL_Event e;
        bool any = false;
        for (; SDL_PollEvent(&e); any = true) Handle(e);
        if (surface == null) Fit(null);
        return any;
    }

    void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT: desktop.Quit(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED: Minimise(true); break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED when minimised: Minimise(false); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: world.Do(() => world.Focused.Raise(true)); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: world.Do(() => world.Focused.Raise(false)); break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: if (surface != null) SDL_UpdateWindowSurface(window); break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                surface?.Dispose();
                surface = null;
                break;
            default: Hands.Tell(world.Input, e, size, SDL_GetWindowPixelDensity(window)); break;
        }
    }

    /// <summary>The game's time stands still while nobody can see it.</summary>
    void Minimise(bool on)
    {
        minimised = world.Time.Stopped = on;
        world.Do(() => world.Paused.Raise(on));
    }

    /// <summary>Takes hold of the window's pixels, which are new and empty after each change of size. A picture that is ready may fill them.</summary>
    void Fit(SKSurface? ready)
    {
        var pixels = SDL_GetWindowSurface(window);
        if (pixels == null) throw new NoDisplayException(SDL_GetError());
        bool redFirst = pixels->format is SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888;
        var info = new SKImageInfo(pixels->w, pixels->h, redFirst ? SKColorType.Rgba8888 : SKColorType.Bgra8888, SKAlphaType.Opaque);
        surface = SKSurface.Create(info, pixels->pixels, pixels->pitch);
        size = info.Size;
        SDL_Rect safe;
        if (SDL_GetWindowSafeArea(window, &safe))
        {
            float density = SDL_GetWindowPixelDensity(window);
            world.View.Free = SKRect.Create(safe.x * density, safe.y * density, safe.w * density, safe.h * density);
        }
        if (!painter.Fit(size) && ready != null)
        {
            using (var picture = ready.PeekPixels()) picture.ReadPixels(info, pixels->pixels, pixels->pitch);
            SDL_UpdateWindowSurface(window);
        }
        else world.View.Stale.Add(info.Rect);
    }

    void Paint()
    {
        var parts = painter.Paint(surface!, size);
        if (parts.Count == 0) return;
        Span<SDL_Rect> changed = stackalloc SDL_Rect[parts.Count];
        for (int i = 0; i < parts.Count; i++) changed[i] = new() { x = parts[i].Left, y = parts[i].Top, w = parts[i].Width, h = parts[i].Height };
        fixed (SDL_Rect* first = changed) SDL_UpdateWindowSurfaceRects(window, first, parts.Count);
    }

    /// <summary>Gives the window its sign in the task bar.</summary>
    public void SetIcon(SKBitmap icon)
    {
        var picture = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(window, picture);
        SDL_DestroySurface(picture);
    }

    public void Dispose()
    {
        surface?.Dispose();
        painter.Dispose();
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}

/// <summary>The machine has nothing to open a window on.</summary>
public sealed class NoDisplayException(string? why) : Exception($"There is no display to open a window on, neither X11 nor Wayland ({why}).");
