using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Menus;

/// <summary>A level was skipped. It waits for the player.</summary>
public sealed class SuccessFullySkipLevelPopup : Popup
{
    public int Level { get; set; }

    protected override Sheet Fill() => new()
    {
        Mood = Moods.News,
        First = [Scene(Themes.Dawn, Scenes.Jump(Level))],
        Second = [.. Say(new("txtSkipDone", Level)), Primary("ok", "txtGoOn", "arrow", Close)],
    };
}
