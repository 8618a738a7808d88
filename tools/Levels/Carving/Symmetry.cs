using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Carves one part of the board and repeats it until the round is full: a mirror image, a pinwheel, a rosette.</summary>
public sealed record Symmetry(Func<double, double, (double X, double Y)> Move, int Parts, Func<double, double, bool> IsFirst)
{
    public static readonly Symmetry Mirror = new((x, y) => (-x, y), 2, (x, _) => x < -.01);

    /// <summary>Left and right as a lying window shows them.</summary>
    public static readonly Symmetry LyingMirror = new((x, y) => (x, -y), 2, (_, y) => y > .01);

    /// <summary>The same part again and again round the middle.</summary>
    public static Symmetry Turning(int parts)
    {
        (double sin, double cos) = Math.SinCos(2 * Math.PI / parts);
        // No cell lies on the border between two parts: it is a little off the axes.
        return new((x, y) => (x * cos - y * sin, x * sin + y * cos), parts,
            (x, y) => (Math.Atan2(y, x) + 2 * Math.PI + .1) % (2 * Math.PI) < 2 * Math.PI / parts);
    }

    /// <param name="loops">Share of the dead ends that become loops, the same in all parts.</param>
    public void Carve(Draft draft, double loops, Dice dice)
    {
        var board = draft.Board;
        var twins = draft.Twins(Move);
        Cell Twin(Cell cell) => twins[board.IndexOf(cell)];
        Cell[] middle = [.. draft.Cells.Where(cell => Twin(cell) == cell)];
        Cell[] part = [.. draft.Cells.Where(cell => IsFirst(draft.Place(cell).X, draft.Place(cell).Y) && !middle.Contains(cell) && IsRepeated(cell))];
        Growth.Grow(draft, part, dice.Happens(.5) ? Temper.Even : Temper.Halls, .92, dice);
        Growth.Braid(draft, loops, dice);
        foreach (var cell in part)
            foreach (var next in draft.Next(cell).ToArray())
                Repeat(cell, next);
        Growth.Grow(draft, middle, Temper.Even, 1, dice);
        var doors = (from cell in middle
                     from next in Directions.All.ToArray().Select(side => draft.Beside(cell, side))
                     where part.Contains(next)
                     select (cell, next)).ToArray();
        dice.Shuffle(doors);
        foreach (var (cell, next) in doors.Take(loops > 0 ? 2 : 1))
        {
            OpenBetween(cell, next);
            Repeat(cell, next);
        }

        bool IsRepeated(Cell cell)
        {
            for (int i = 1; i < Parts && cell.Exists; i++) cell = Twin(cell);
            return cell.Exists;
        }

        void Repeat(Cell a, Cell b)
        {
            for (int i = 1; i < Parts; i++) OpenBetween(a = Twin(a), b = Twin(b));
        }

        void OpenBetween(Cell a, Cell b)
        {
            foreach (var side in Directions.All)
                if (board.Behind(a, side) == b) board.Open(a, side);
        }
    }
}
