using Windlings.Game.Ads;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Races;

/// <summary>A word of praise with a video, which closes it and brings nothing. No way leads here at present.</summary>
public sealed class CongratulationsScreen : Popup
{
    protected override Sheet Fill() => new()
    {
        Mood = Moods.Won,
        First = [Scene(Themes.Dawn, Scenes.Thanks)],
        Second =
        [
            Title("txtWellDone"),
            Primary("back", "txtGoOn", "arrow", Close),
            Second("video", "txtWatch", "video", this.ForVideo(AdPlacement.CongratulationsScreen, Close, pause: true)),
        ],
    };
}
