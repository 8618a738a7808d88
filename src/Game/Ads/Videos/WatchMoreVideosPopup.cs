using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Ads;

/// <summary>There is no video just now; or there are more for those who like them, without a reward.</summary>
public sealed class WatchMoreVideosPopup : Popup
{
    /// <summary>Whoever opens it says which of both it tells.</summary>
    public bool isVideoAvailable { get; set; } = true;

    protected override Action Cross => Close;

    protected override Sheet Fill() => new()
    {
        Mood = Moods.Ask,
        First = [Scene(Themes.Lanterns, Scenes.Cinema(isVideoAvailable), horizon: .62f)],
        Second = isVideoAvailable
            ? [.. Say("txtOneMore"),
                Primary("more", "txtWatch", "video", this.ForVideo(AdPlacement.WatchMoreVideosPopup, Again, pause: true)),
                Second("close", "txtNotNow", null, Close)]
            : [.. Say("txtNoVideo"), Primary("ok", "txtAllRight", null, Close)],
    };

    /// <summary>After a video it asks once more.</summary>
    static void Again() => StackManager.Instance.SpawnUIScreen("WatchMoreVideosPopup");
}
