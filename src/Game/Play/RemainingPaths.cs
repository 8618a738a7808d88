using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>How far the two tokens of a match still have to go: what the computer's rival looks at before it moves.</summary>
public sealed class RemainingPaths(Board board, Token player, Token opponent)
{
    public IReadOnlyList<Cell> GetPlayerRemainingPath() => From(player.Cell);
    public IReadOnlyList<Cell> GetAIRemainingPath() => From(opponent.Cell);

    /// <summary>On how many cells of a way one has to choose.</summary>
    public int GetRemainingMoves(IReadOnlyList<Cell> path) => path.Count(cell => board.Exits(cell) > 2);

    public bool isAIFirstMove() => opponent.Cell == board.lastStartPoint2;

    /// <summary>From a cell to the goal, both included; none when there is no way.</summary>
    IReadOnlyList<Cell> From(Cell cell)
    {
        var way = Solver.FindWay(board, cell);
        return way.Count > 0 || cell == board.lastEndPoint ? [cell, .. way.SelectMany(walk => walk.Steps).Select(step => step.Cell)] : [];
    }
}
