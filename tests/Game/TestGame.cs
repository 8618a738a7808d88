using SkiaSharp;
using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Frame;

namespace Windlings.Tests.Game;

/// <summary>A whole game without a window. Its time passes only when a test says so; errors in its log fail the test.</summary>
sealed class TestGame : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly HandClock clock = new();
    readonly Painter painter;
    SKSurface screen;
    SKSizeI size;

    public TestGame(int width = 720, int height = 1280)
    {
        World = new World(new Device { Time = clock, Chance = new Random(1), Log = Log.Add });
        painter = new Painter(World);
        (size, screen) = (new(width, height), Surface(width, height));
        World.Do(() => painter.Fit(size));
        Windling.Begin(World);
        Pass(.5);
    }

    public World World { get; }
    public List<string> Log { get; } = [];

    static SKSurface Surface(int width, int height) => SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));

    // ---------- what a player does ----------

    /// <summary>Taps a control of the front window, as "PausePopup/play"; false when it can't be tapped now.</summary>
    public bool Press(string control)
    {
        bool taken = false;
        World.Do(() =>
        {
            var names = control.Split('/');
            Assert.Equal(names[0], StackManager.Instance.PeekScreenName());
            taken = StackManager.Instance.PeekScreen()!.Get<Window>()!.Find(names[1])?.Tap() == true;
        });
        return taken;
    }

    public void Press(Key key)
    {
        World.Input.Press(new KeyPress(key, true));
        World.Input.Press(new KeyPress(key, false));
    }

    /// <summary>Drags from one place of the window to another, in pixels.</summary>
    public void Swipe(float x, float y, float toX, float toY)
    {
        World.Input.Press(1, new(x, y));
        for (int i = 1; i <= 4; i++)
        {
            Pass(Frame);
            World.Input.Move(1, new(x + (toX - x) * i / 4, y + (toY - y) * i / 4));
        }
        World.Input.Release(1, new(toX, toY));
    }

    public void Turn(int width, int height)
    {
        screen.Dispose();
        (size, screen) = (new(width, height), Surface(width, height));
        World.Do(() => painter.Fit(size));
    }

    public void Pass(double seconds)
    {
        for (int frames = (int)Math.Round(seconds / Frame); frames > 0; frames--)
        {
            clock.Passed += TimeSpan.FromSeconds(Frame);
            World.Step(Frame);
        }
    }

    // ---------- what a test sees ----------

    public string Front => Ask(() => StackManager.Instance.PeekScreenName());

    public T Ask<T>(Func<T> question)
    {
        T answer = default!;
        World.Do(() => answer = question());
        return answer;
    }

    public void Do(Action work) => World.Do(work);

    public T Open<T>(string window) where T : Window => Ask(() => StackManager.Instance.Open<T>(window)) ?? throw new InvalidOperationException($"No {window}.");

    /// <summary>Takes a picture, for looking at what a test does.</summary>
    public void Save(string file)
    {
        World.Do(() => painter.Paint(screen, size));
        using var image = screen.Snapshot();
        using var png = File.Create(file);
        image.Encode(SKEncodedImageFormat.Png, 100).SaveTo(png);
    }

    public void Dispose()
    {
        World.Dispose();
        painter.Dispose();
        screen.Dispose();
        Assert.Empty(Log);
    }

    sealed class HandClock : TimeProvider
    {
        public TimeSpan Passed;
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;
        public override long GetTimestamp() => Passed.Ticks;
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2030, 1, 1, 9, 0, 0, TimeSpan.Zero) + Passed;
    }
}
