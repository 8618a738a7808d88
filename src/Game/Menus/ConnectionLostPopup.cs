using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Menus;

/// <summary>Something needs a network, and there is none. Who plays with a photo of their own can't go on without, and is led to the menu.</summary>
public sealed class ConnectionLostPopup : Popup
{
    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Tide, Scenes.Torn)],
        Second =
        [
            .. Say("txtOffline"),
            UserProfile.Instance.gameType == GameType.NormalMode ? Primary("ok", "txtAllRight", null, Close) : Primary("menu", "txtBackToMenu", null, GoToMenu),
        ],
    };

    static void GoToMenu()
    {
        UserProfile.Instance.gameType = GameType.NormalMode;
        StackManager.Instance.ChangeTo("MainMenu");
    }
}
