using Windlings.Game.Frame;

namespace Windlings.Game.Session;

/// <summary>An example of a flight, in the largest picture of all.</summary>
public sealed class ModeVideoHelpPopup : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = WayToPlay.Traps.Theme.Wall,
        Split = .62f,
        LyingWidth = 1060,
        First = [Lesson(WayToPlay.Traps.Lesson!, 400)],
        Second = [.. Say("txtWatchFly"), Primary("ok", "txtAllRight", null, Close)],
    };
}
