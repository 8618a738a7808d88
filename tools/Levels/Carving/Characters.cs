using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>The kinds of maze that a player can tell apart at a glance.</summary>
public enum Character { River, Thicket, Meadow, Halls, Stairs, Weave, Spiral, Star, Mirror, Pinwheel, Rosette, Districts }

public static class Characters
{
    /// <param name="loops">Share of the dead ends that become loops.</param>
    public static void Carve(this Character character, Draft draft, Symmetry mirror, double loops, Dice dice)
    {
        var symmetry = character switch
        {
            Character.Mirror => mirror,
            Character.Pinwheel => Symmetry.Turning(2),
            Character.Rosette => Symmetry.Turning(draft.Board.LevelBoardDesign == BoardDesign.Triangle ? 3 : 6),
            _ => null,
        };
        if (symmetry != null) symmetry.Carve(draft, loops, dice);
        else if (character == Character.Districts) Settle(draft, dice);
        else
        {
            var (temper, persistence) = character switch
            {
                Character.Thicket => (Temper.Even, .1),
                Character.Meadow => (Temper.Even, .75),
                Character.Halls => (Temper.Halls, .9),
                Character.Stairs => (Temper.Zigzag, .95),
                Character.Weave => (dice.Happens(.5) ? Temper.Across : Temper.Upright, .9),
                Character.Spiral => (Temper.Around, .95),
                Character.Star => (Temper.Inward, .85),
                _ => (Temper.Even, 1),
            };
            Growth.Grow(draft, draft.Cells, temper, persistence, dice);
        }
        Growth.Connect(draft, dice);
        if (symmetry == null) Growth.Braid(draft, loops, dice);
    }

    /// <summary>Several small mazes, each with its own temper, that touch through single doors.</summary>
    static void Settle(Draft draft, Dice dice)
    {
        var owners = new Dictionary<Cell, int>();
        int count = Math.Clamp(draft.Cells.Length / 28, 2, 9);
        var queue = new Queue<Cell>();
        for (int i = 0; i < count; i++)
            if (dice.Pick(draft.Cells) is var seed && owners.TryAdd(seed, i)) queue.Enqueue(seed);
        while (queue.TryDequeue(out var cell))
            foreach (var side in Directions.All)
                if (draft.Beside(cell, side) is { Exists: true } next && owners.TryAdd(next, owners[cell])) queue.Enqueue(next);
        Temper[] tempers = [Temper.Even, Temper.Halls, Temper.Across, Temper.Upright, Temper.Around];
        foreach (var district in draft.Cells.GroupBy(cell => owners[cell]))
            Growth.Grow(draft, [.. district], dice.Pick(tempers), .9, dice);
    }
}
