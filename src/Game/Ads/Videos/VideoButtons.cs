using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Ads;

/// <summary>How a window asks for a video.</summary>
public static class VideoButtons
{
    /// <summary>What the tap on a button does that costs a video. The reward follows when the video was seen to its end.</summary>
    /// <param name="pause">Before the reward the window is seen again for a moment, in which nothing can be pressed.</param>
    public static Action ForVideo(this Window window, AdPlacement placement, Action reward, bool pause = false) =>
        () => AdsManager.Instance.Ask(placement, () =>
    {
        if (!window.Object.Exists) return;
        if (pause) window.Object.With(new Pause(reward));
        else reward();
    });

    sealed class Pause(Action then) : Behaviour
    {
        protected override void OnCreated()
        {
            InputController.Instance.Guard(2, () => IsPending(then));
            Call(then, .5);
        }
    }
}
