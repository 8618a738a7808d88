using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>How far the two tokens of a match still have to go: what the computer's rival looks at before it moves.</summary>
public sealed class RemainingPaths(Board board, Solver solver, Token player, Token opponent)
{
    public IReadOnlyList<Cell> GetPlayerRemainingPath() => solver.MazeSolveAlgo(player.Cell);
    public IReadOnlyList<Cell> GetAIRemainingPath() => solver.MazeSolveAlgo(opponent.Cell);

    /// <summary>On how many cells of a way one has to choose.</summary>
    public int GetRemainingMoves(IReadOnlyList<Cell> path) => path.Count(cell => board.Exits(cell) > 2);

    public bool isAIFirstMove() => opponent.Cell == board.GetStartPoint(StartPoint.Opponent);
}
