using SkiaSharp;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>Tells one thing under a scene. Its yellow button closes it, and perhaps leads on.</summary>
public abstract class Notice(Words text, SKColor mood, Theme theme, Actors scene) : Popup
{
    protected sealed override Sheet Fill() => new()
    {
        Mood = mood,
        First = [Scene(theme, scene)],
        Second = [.. Say(text), .. Answers()],
    };

    protected virtual IPart[] Answers() => [Primary("ok", "txtAllRight", null, Close)];
}
