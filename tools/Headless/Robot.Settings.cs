using Windlings.Engine;

namespace Windlings.Headless;

/// <summary>The robot in the settings, and in its browser.</summary>
public sealed partial class Robot
{
    static readonly string[] Accounts = ["Ann", "Bob", "Cy"];

    /// <summary>Signs in on the page that the game has opened, under a name. Without it every page is left open.</summary>
    public Action<string, string>? Browser
    {
        get;
        init
        {
            field = value;
            game.World.Device.Browser = address => page = address.Contains("redirect_uri=") ? address : page;
        }
    }

    string? page;

    public int SignIns { get; private set; }

    /// <summary>Sets something, and signs in or out if it can. What opens then is left to its usual pressing.</summary>
    bool VisitSettings()
    {
        for (int steps = 0; steps < 2 && game.Front is "LevelCompletedPopup" or "EpisodeScreen"; steps++)
        {
            Note("back");
            game.Press(Key.Back);
            Pass(1.5);
        }
        if (!TryPress("MainMenu", "settings")) return false;
        TryPress("SettingsPopup", dice.GetItems(["sound", "music", "emojis"], 1)[0]);
        if (TryPress("SettingsPopup", "signIn")) TryPress("DisconnectingFromFacebookPopup", "signOut");
        return true;
    }

    bool TryPress(string window, string control)
    {
        if (game.Front != window || !Note($"press {control}", game.Press($"{window}/{control}"))) return false;
        Pass(1.1);
        return true;
    }

    /// <summary>People take their time, and play meanwhile.</summary>
    void Browse()
    {
        if (page is not { } address || dice.Next(4) > 0) return;
        page = null;
        string name = Accounts[dice.Next(Accounts.Length)];
        Note($"sign in as {name}");
        SignIns++;
        Browser?.Invoke(address, name);
    }
}
