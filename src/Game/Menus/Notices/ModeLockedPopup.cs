using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Session;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Menus;

/// <summary>A way to play is still closed. It says what opens it.</summary>
public sealed class ModeLockedPopup : Popup
{
    WayToPlay way = WayToPlay.Burrs;

    public void setMsgForMode(GameModes gm)
    {
        if (WayToPlay.Of(gm) is { LockTitle: not "" } closed) way = closed;
    }

    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = way.Theme.Land[2],
        First = [Scene(way.Theme, Scenes.Locked(way.Scene))],
        Second =
        [
            Title(way.LockTitle),
            Note(new Words(way.LockDisc, UserProfile.Instance.GetModeUnlockLevel())),
            Primary("ok", "txtAllRight", null, Close),
        ],
    };
}
