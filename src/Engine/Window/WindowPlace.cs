using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Windlings.Engine;

/// <summary>How large a window is and where it stands, in the form in which it is remembered.</summary>
public sealed unsafe record WindowPlace(int Width, int Height, int Left = WindowPlace.Middle, int Top = WindowPlace.Middle, bool Maximised = false)
{
    const int Middle = (int)SDL_WINDOWPOS_CENTERED;
    internal const int Least = 320, Most = 16000;

    /// <summary>A size as "1280x800", or all that <see cref="ToString"/> writes; none if it makes no sense.</summary>
    public static WindowPlace? Read(string text) =>
        Array.ConvertAll(text.Split('x', ' '), part => int.TryParse(part, CultureInfo.InvariantCulture, out int number) ? number : int.MinValue) switch
        {
            [>= Least and <= Most, >= Least and <= Most] size => new(size[0], size[1]),
            [>= Least and <= Most, >= Least and <= Most, > int.MinValue, > int.MinValue, 0 or 1] all => new(all[0], all[1], all[2], all[3], all[4] == 1),
            _ => null,
        };

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Width}x{Height} {Left} {Top} {(Maximised ? 1 : 0)}");

    internal static WindowPlace Of(SDL_Window* window)
    {
        int width, height, left, top;
        SDL_GetWindowSize(window, &width, &height);
        SDL_GetWindowPosition(window, &left, &top);
        return new(width, height, left, top);
    }

    /// <summary>The same on a screen of today: they may be fewer and smaller than they were.</summary>
    internal WindowPlace OnScreen()
    {
        var wanted = new SDL_Rect { x = Left, y = Top, w = Width, h = Height };
        SDL_Rect screen;
        if (!SDL_GetDisplayUsableBounds(Left == Middle ? SDL_GetPrimaryDisplay() : SDL_GetDisplayForRect(&wanted), &screen)) return this;
        int width = Math.Min(Width, screen.w), height = Math.Min(Height, screen.h);
        var fitting = this with { Width = width, Height = height };
        return Left == Middle ? fitting : fitting with
        {
            Left = Math.Clamp(Left, screen.x, screen.x + screen.w - width),
            Top = Math.Clamp(Top, screen.y, screen.y + screen.h - height),
        };
    }
}
