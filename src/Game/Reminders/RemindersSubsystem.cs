using Windlings.Engine;

namespace Windlings.Game.Reminders;

/// <summary>What the desktop tells the player while they are away.</summary>
sealed class RemindersSubsystem : Subsystem
{
    public override void Doors(World world, Outside outside)
    {
        if (outside.Given<INotices>() is { } notices) world.Offer(notices);
    }

    public override void Services(World world) => Start<NotificationController>();
}
