namespace Windlings.Rules;

/// <summary>Where the computer swipes: towards home when it knows the way, else anywhere that hasn't just led into a wall.</summary>
public sealed class Pilot(Board board, Solver solver)
{
    readonly List<Direction> wrongDirectionList = [];

    /// <summary>Its next walk, which is empty if it has tried a wall.</summary>
    public Walk Choose(Cell from, bool knowsTheWay, Random chance)
    {
        var side = knowsTheWay && solver.MazeSolveAlgo(from) is [_, var next, ..]
            ? board.GetDirectionOfNextCell(from, next)
            : Guess(chance);
        var walk = Corridor.Follow(board, from, side);
        if (walk.IsEmpty) wrongDirectionList.Add(side);
        else wrongDirectionList.Clear();
        return walk;
    }

    Direction Guess(Random chance)
    {
        Direction[] all = [.. Directions.dirList(board.LevelBoardDesign)];
        if (all.All(wrongDirectionList.Contains)) wrongDirectionList.Clear();
        Direction[] untried = [.. all.Except(wrongDirectionList)];
        return untried[chance.Next(untried.Length)];
    }
}
