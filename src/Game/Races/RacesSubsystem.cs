using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Session;

namespace Windlings.Game.Races;

/// <summary>Two windlings in one maze.</summary>
sealed class RacesSubsystem : Subsystem
{
    public override void Doors(World world, Outside outside)
    {
        if (outside.Given<IRoomsServer>() is { } given) world.Offer(given);
        else if (world.The<ServiceSettings>().Address("server") is { } address)
            world.Offer<IRoomsServer>(new HubServer(address, world.Log));
    }

    public override void Services(World world)
    {
        PlayKinds.Instance.Know(new Race());
        Start<AIManager>();
    }

    public override void Windows(StackManager stack, Outside outside)
    {
        stack.Know("opponentFindScreen", () => new opponentFindScreen());
        stack.Know("opponentNotFound", () => new opponentNotFound());
        stack.Know("Loadingbar", () => new ClientCountdownTimer());
        stack.Know("RoundScreenPopup", () => new RoundScreenPopup());
        stack.Know("WinnerScreen", () => new WinnerScreen());
        stack.Know("levelUpScreen", () => new levelUpScreen());
        stack.Know("LeagueInfoPopup", () => new LeagueInfoPopup());
        stack.Know("UnlockMultiplayer", () => new UnlockMultiplayer());
        stack.Know("CongratulationsScreen", () => new CongratulationsScreen());
        stack.Know("EditProfilePopup", () => new EditProfilePopup());
    }
}
