using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Tests.Game.Challenges;

/// <summary>What the tests of all challenges do.</summary>
static class Trying
{
    /// <summary>A player who needs no lessons, at level 12.</summary>
    public static TestGame Seasoned(string? folder = null)
    {
        var game = new TestGame(folder: folder);
        game.KnowLessons();
        game.Do(() =>
        {
            UserProfile.Instance.LastUnlockLevel = 12;
            UserProfile.Instance.SetGiven(Tip.OnCustomizeHelpTip);
        });
        return game;
    }

    /// <summary>Presses controls one after the other, each as soon as the game takes taps, and waits for what follows.</summary>
    public static void Go(this TestGame game, params string[] controls)
    {
        foreach (var control in controls)
        {
            game.Await(() => InputController.Instance.canInput, .05);
            Assert.True(game.Press(control), control);
            game.Pass(1.2, .05);
        }
    }

    /// <summary>Wins the maze that is beginning, and says which level it was.</summary>
    public static int Win(this TestGame game)
    {
        game.Await(() => Gameplay.Instance is { IsPlaying: true, Player.isTouchBoard: true }, .1);
        int level = game.Ask(() => UserProfile.Instance.CurrentLevel);
        game.Do(() => Gameplay.Instance!.OnLevelStatusChange(LevelStatus.Completed, LevelFailedType.None));
        game.Pass(5, .1);
        return level;
    }

    public static int Coins(this TestGame game) => game.Ask(() => UserProfile.Instance.GetTotalCoin());

    public static bool Shows(this TestGame game, string control) =>
        game.Ask(() => StackManager.Instance.PeekScreen()!.Get<Window>()!.Find(control) is { IsShown: true });
}
