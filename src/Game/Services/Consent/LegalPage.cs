using Windlings.Engine;

namespace Windlings.Game.Services;

/// <summary>The privacy policy and the terms: on the maker's site if the settings name one, else the game's own page.</summary>
static class LegalPage
{
    const string Name = "privacypolicy.html";

    public static void OpenPrivacy() => Open("privacy/");
    public static void OpenTerms() => Open("terms/");

    static void Open(string part)
    {
        var world = World.Current;
        world.Device.OpenLink($"{Address(world.The<ServiceSettings>()["legalPage"]).GetLeftPart(UriPartial.Query)}#{part}");
    }

    static Uri Address(string setting)
    {
        if (!Uri.TryCreate(setting, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
            return new UriBuilder(Uri.UriSchemeFile, "") { Path = Package.PathOf($"Legal/{Name}") }.Uri;
        if (!ServiceSettings.IsSafe(setting)) page = new UriBuilder(page) { Scheme = Uri.UriSchemeHttps, Port = -1 }.Uri;
        return page.AbsolutePath == "/" ? new(page, Name) : page;
    }
}
