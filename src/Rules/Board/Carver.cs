namespace Windlings.Rules;

/// <summary>
/// Makes a maze of cells whose walls all stand. Every piece of connected cells gets exactly one way between any two of its
/// cells, and every two pieces that touch get exactly one door.
/// </summary>
public static class Carver
{
    /// <summary>Carves each region on its own, then opens the doors, also to the rest of the board.</summary>
    /// <param name="algorithm">0: backtracking, with long winding corridors. 1: Prim's algorithm, with many short dead ends.</param>
    public static void MazeGenerateAlgo(Board board, IEnumerable<IEnumerable<Cell>> regions, int algorithm, Random chance)
    {
        foreach (var _ in Slowly(board, regions, algorithm, chance)) { }
    }

    /// <summary>The same for those who want to watch: it halts before each region that has cells, and names them.</summary>
    public static IEnumerable<Cell[]> Slowly(Board board, IEnumerable<IEnumerable<Cell>> regions, int algorithm, Random chance)
    {
        // Which piece each cell belongs to; 0 is the rest of the board, -1 waits to be carved.
        var pieces = new int[board.allCells.Length];
        int count = 0;
        foreach (Cell[] region in regions.Select(region => region.Where(cell => !board.IsMasked(cell)).ToArray()))
        {
            if (region.Length > 0) yield return region;
            foreach (var cell in region) pieces[board.IndexOf(cell)] = -1;
            // A random first cell; what it can't reach becomes a piece of its own.
            chance.Shuffle(region);
            foreach (var cell in region)
                if (pieces[board.IndexOf(cell)] == -1) CarvePiece(board, cell, pieces, ++count, algorithm, chance);
        }
        OpenDoors(board, pieces, chance);
    }

    /// <summary>
    /// Both algorithms grow the piece by one cell at a time. The backtracker goes on from the newest cell that has a neighbour
    /// left, Prim takes any wall at the edge of what is carved.
    /// </summary>
    static void CarvePiece(Board board, Cell first, int[] pieces, int piece, int algorithm, Random chance)
    {
        var edge = new List<(Cell From, Direction Side)>();
        Join(first);
        while (edge.Count > 0)
        {
            int at = algorithm == 1 ? chance.Next(edge.Count) : edge.Count - 1;
            (Cell from, Direction side) = edge[at];
            edge[at] = edge[^1];
            edge.RemoveAt(edge.Count - 1);
            Cell next = board.Behind(from, side);
            if (pieces[board.IndexOf(next)] != -1) continue;
            board.Open(from, side);
            Join(next);
        }

        void Join(Cell cell)
        {
            pieces[board.IndexOf(cell)] = piece;
            int begin = edge.Count;
            foreach (Direction side in Directions.All)
                if (board.Behind(cell, side) is { Exists: true } next && pieces[board.IndexOf(next)] == -1) edge.Add((cell, side));
            chance.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(edge)[begin..]);
        }
    }

    static void OpenDoors(Board board, int[] pieces, Random chance)
    {
        var doors = from wall in board.AllWalls
                    where !board.IsMasked(wall.FirstCell) && !board.IsMasked(wall.SecondCell)
                    let a = pieces[board.IndexOf(wall.FirstCell)]
                    let b = pieces[board.IndexOf(wall.SecondCell)]
                    where a != b
                    group wall by (Math.Min(a, b), Math.Max(a, b));
        foreach (Wall[] between in doors.Select(walls => walls.ToArray()).ToArray())
        {
            var door = between[chance.Next(between.Length)];
            board.Open(door.FirstCell, door.Side);
        }
    }
}
