using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>Whether to leave the game. Staying is the yellow answer.</summary>
public sealed class QuitGamePopup : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Lanterns, Scenes.Night)],
        Second =
        [
            .. Say("txtQuitAsk"),
            Primary("no", "txtKeepPlaying", "play", Close),
            Second("yes", "txtQuit", "quit", Quit),
        ],
    };

    void Quit()
    {
        StackManager.Instance.QuitGame(0);
        Close();
    }
}
