using Windlings.Game.Session;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>The maze behind a piece of the week's picture.</summary>
sealed class WeeklyMaze : PlayKind
{
    public override bool IsChosen => Player.gameMode == GameModes.WeeklyChallengeMode;

    public override string Home => "WeeklyScreen";
}
