using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>
/// Reads packaged levels as the game does and says what is wrong with them: a way home in the game's own moves, nothing on
/// the board without a use, no hit that can't be avoided, the difficulty that the plan wants.
/// </summary>
public static class Proof
{
    /// <summary>How many points a level may lie beside its place on the curve.</summary>
    public const double Tolerance = 5;

    /// <summary>Every fault of the packaged levels, beginning with the file's name.</summary>
    public static string[] Faults()
    {
        var orders = LevelSet.All.SelectMany(set => set.Orders()).ToArray();
        var strays = Directory.EnumerateFiles(LevelSet.Content, "Level-*.xml", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(LevelSet.Content, file).Replace('\\', '/'))
            .Except(orders.Select(order => order.File)).Select(file => $"{file}: Nobody ordered this level.");
        var levels = orders.AsParallel().AsOrdered().Select(order =>
        {
            var board = Read(order, out string? fault);
            return (order.File, Board: board, Faults: board == null ? [fault!] : Faults(order, board).ToArray());
        }).ToArray();
        var alike = from level in levels
                    where level.Board != null
                    group level.File by Look(level.Board) into same
                    where same.Count() > 1
                    select $"{same.Last()}: The same maze as {same.First()}.";
        return [.. strays, .. levels.SelectMany(level => level.Faults.Select(fault => $"{level.File}: {fault}")), .. alike];
    }

    /// <summary>Reads a level as the game does.</summary>
    public static Board? Read(Order order, out string? fault)
    {
        if (Shelf.Read(order) is { } file) return Read(file, out fault);
        fault = "There is no such file.";
        return null;
    }

    public static Board? Read(byte[] file, out string? fault)
    {
        if (!LevelFile.TryRead(new MemoryStream(file), out var level, out fault)) return null;
        using var understood = new MemoryStream();
        LevelFile.Write(level, understood);
        if (level.FillLevel || level.BonusCellsCount > 0) fault = "It would be another board at each start.";
        else if (!understood.ToArray().SequenceEqual(file))
            fault = "It says more than the game takes from it: an open rim, half a passage, a cannon without a wall?";
        else if (LevelFile.TryLoad(new MemoryStream(file), new Random(1), out var board, out fault)) return board;
        return null;
    }

    /// <summary>What is wrong with a board that was made for an order.</summary>
    public static IEnumerable<string> Faults(Order order, Board board)
    {
        var draft = new Draft(board);
        var ways = new Ways(board, board.lastStartPoint);
        if (board.LevelBoardDesign != order.Design) yield return $"A {board.LevelBoardDesign} board instead of {order.Design}.";
        if ((board.Coins.Count > 0) != (order.Type == LevelType.Bonus)) yield return "Coins lie on bonus levels and nowhere else.";
        foreach (var way in new[] { ways, new Ways(board, board.lastStartPoint2) })
            if (way.Home.Count < order.FewestSwipes || way.Home.Count != ways.Home.Count)
                yield return $"{way.Home.Count} swipes lead from a start to the goal.";
            else if (!way.IsSound) yield return "A swipe runs in a ring.";
        // A hint may leave the token where no swipe would.
        if (ways.IsSound && board.isIceUsedInLevel && draft.Cells.Any(cell => new Stops(board, cell).HasRings))
            yield return "The ice closes a ring.";
        if (!Ponds.IsFair(ways, order.MayCatch)) yield return "One can be caught for ever, and the game doesn't notice.";
        if (Difficulty.Rate(draft, ways).Points is var points && Math.Abs(points - order.Points) > Tolerance)
            yield return $"{points:0} points, and the curve wants {order.Points:0}.";
        if (order.Ponds > 0 && !ways.Home.Any(walk => Ponds.Slides(board, walk).Any())) yield return "The plan wants ice on the way.";
        if (order.Enemies > 0 && board.EnemyCell.Count == 0) yield return "The plan wants creatures.";
        if (order.Cannons > 0 && board.trapList.Count == 0) yield return "The plan wants cannons.";
        if (board.isBonusLevel && Coins.Seconds(board, ways) > Workshop.BonusSeconds) yield return "There is no time for all the coins.";

        foreach (var pair in board.teleporterList)
            if (!Gates.IsOfUse(draft, ways, pair)) yield return $"The teleporter {pair.Cell1} is of no use.";
        var slides = ways.Walks().SelectMany(walk => Ponds.Slides(board, walk)).ToHashSet();
        foreach (var pond in Ponds.All(draft))
            if (!pond.Any(slides.Contains)) yield return $"The ice at {pond[0]} is of no use.";
        foreach (string fault in Hazards(order, draft, ways)) yield return fault;
    }

    static IEnumerable<string> Hazards(Order order, Draft draft, Ways ways)
    {
        var board = draft.Board;
        var dangers = board.EnemyCell.Select(enemy => ($"creature at {enemy.cCell}", enemy.Area(board)))
            .Concat(board.trapList.Select(trap => ($"cannon at {trap.cell}", trap.Track(board)))).ToArray();
        foreach (var (name, cells) in dangers)
            if (Crossing.Through(draft, ways.Home, cells) is not { } crossing)
                yield return $"The {name} is off the way, or leaves no safe place to wait.";
            else if (dangers.Any(other => other.Item2 != cells && other.Item2.Intersect(crossing.Cells).Any()))
                yield return $"The {name} is not alone where one passes it.";
        foreach (var enemy in board.EnemyCell)
            if (Crossing.Through(draft, ways.Home, enemy.Area(board)) is { } crossing && Patrols.Watch(draft, enemy, crossing) is var (threat, wait)
                && (threat < Patrols.LeastThreat || wait > order.LongestWait))
                yield return $"The creature at {enemy.cCell} hits {threat:0%} of the careless, and careful players wait {wait:0} s.";
        foreach (var trap in board.trapList)
            if (Crossing.Through(draft, ways.Home, trap.Track(board)) is { } crossing && Cannons.Watch(draft, trap, crossing) is var (threat, window)
                && (threat is < Cannons.LeastThreat or > Cannons.MostThreat || window < order.ShortestWindow))
                yield return $"The cannon at {trap.cell} hits {threat:0%} of the careless, and careful players have {window:0.0} s.";
    }

    static readonly (int X, int Y)[] Mirrors = [(1, 1), (-1, 1), (1, -1), (-1, -1)];

    /// <summary>A number for the shape of a maze, the same for its mirror images.</summary>
    static ulong Look(Board board)
    {
        var draft = new Draft(board);
        var doors = (from wall in board.AllWalls
                     where board.Leads(wall.FirstCell, wall.Side)
                     select Crossing.Between(draft.Place(wall.FirstCell), draft.Place(wall.SecondCell), .5)).ToArray();
        return Mirrors.Min(mirror => doors.Select(door => Dice.Seed("", (int)Math.Round(8 * mirror.X * door.X), (int)Math.Round(8 * mirror.Y * door.Y)))
            .Aggregate((ulong)board.LevelBoardDesign, (all, door) => all + door));
    }
}
