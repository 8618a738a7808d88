using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Session;

namespace Windlings.Headless;

// Chance alone seldom leads through the menu into a race or a challenge. So now and then the robot wants to get somewhere.
public sealed partial class Robot
{
    /// <summary>The controls to press where it sees them, first in the menu. Elsewhere it takes the yellow button, or goes back.</summary>
    static readonly string[][] Wishes =
    [
        ["MainMenu/race"],
        ["MainMenu/race"],
        ["MainMenu/daily"],
        ["MainMenu/weekly"],
        ["MainMenu/photo"],
        ["MainMenu/play"],
        ["MainMenu/settings", "SettingsPopup/signIn", "DisconnectingFromFacebookPopup/signOut"],
        ["MainMenu/settings", "SettingsPopup/sound", "SettingsPopup/music", "SettingsPopup/emojis"],
    ];

    /// <summary>What it still has to press, and for how many more steps it tries.</summary>
    readonly List<string> wish = [];
    int resolve;

    void Wish()
    {
        if (resolve > 0 || dice.Next(3) > 0) return;
        wish.Clear();
        wish.AddRange(Wishes[dice.Next(Wishes.Length)]);
        resolve = 80;
    }

    /// <summary>False if this step is left to chance.</summary>
    bool Pursue()
    {
        if (resolve == 0 || dice.Next(30) == 0) return false;
        resolve--;
        string front = game.Front;
        bool hasSetOut = wish is not [var next, ..] || !next.StartsWith("MainMenu/", StringComparison.Ordinal);
        if (wish.Count > 0 && wish[0].Split('/') is [var window, var name] && window == front)
        {
            if (Press(controls => Array.Find(controls, control => control.Object.Name == name))) wish.RemoveAt(0);
            else if (hasSetOut) resolve /= 2;
        }
        else if (!hasSetOut) GoHome(front);
        else if (front == "Gameplay" && game.Ask(Racing.IsOff)) resolve = 0;
        else if (front is "SimulatedAd" or "MainMenu" || wish.Count > 0) resolve /= 2;
        else if (!Press(controls => Array.Find(controls, IsYellow)) && front is not ("opponentFindScreen" or "Gameplay")) resolve /= 2;
        return true;
    }

    void GoHome(string front)
    {
        if (front == "Gameplay" && game.Ask(() => Gameplay.Instance is not { IsPlaying: true })) return;
        if (Press(controls => Array.Find(controls, control => control.Object.Name is "levels" or "home" or "back"))) return;
        if (game.Ask(() => InputController.Instance.canInput)) game.Press(Key.Back);
    }
}
