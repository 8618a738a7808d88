using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Freezes lakes and lanes, and checks that nobody is lost on them for ever.</summary>
public static class Ponds
{
    /// <summary>The game offers a new start when the token keeps stopping on at most this many cells.</summary>
    const int NoticedStops = 3;

    /// <summary>Ice that carries nobody past a choice is only scenery, and melts again.</summary>
    public static void Freeze(Draft draft, int ponds, int size, Dice dice)
    {
        for (int i = 0; i < ponds; i++)
        {
            var pond = dice.Happens(.35) ? Lane(draft, size + 2, dice) : Lake(draft, size, dice);
            foreach (var cell in pond.Where(cell => MayFreeze(draft, cell))) draft.Board.SetIce(cell, true);
        }
        if (ponds == 0) return;
        var slides = new Ways(draft.Board, draft.Board.lastStartPoint).Walks().SelectMany(walk => Slides(draft.Board, walk)).ToHashSet();
        foreach (var pond in All(draft).Where(pond => !pond.Any(slides.Contains)))
            foreach (var cell in pond) draft.Board.SetIce(cell, false);
    }

    static List<Cell> Lake(Draft draft, int size, Dice dice)
    {
        List<Cell> lake = [dice.Pick(draft.Cells)];
        for (int tries = 0; lake.Count < size && tries < 5 * size; tries++)
            if (draft.Beside(dice.Pick(lake), (Direction)dice.Next(8)) is { Exists: true } next && !lake.Contains(next)) lake.Add(next);
        return lake;
    }

    /// <summary>A straight run, walls or not.</summary>
    static List<Cell> Lane(Draft draft, int size, Dice dice)
    {
        List<Cell> lane = [dice.Pick(draft.Cells)];
        var side = (Direction)dice.Next(8);
        while (lane.Count < size && draft.Beside(lane[^1], side) is { Exists: true } next && !lane.Contains(next)) lane.Add(next);
        return lane;
    }

    /// <summary>Start, goal and gates stay dry; on rings a frozen cell must not be open to the outside.</summary>
    static bool MayFreeze(Draft draft, Cell cell) =>
        cell != draft.Board.lastStartPoint && cell != draft.Board.lastEndPoint && !draft.Next(cell).Append(cell).Any(draft.Board.teleportCells.Contains)
        && (draft.Board.LevelBoardDesign != BoardDesign.Circle || !draft.Board.Leads(cell, Direction.LeftUp) && !draft.Board.Leads(cell, Direction.UpRight));

    /// <summary>The patches of ice, each with all its cells.</summary>
    public static IEnumerable<List<Cell>> All(Draft draft)
    {
        var left = draft.Cells.Where(draft.Board.IsIce).ToHashSet();
        while (left.Count > 0)
        {
            var pond = draft.Spread(left.First(), cell => Directions.All.ToArray().Select(side => draft.Beside(cell, side)).Where(left.Contains));
            left.ExceptWith(pond);
            yield return pond;
        }
    }

    /// <summary>Where ice carries the token past a choice.</summary>
    public static IEnumerable<Cell> Slides(Board board, Walk walk) =>
        walk.Steps.SkipLast(1).Select(step => step.Cell).Where(cell => board.IsIce(cell) && !Corridor.IsSinglePath(board, cell));

    /// <summary>From every stop the goal is in reach, or the game notices that the token is caught.</summary>
    public static bool IsFair(Ways ways, bool mayCatch) => ways.Stops.All(stop =>
        ways.ToGoal(stop) != null || mayCatch && Ways.Behind(stop, _ => false).Count <= NoticedStops);

    /// <summary>Whether one would go the same way if all the ice were gone: then it matters little.</summary>
    public static bool IsWayDry(Draft draft, Ways ways)
    {
        var dry = draft.Copy().Board;
        foreach (var cell in draft.Cells) dry.SetIce(cell, false);
        return new Ways(dry, dry.lastStartPoint).Home.SelectMany(walk => walk.Steps).SequenceEqual(ways.Home.SelectMany(walk => walk.Steps));
    }
}
