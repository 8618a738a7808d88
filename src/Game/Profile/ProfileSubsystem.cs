using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>What the game knows of its player.</summary>
sealed class ProfileSubsystem : Subsystem
{
    public override void Doors(World world, Outside outside)
    {
        world.Offer(new Constants { isCreator = outside.Creator, AIEditor = outside.Creator });
    }

    public override void Services(World world)
    {
        Start<DataEncryptor>();
        Start<RemoteConfig>();
        Start<UserProfile>();
        Start<UserDataManager>();
        Start<SessionManager>();
        Start<SavingWatch>();
    }
}
