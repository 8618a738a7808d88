using SkiaSharp;
using Windlings.Headless;

namespace Windlings.Looking;

/// <summary>One window in one size and language: what is wrong with it, and its picture if that is wanted.</summary>
sealed record Shot(string Name, SKSizeI Size, string Language, IReadOnlyList<string> Faults, SKImage? Picture)
{
    public bool Lying => Size.Width > Size.Height;

    public string Save(string folder)
    {
        string shape = Size == new SKSizeI(720, 1280) ? "upright" : Size == new SKSizeI(1280, 800) ? "lying" : $"{Size.Width}x{Size.Height}";
        return Picture!.Save(Path.Combine(folder, $"{Name}-{shape}{(Language == "English" ? "" : "-" + Language)}.png"));
    }

    public override string ToString() => $"{Name} {Size.Width}x{Size.Height} {Language}";
}
