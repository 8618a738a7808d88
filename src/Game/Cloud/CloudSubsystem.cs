using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Cloud;

/// <summary>The profile on a server, and the levels that come from one.</summary>
sealed class CloudSubsystem : Subsystem
{
    public override string[] Coming => ["P_facebookSync"];

    public override void Doors(World world, Outside outside)
    {
        world.Offer(outside.Given<ICloudProfile>() ?? new OfflineProfile());
    }

    public override void Services(World world)
    {
    }

    public override void Windows(StackManager stack, Outside outside)
    {
    }
}
