using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Cloud;

/// <summary>The profile on a server, and the levels that come from one.</summary>
sealed class CloudSubsystem : Subsystem
{
    public override void Doors(World world, Outside outside)
    {
        string? identity = world.The<ServiceSettings>().Address("identity", Wire.LiveRegion);
        var names = world.Offer(new PerServer(world.The<Preferences>(), world.The<DataFolder>(), identity));
        world.Offer(new DeviceKey(world.The<DataFolder>(), names[DeviceKey.FileName]));
        world.Offer(outside.Given<AssetPacks>() ?? new AssetPacks());
    }

    public override void Services(World world)
    {
        Start<IpAddressManager>();
        Start<AWSManager>();
        world.Offer<ICloudProfile>(DataBaseManager.Instance);
        Start<LevelDownloadHandler>();
    }

    public override void Windows(StackManager stack, Outside outside) => stack.Know("LevelDownloadingPopup", () => new LevelDownloadingPopup());
}
