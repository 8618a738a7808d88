using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Ads;

/// <summary>Videos that pay, advertisements, and our other games.</summary>
sealed class AdsSubsystem : Subsystem
{
    public override void Doors(World world, Outside outside)
    {
        world.Offer(outside.Given<IVideos>() ?? new SimulatedVideos());
    }

    public override void Services(World world)
    {
        Start<AdsAttemptCounter>();
    }

    public override void Windows(StackManager stack, Outside outside)
    {
        stack.Know("WatchMoreVideosPopup", () => new WatchMoreVideosPopup());
        stack.Know("ThanksForWatchingPopup", () => new ThanksForWatchingPopup());
        stack.Know("SimulatedAd", () => new SimulatedAd());
    }
}
