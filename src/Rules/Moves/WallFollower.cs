using static Windlings.Rules.Direction;

namespace Windlings.Rules;

/// <summary>
/// Looks for the goal with one hand on the wall. It knows nothing of ice and teleporters, and never finds a goal on an island
/// that its wall doesn't touch. A path holds its first cell and the goal; it is empty when the goal wasn't found.
/// </summary>
public static class WallFollower
{
    /// <summary>Who has left the first cell so often is walking in circles.</summary>
    const int Passes = 10;

    static readonly Direction[] ClockWise = [Up, UpRight, Right, RightDown, Down, DownLeft, Left, LeftUp];
    static readonly Direction[] AntiClockWise = [Up, LeftUp, Left, DownLeft, Down, RightDown, Right, UpRight];

    public static IReadOnlyList<Cell> ClockWisePath(Board board, Cell from) =>
        IfHome(board, Follow(board, from, ClockWise, back: Left));

    public static IReadOnlyList<Cell> AntiClockWisePath(Board board, Cell from) =>
        IfHome(board, Follow(board, from, AntiClockWise, back: Right));

    /// <summary>Both paths, the clockwise one first. One that misses the goal is the round that leads back to its first cell.</summary>
    internal static List<List<Cell>> Attempts(Board board, Cell from) =>
        [Follow(board, from, ClockWise, back: Left), Follow(board, from, AntiClockWise, back: Right)];

    static List<Cell> IfHome(Board board, List<Cell> path) => path.Contains(board.lastEndPoint) ? path : [];

    static List<Cell> Follow(Board board, Cell from, Direction[] sweep, Direction back)
    {
        if (board.Exits(from) == 0 && from != board.lastEndPoint) return [];
        var leftBy = new Direction[board.allCells.Length];
        int passes = 0;
        for (Cell at = from; at != board.lastEndPoint;)
        {
            if (at == from && ++passes > Passes) break;
            var side = leftBy[board.IndexOf(at)] = FirstAfter(back, sweep, board.ExitsOf(at));
            (at, back) = (board.Behind(at, side), board.WayBack(at, side));
        }

        // Leaving each cell as it was left the last time cuts out all dead ends and loops.
        List<Cell> path = [from];
        while (path[^1] != board.lastEndPoint && board.Behind(path[^1], leftBy[board.IndexOf(path[^1])]) is var next && next != from)
            path.Add(next);
        return path;
    }

    /// <summary>In a dead end that is the way back itself.</summary>
    static Direction FirstAfter(Direction back, Direction[] sweep, SideSet exits)
    {
        int at = Array.IndexOf(sweep, back);
        do at = (at + 1) % sweep.Length;
        while (!exits.Has(sweep[at]));
        return sweep[at];
    }
}
