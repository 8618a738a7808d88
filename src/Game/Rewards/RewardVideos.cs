using Windlings.Engine;
using Windlings.Game.Ads;
using Windlings.Game.Frame;

namespace Windlings.Game.Rewards;

/// <summary>Videos after which another window tells what they have brought.</summary>
static class RewardVideos
{
    /// <summary>The window that asked is seen again for a moment, in which nothing can be pressed; then the reward comes.</summary>
    public static void AskForVideo(this Window window, AdPlacement placement, Action reward) => window.ForVideo(placement, () =>
    {
        InputController.Instance.DisableInputForDelay(2);
        window.Object.With(new Soon(reward));
    })();

    sealed class Soon(Action reward) : Behaviour
    {
        protected override void OnCreated() => Call(reward, .5);
    }
}
