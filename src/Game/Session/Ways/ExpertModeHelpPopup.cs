using Windlings.Game.Frame;

namespace Windlings.Game.Session;

/// <summary>How to get past burrs, shown on a board and said in a sentence.</summary>
public sealed class ExpertModeHelpPopup : Popup
{
    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = WayToPlay.Burrs.Theme.Wall,
        Split = .54f,
        First = [Lesson(WayToPlay.Burrs.Lesson!)],
        Second = [.. Say("txtPastBurrs"), Primary("ok", "txtGotIt", "check", Close)],
    };
}
