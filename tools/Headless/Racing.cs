using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Headless;

/// <summary>The way of a player from the menu into a race, for tests and tools.</summary>
public static class Racing
{
    /// <summary>The player is far enough for races, knows the menu, and has begun so many.</summary>
    public static void MayRace(this HeadlessGame game, int begun = 0) => game.Do(() =>
    {
        UserProfile.Instance.SetLastUnlockLevel(12, GameModes.ClassicMode);
        game.World.The<Preferences>().SetInt("OnCustomizeHelpTip", 1);
        game.World.The<Preferences>().SetInt("multiplayer_isPlayFirstTime", begun);
    });

    /// <summary>From the menu until the heart sets out.</summary>
    public static void Search(this HeadlessGame game)
    {
        game.Await(() => InputController.Instance.canInput);
        game.Press("MainMenu/race");
        game.Pass(1);
        game.Press("opponentFindScreen/play");
    }

    /// <summary>The count is over, and the board takes swipes.</summary>
    public static bool IsOff() => Gameplay.Instance is { Player.isTouchBoard: true } && InputController.Instance.canInput;

    /// <summary>From the menu into a race with the computer, until it can be flown.</summary>
    public static Gameplay RaceComputer(this HeadlessGame game)
    {
        game.Search();
        game.Await(IsOff, frame: .1);
        return game.Ask(() => Gameplay.Instance!);
    }

    /// <summary>Minimises the window or brings it back. Real time goes on meanwhile, and with it a race.</summary>
    public static void Minimise(this HeadlessGame game, bool away) => game.Do(() =>
    {
        game.World.Time.Stopped = away;
        game.World.Paused.Raise(away);
    });

    /// <summary>Waits until the window after a race takes taps.</summary>
    public static void AwaitResult(this HeadlessGame game) =>
        game.Await(() => StackManager.Instance.IsOpen("WinnerScreen") && InputController.Instance.canInput, frame: .1);
}
