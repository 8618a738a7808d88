namespace Windlings.Rules;

/// <summary>In how many ways a level can be won. Recursive: no hand on the wall finds the way, but there is one.</summary>
public enum MazeResult { NotClassified = -1, NoSolution, Single, Multiple, Recursive }

/// <summary>What an author is told about the way from one start to the goal, and the paths that show it.</summary>
/// <param name="Ways">The one that was found; or of several the clockwise and the other one, of which one may be empty.</param>
/// <param name="extraPath">Where a wall follower went in circles while the other one got home.</param>
public sealed record Verdict(MazeResult Result, IReadOnlyList<Cell>[] Ways, IReadOnlyList<Cell> extraPath)
{
    /// <summary>
    /// Two wall followers tell one way from several; a path of theirs counts only if it meets no ice and can be flown. Where
    /// neither counts, every swipe is searched.
    /// </summary>
    public static Verdict Of(Board board, Cell start)
    {
        var goal = board.lastEndPoint;
        if (start == goal) return new(MazeResult.Recursive, [[start]], []);

        var attempts = WallFollower.Attempts(board, start).ConvertAll(path => path.Exists(board.IsIce) ? [] : path);
        var ways = attempts.ConvertAll(path => path.Contains(goal) && Corridor.Along(board, path).Count > 0 ? path : []);
        if (ways[0].Count > 0 && ways[0].ToHashSet().SetEquals(ways[1])) return new(MazeResult.Single, [ways[0]], []);
        if (ways.Exists(way => way.Count > 0))
            return new(MazeResult.Multiple, [.. ways], attempts.Find(path => !path.Contains(goal)) ?? []);

        var walks = new Stops(board, start).WayTo(goal);
        return walks.Count == 0 ? new(MazeResult.NoSolution, [], [])
            : new(MazeResult.Recursive, [[start, .. walks.SelectMany(walk => walk.Steps).Select(step => step.Cell)]], []);
    }
}
