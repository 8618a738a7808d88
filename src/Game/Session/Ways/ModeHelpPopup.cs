using Windlings.Game.Frame;
using Windlings.Game.Menus;

namespace Windlings.Game.Session;

/// <summary>A way to play, shown on a board and said in a sentence.</summary>
public sealed class ModeHelpPopup : Popup
{
    WayToPlay way = null!;
    Words text;
    bool large;

    /// <summary>"ExpertModeHelpPopup"</summary>
    public static ModeHelpPopup Expert() => new() { way = WayToPlay.Burrs, text = "txtPastBurrs" };

    /// <summary>"ModeVideoHelpPopup", with the largest picture of all</summary>
    public static ModeHelpPopup Video() => new() { way = WayToPlay.Traps, text = "txtWatchFly", large = true };

    protected override Action? Cross => large ? null : Close;

    protected override Sheet Fill() => new()
    {
        Mood = way.Theme.Wall,
        Split = large ? .62f : .54f,
        LyingWidth = large ? 1060 : 980,
        First = [Lesson(way.Lesson!, large ? 400 : 290)],
        Second = [.. Say(text), Primary("ok", large ? "txtAllRight" : "txtGotIt", large ? null : "check", Close)],
    };
}
