using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Tests.Engine;

/// <summary>A world without a window. Its time passes only when a test says so, and errors fail the test.</summary>
sealed class TestWorld : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly SKSurface surface;
    readonly SKSizeI size;
    readonly Painter painter;

    public TestWorld(int width = 640, int height = 1136)
    {
        World = new World(new Device { Chance = new Random(1), Log = Errors.Add });
        size = new(width, height);
        surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        painter = new Painter(World);
        Paint();
    }

    public World World { get; }
    public List<string> Errors { get; } = [];

    public SceneObject Add(string name, params Behaviour[] behaviours)
    {
        SceneObject made = null!;
        World.Do(() =>
        {
            made = World.Scene.Add(name);
            foreach (var behaviour in behaviours) made.With(behaviour);
        });
        return made;
    }

    public void Pass(double seconds)
    {
        for (int frames = (int)Math.Round(seconds / Frame); frames > 0; frames--) World.Step(Frame);
    }

    public IReadOnlyList<SKRectI> Paint() => painter.Paint(surface, size);

    public SKColor At(int x, int y)
    {
        using var pixels = surface.PeekPixels();
        return pixels.GetPixelColor(x, y);
    }

    public void Dispose()
    {
        World.Dispose();
        painter.Dispose();
        surface.Dispose();
        Assert.Empty(Errors);
    }
}
