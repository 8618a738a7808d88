using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Services;

/// <summary>Consent, sign-in, statistics, reminders, sharing, help and the settings.</summary>
sealed class ServicesSubsystem : Subsystem
{
    public override string[] Coming => ["GDPRPopup", "LoginToFacebookPopup", "PersonalizeDeleteNotice", "ReviewRewardPopup", "SettingsPopup"];

    public override void Doors(World world, Outside outside)
    {
        var folder = world.The<DataFolder>();
        world.Offer(outside.Given<IReports>() ?? new ReportsFile(folder));
        world.Offer(outside.Given<IRemoteValues>() ?? new RemoteValuesFile(folder));
    }

    public override void Services(World world)
    {
        Start<Analytics>();
        Start<GDPRController>();
        Start<SDKInitializer>();
    }

    public override void Windows(StackManager stack, Outside outside)
    {
    }
}
