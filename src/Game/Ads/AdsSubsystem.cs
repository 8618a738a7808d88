using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>Videos that pay, advertisements, and our other games.</summary>
sealed class AdsSubsystem(AdSwitches shipped) : Subsystem
{
    public override void Doors(World world, Outside outside)
    {
        world.Offer(outside.Given<IAdNetwork>() ?? new PracticeNetwork());
    }

    public override void Services(World world)
    {
        RemoteConfig.Instance.AdSwitches = world.The<Outside>().Given<AdSwitches>() ?? shipped;
        Start<AdsManager>();
        Start<BannerAdShowingController>();
        Start<AdsAttemptCounter>();
    }

    public override void Windows(StackManager stack, Outside outside)
    {
        stack.Know("WatchMoreVideosPopup", () => new WatchMoreVideosPopup());
        stack.Know("ThanksForWatchingPopup", () => new ThanksForWatchingPopup());
        stack.Know("SimulatedAd", () => new SimulatedAd());
        stack.Know("SimulatedInterstitial", () => new SimulatedInterstitial());
    }
}
