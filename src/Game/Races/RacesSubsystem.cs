using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Session;

namespace Windlings.Game.Races;

/// <summary>Two windlings in one maze.</summary>
sealed class RacesSubsystem : Subsystem
{
    public override string[] Coming => ["EditProfilePopup", "opponentFindScreen"];

    public override void Doors(World world, Outside outside)
    {
        if (outside.Given<IRoomsServer>() is { } given) world.Offer(given);
        else if (world.The<ServiceSettings>().Address("server") is { } address) world.Offer<IRoomsServer>(new HubServer(address, world.Log));
    }

    public override void Services(World world)
    {
        PlayKinds.Instance.Know(new Race());
    }

    public override void Windows(StackManager stack, Outside outside)
    {
    }
}
