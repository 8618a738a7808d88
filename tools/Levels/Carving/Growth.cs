using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Opens passages between cells whose walls all stand.</summary>
public static class Growth
{
    const int SmallestLoop = 6;

    /// <summary>Joins the cells of a region without loops.</summary>
    /// <param name="persistence">1: one long winding walk. 0: growth from everywhere, with many short dead ends.</param>
    public static void Grow(Draft draft, IReadOnlyList<Cell> region, Temper temper, double persistence, Dice dice)
    {
        if (region.Count == 0) return;
        var board = draft.Board;
        var free = new bool[board.allCells.Length];
        foreach (var cell in region) free[board.IndexOf(cell)] = true;
        var active = new List<(Cell Cell, Direction Came)>();
        Join(dice.Pick(region), Direction.NotDefined);
        Span<double> likings = stackalloc double[8];
        while (active.Count > 0)
        {
            int at = dice.Happens(persistence) ? active.Count - 1 : dice.Next(active.Count);
            var (cell, came) = active[at];
            double all = 0;
            foreach (var side in Directions.All)
            {
                bool usable = board.Behind(cell, side) is { Exists: true } next && free[board.IndexOf(next)];
                all += likings[(int)side] = usable ? temper.Liking(draft, cell, came, side) : 0;
            }
            if (all == 0)
            {
                active.RemoveAt(at);
                continue;
            }
            var chosen = Choose(likings, dice.NextDouble() * all);
            board.Open(cell, chosen);
            Join(board.Behind(cell, chosen), chosen);
        }

        void Join(Cell cell, Direction came)
        {
            free[board.IndexOf(cell)] = false;
            active.Add((cell, came));
        }
    }

    static Direction Choose(ReadOnlySpan<double> likings, double roll)
    {
        int chosen = 0;
        for (int i = 0; i < likings.Length && roll >= 0; i++)
        {
            if (likings[i] == 0) continue;
            chosen = i;
            roll -= likings[i];
        }
        return (Direction)chosen;
    }

    /// <summary>Opens single walls, in random order, until all cells of the board hang together.</summary>
    public static void Connect(Draft draft, Dice dice)
    {
        var board = draft.Board;
        int[] group = [.. Enumerable.Range(0, board.allCells.Length)];
        int Root(Cell cell)
        {
            int at = board.IndexOf(cell);
            while (group[at] != at) at = group[at] = group[group[at]];
            return at;
        }
        Wall[] walls = [.. board.AllWalls.Where(wall => !board.IsMasked(wall.FirstCell) && !board.IsMasked(wall.SecondCell))];
        dice.Shuffle(walls);
        foreach (var wall in walls.OrderBy(wall => board.Leads(wall.FirstCell, wall.Side) ? 0 : 1))
        {
            if (Root(wall.FirstCell) == Root(wall.SecondCell)) continue;
            board.Open(wall.FirstCell, wall.Side);
            group[Root(wall.FirstCell)] = Root(wall.SecondCell);
        }
    }

    /// <summary>Turns a share of the dead ends into loops, so that there is more than one way.</summary>
    public static void Braid(Draft draft, double share, Dice dice)
    {
        if (share == 0) return;
        var board = draft.Board;
        Cell[] ends = [.. draft.Cells.Where(cell => board.Exits(cell) == 1)];
        dice.Shuffle(ends);
        foreach (var end in ends)
        {
            if (board.Exits(end) != 1 || !dice.Happens(share)) continue;
            Direction[] walls = [.. Directions.All];
            dice.Shuffle(walls);
            var doors = from side in walls
                        let next = draft.Beside(end, side)
                        where next.Exists && board.Exits(next) > 0 && !board.Leads(end, side) && !IsNear(draft, end, next)
                        orderby board.Exits(next) == 1 ? 0 : 1
                        select side;
            if (doors.Any()) board.Open(end, doors.First());
        }
    }

    /// <summary>Whether a door between two neighbours would make a loop too small to be one.</summary>
    static bool IsNear(Draft draft, Cell from, Cell to)
    {
        var seen = new HashSet<Cell> { from };
        List<Cell> edge = [from];
        for (int steps = 1; steps < SmallestLoop - 1; steps++)
        {
            edge = [.. edge.SelectMany(draft.Next).Where(seen.Add)];
            if (edge.Contains(to)) return true;
        }
        return false;
    }
}
