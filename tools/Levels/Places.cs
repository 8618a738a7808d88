using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Chooses starts and goals among the dead ends, where they neither cut a corridor nor hide in one.</summary>
public static class Places
{
    public static IReadOnlyList<(Cell Start, Cell Second, Cell Goal)> Choose(Draft draft, Order order, int count, Dice dice)
    {
        var ends = order.Ends;
        Cell[] spots = [.. draft.Cells.Where(cell => draft.Board.Exits(cell) == 1)];
        Cell[] starts = order.BeginsAtFork ? [.. draft.Cells.Where(cell => draft.Board.Exits(cell) > 2)] : spots;
        if (spots.Length < 2 || starts.Length == 0) return [];
        if (ends == Ends.Duel) return Duel(draft, order.Picture!.Mirror, spots, count, dice);
        double size = Math.Sqrt(draft.Cells.Length);
        var chosen = new List<(Cell Start, Cell Second, Cell Goal)>();
        for (int i = 0; i < 12 * count && chosen.Count < count; i++)
        {
            var start = dice.Pick(starts);
            var goal = ends == Ends.Centre ? spots.MinBy(cell => draft.FromMiddle(cell) + dice.NextDouble()) : dice.Pick(spots);
            double apart = draft.Distance(start, goal);
            bool fits = start != goal && ends switch
            {
                Ends.Across => apart >= .75 * size,
                Ends.Neighbours => apart <= 2.3,
                Ends.Anywhere => apart >= 3,
                _ => draft.FromMiddle(start) >= .4 * size,
            };
            if (fits && !chosen.Contains((start, Cell.None, goal))) chosen.Add((start, Cell.None, goal));
        }
        return chosen;
    }

    /// <summary>The second start is the mirror image of the first; the goal lies between them.</summary>
    static (Cell, Cell, Cell)[] Duel(Draft draft, Symmetry mirror, Cell[] spots, int count, Dice dice)
    {
        var twins = draft.Twins(mirror.Move);
        double Aside(Cell cell) => Draft.Distance(draft.Place(cell), mirror.Move(draft.Place(cell).X, draft.Place(cell).Y)) / 2;
        Cell Twin(Cell cell) => twins[draft.Board.IndexOf(cell)];
        Cell[] goals = [.. draft.Cells.Where(cell => Aside(cell) < .7)];
        Cell[] starts = [.. spots.Where(cell => Twin(cell).Exists && Aside(cell) > 1.5)];
        if (goals.Length == 0 || starts.Length == 0) return [];
        return [.. Enumerable.Range(0, count).Select(_ => dice.Pick(starts)).Select(start => (start, Twin(start), dice.Pick(goals)))];
    }
}
