using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Cuts a loop-free maze into parts that only teleporters join, so that every pair on the way is needed.</summary>
public static class Gates
{
    const int SmallestPart = 7;

    /// <param name="needed">Jumps that the way home has to make.</param>
    /// <param name="decoys">Pairs that lead into a part without the goal.</param>
    public static bool Place(Draft draft, int needed, int decoys, Dice dice)
    {
        for (int i = 0; i < needed; i++)
            if (!CutWay(draft, dice)) return false;
        for (int i = 0; i < decoys; i++)
            if (!CutOff(draft, dice)) return false;
        return true;
    }

    /// <summary>Closes a passage on the way, behind the last gate, and puts a gate into each of the two parts.</summary>
    static bool CutWay(Draft draft, Dice dice)
    {
        var way = Way(draft, draft.Board.teleportCells.LastOrDefault(draft.Board.lastStartPoint), draft.Board.lastEndPoint);
        for (int attempt = 0; attempt < 8 && way.Count >= 8; attempt++)
        {
            int at = dice.Next(way.Count / 5, way.Count * 4 / 5 + 1);
            if (Cut(draft, way[at - 1], way[at], dice)) return true;
        }
        return false;
    }

    /// <summary>Closes a passage off the way; the part behind it becomes a trip for nothing.</summary>
    static bool CutOff(Draft draft, Dice dice)
    {
        var way = Way(draft, draft.Board.lastStartPoint, draft.Board.lastEndPoint);
        Cell[] others = [.. draft.Cells.Where(cell => !way.Contains(cell) && draft.Board.Exits(cell) > 1)];
        for (int attempt = 0; attempt < 12 && others.Length > 0; attempt++)
            if (dice.Pick(others) is var cell && Cut(draft, cell, dice.Pick([.. draft.Next(cell)]), dice)) return true;
        return false;
    }

    /// <summary>Without a pair the goal, or a part of the maze, is out of reach.</summary>
    public static bool IsOfUse(Draft draft, Ways ways, Teleporter pair)
    {
        var without = draft.Copy().Board;
        without.teleportCells.RemoveAll(gate => gate == pair.Cell1 || gate == pair.Cell2);
        return new Ways(without, without.lastStartPoint).Stops.Count <= ways.Stops.Count - SmallestPart / 3;
    }

    static bool Cut(Draft draft, Cell a, Cell b, Dice dice)
    {
        var side = draft.OpenSides(a).FirstOrDefault(side => draft.Board.Behind(a, side) == b, Direction.NotDefined);
        if (side == Direction.NotDefined) return false;
        draft.Board.Close(a, side);
        List<Cell> partA = draft.Spread(a), partB = draft.Spread(b);
        var gates = (Gate(draft, partA, a, dice), Gate(draft, partB, b, dice));
        if (partA.Count < SmallestPart || partB.Count < SmallestPart || !gates.Item1.Exists || !gates.Item2.Exists)
        {
            draft.Board.Open(a, side);
            return false;
        }
        draft.Board.teleportCells.AddRange([gates.Item1, gates.Item2]);
        return true;
    }

    /// <summary>A dead end far from the wall just closed, so that the pair connects distant places and nobody is whisked away in passing.</summary>
    static Cell Gate(Draft draft, List<Cell> part, Cell cut, Dice dice) => part
        .Where(cell => draft.Board.Exits(cell) == 1 && cell != draft.Board.lastStartPoint && cell != draft.Board.lastEndPoint
            && !draft.Board.teleportCells.Contains(cell))
        .OrderByDescending(cell => draft.Distance(cell, cut) * (.5 + dice.NextDouble())).FirstOrDefault();

    /// <summary>The cells from one place to another, jumps included; none when there is no way.</summary>
    static List<Cell> Way(Draft draft, Cell from, Cell to)
    {
        var before = new Dictionary<Cell, Cell> { [from] = Cell.None };
        draft.Spread(from, cell =>
        {
            Cell[] next = [.. draft.Next(cell), .. draft.Board.TeleportMatch(cell) is { Exists: true } twin ? [twin] : Array.Empty<Cell>()];
            foreach (var other in next) before.TryAdd(other, cell);
            return next;
        });
        var way = new List<Cell>();
        for (var cell = to; before.TryGetValue(cell, out var previous); cell = previous) way.Add(cell);
        way.Reverse();
        return way;
    }
}
