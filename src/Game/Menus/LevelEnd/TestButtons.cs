using Windlings.Game.Frame;
using Windlings.Game.Races;
using Windlings.Game.Session;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Menus;

/// <summary>
/// For those who make the game: each way in which a level or a race can end, without playing it. Only their builds know this window.
/// </summary>
public sealed class TestButtons : Popup
{
    static Gameplay Play => Gameplay.Instance!;

    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Calm,
        Split = .5f,
        First = [Test("Level complete", OnLevelComplete), Test("Level failed", OnLevelFail), Test("Rescue", OnRescue)],
        Second = [Test("Race won", onWinner), Test("Race lost", onLosers), Test("Race tied", onMatchTies)],
    };

    Button Test(string name, Action end) => Add(name, new Button(Words.Plain(name), Tone.Quiet)
    {
        Fixed = 82,
        Gate = 1,
        Tapped = () =>
        {
            Play.DestroyOtherScreen();
            end();
        },
    });

    static void OnLevelComplete() => Show(LevelStatus.Completed, "LevelCompletedPopup");
    static void OnLevelFail() => Show(LevelStatus.Failed, "LevelFailedPopupAB");
    static void OnRescue() => Show(LevelStatus.Failed, "RescueTimePopupAB");

    /// <summary>Only the window: the level isn't booked.</summary>
    static void Show(LevelStatus status, string window)
    {
        Play.CurruntLevelStatus = status;
        StackManager.Instance.SpawnUIScreen(window);
    }

    static void onWinner() => EndRace(3, 2);
    static void onLosers() => EndRace(2, 3);
    static void onMatchTies() => EndRace(2, 2);

    static void EndRace(int mine, int theirs)
    {
        GameController.Instance.SendGameCompleteInfo(Math.Sign(mine - theirs));
        if (GamePlayContoller.Instance is not { } match) return;
        (match.PlayerCount, match.OtherPlayerCount) = (mine, theirs);
        match.OnGameComplete(isPlayerWon: theirs < mine, matchTie: false, Race.EndDelay);
    }
}
