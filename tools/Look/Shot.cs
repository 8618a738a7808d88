using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Headless;

namespace Windlings.Looking;

/// <summary>One window in one size and language: its picture, and what is wrong with it.</summary>
sealed class Shot(string name, SKSizeI size, string language, int theme)
{
    /// <summary>The least a finger needs, in canvas units.</summary>
    const float Finger = 48;

    public string Name => name;
    public bool Lying => size.Width > size.Height;
    public SKImage Picture { get; private set; } = null!;
    public List<string> Faults { get; } = [];

    public static string[] Languages()
    {
        using var game = new HeadlessGame();
        return game.Ask(() => LocaleManager.Instance.locales.Select(l => l.languageName).ToArray());
    }

    public void Take()
    {
        using var game = new HeadlessGame(size.Width, size.Height);
        game.Do(() => LocaleManager.Instance.ChangeLocale(language));
        Situations.Arrange(name, game, theme);
        game.Pass(2);
        Windlings.Look.Text.Misfit = text => Faults.Add($"too long: {text}");
        Picture = game.Picture();
        Windlings.Look.Text.Misfit = null;
        Faults.AddRange(game.Log);
        game.Do(() => CheckControls(game));
    }

    void CheckControls(HeadlessGame game)
    {
        if (StackManager.Instance.PeekScreen() is not { } window) return;
        var screen = new SKRect(0, 0, game.World.View.Units.X, game.World.View.Units.Y);
        var controls = window.Below.Where(o => o.IsShown).Select(o => o.Get<Control>()).OfType<Control>().Where(c => c.Tapped != null)
            .Select(c => (c.Object, Area: Area(c))).ToArray();
        foreach (var (o, area) in controls)
        {
            string control = o.Name;
            if (area.Width < Finger - .5f || area.Height < Finger - .5f) Faults.Add($"{control} is only {area.Width:0} x {area.Height:0}");
            if (!SKRect.Inflate(screen, 1, 1).Contains(area) && screen.IntersectsWith(area) && !InList(window, control)) Faults.Add($"{control} leaves the window");
        }
        for (int i = 0; i < controls.Length; i++)
            for (int k = i + 1; k < controls.Length; k++)
            {
                var (one, other) = (controls[i], controls[k]);
                if (other.Object.Parent != one.Object && Shared(one.Area, other.Area) > .25f) Faults.Add($"{one.Object.Name} and {other.Object.Name} overlap");
            }
    }

    static bool InList(Engine.SceneObject window, string control)
    {
        for (var o = window.FindNamed(control); o != null; o = o.Parent) if (o.Clips) return true;
        return false;
    }

    static SKRect Area(Control control)
    {
        var size = control.Object.Size;
        System.Numerics.Vector2 a = control.Object.ToCanvas(default), b = control.Object.ToCanvas(size);
        return new SKRect(a.X, a.Y, b.X, b.Y).Standardized;
    }

    /// <summary>How much of the smaller one is covered.</summary>
    static float Shared(SKRect a, SKRect b)
    {
        var both = SKRect.Intersect(a, b);
        return both.IsEmpty ? 0 : both.Width * both.Height / MathF.Min(a.Width * a.Height, b.Width * b.Height);
    }

    public string Save(string folder)
    {
        string file = Path.Combine(folder, $"{name}-{(Lying ? "lying" : "upright")}{(language == "English" ? "" : "-" + language)}.png");
        using var png = File.Create(file);
        Picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(png);
        return file;
    }

    public override string ToString() => $"{name} {size.Width}x{size.Height} {language}";
}
