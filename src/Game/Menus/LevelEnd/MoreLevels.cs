using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Menus;

/// <summary>"morelevelscommingsoon": there is no level after this one yet.</summary>
public sealed class MoreLevels : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.News,
        First = [Scene(Themes.Rainwood, Scenes.Workshop)],
        Second = [.. Say("txtAllDone"), Primary("levels", "txtLevels", "levels", GoOn)],
    };

    /// <summary>Leads to the map, if it tells this at the end of a level.</summary>
    void GoOn()
    {
        Close();
        StackManager.Instance.Find<LevelEndPopup>()?.Leave();
    }
}
