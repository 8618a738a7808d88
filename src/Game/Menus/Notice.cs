using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Menus;

/// <summary>Tells one thing, and closes.</summary>
public sealed class Notice(Words text, SKColor mood, Theme theme, Actors scene, bool cross = false) : Popup
{
    protected override Action? Cross => cross ? Close : null;

    protected override Sheet Fill() => new()
    {
        Mood = mood,
        First = [Scene(theme, scene)],
        Second = [.. Say(text), Primary("ok", "txtAllRight", null, Close)],
    };

    /// <summary>"LevelDownloadingPopup"</summary>
    public static Notice LevelDownloading() => new("txtLoadingPack", Moods.News, Themes.Dawn, Scenes.Kites);

    /// <summary>"BrightnessPopup"</summary>
    public static Notice Brightness() => new("txtBrighter", Moods.Ask, Themes.Canyon, Scenes.Sun, cross: true);
}
