using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Session;

namespace Windlings.Game.Challenges;

/// <summary>The picture of the week, the mazes of the day, and the maze over the player's photo.</summary>
sealed class ChallengesSubsystem : Subsystem
{
    public override string[] Coming => ["DailyChallenge", "WeeklyChallenge", "WeeklyScreen"];

    public override void Services(World world)
    {
        PlayKinds.Instance.Know(new DailyMaze());
        PlayKinds.Instance.Know(new WeeklyMaze());
        PlayKinds.Instance.Know(new PhotoMaze());
    }

    public override void Windows(StackManager stack, Outside outside)
    {
    }
}
