using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Places cannons whose shots cross the way home, with a window that a calm player can hit.</summary>
public static class Cannons
{
    const int ShortestTrack = 3, LongestTrack = 10;

    /// <summary>How much of the time the way must be, and may be, under fire.</summary>
    public const double LeastThreat = .15, MostThreat = .8;

    /// <param name="shortestWindow">Seconds in each firing cycle during which one may safely go.</param>
    public static bool Place(Draft draft, IReadOnlyList<Walk> home, int count, double speed, double shortestWindow, Dice dice)
    {
        var board = draft.Board;
        Cell[] way = [.. home.SelectMany(walk => walk.Steps).Select(step => step.Cell)];
        TrapDirection[] walls = board.LevelBoardDesign switch
        {
            BoardDesign.Hexa => [TrapDirection.Left, TrapDirection.Right, TrapDirection.UpRight, TrapDirection.RightDown,
                TrapDirection.DownLeft, TrapDirection.LeftUp],
            BoardDesign.Triangle => [TrapDirection.T_Left_Right, TrapDirection.T_Right_Left],
            _ => [TrapDirection.Up, TrapDirection.Right, TrapDirection.Down, TrapDirection.Left],
        };
        var taken = new HashSet<Cell> { board.lastStartPoint, board.lastEndPoint };
        taken.UnionWith(board.teleportCells);
        for (int attempt = 0; attempt < 30 * count && board.trapList.Count < count; attempt++)
        {
            var dir = dice.Pick(walls);
            var cell = dice.Pick(way);
            while (board.Leads(cell, dir.Wall())) cell = board.Behind(cell, dir.Wall());
            var trap = new Trap(cell, dir, (float)speed, dice.Next(6, 19) / 10f);
            var track = trap.Track(board);
            if (track.Count is < ShortestTrack or > LongestTrack || track.Any(taken.Contains)) continue;
            // The cannon stands off the way, so that the shot is seen coming.
            if (way.Contains(cell) || way.Count(track.Contains) > 4) continue;
            if (Crossing.Through(draft, home, track) is not { } crossing || crossing.Cells.Any(taken.Contains)) continue;
            var (threat, window) = Watch(draft, trap, crossing);
            if (threat is < LeastThreat or > MostThreat || window < shortestWindow) continue;
            board.trapList.Add(trap);
            taken.UnionWith(track);
            taken.UnionWith(crossing.Cells);
        }
        return board.trapList.Count == count;
    }

    /// <summary>
    /// Sets out at every moment of a firing cycle. The threat is the share of moments that end in a hit, the window the longest
    /// time in seconds during which one may go.
    /// </summary>
    public static (double Threat, double Window) Watch(Draft draft, Trap trap, Crossing crossing)
    {
        var track = trap.Track(draft.Board);
        var from = draft.Place(draft.Board.Geometry.Side(trap.cell, trap.dir.Wall()).Middle);
        var to = draft.Place(draft.Board.Geometry.Side(track[^1], trap.dir.Flight()).Middle);
        double rest = trap.delay + Trap.Fuse, flight = Draft.Distance(from, to) / (trap.speed * Pace.CellsPerSpeed);
        int cycle = (int)((rest + flight) / Crossing.Tick), run = 0, longest = 0, hits = 0;
        for (int moment = 0; moment < 2 * cycle; moment++)
        {
            bool hit = false;
            for (int tick = 0; tick < crossing.Places.Length && !hit; tick++)
                hit = (moment + tick) % cycle * Crossing.Tick - rest is var flown and >= 0
                    && crossing.IsHit(Crossing.Between(from, to, flown / flight), tick);
            run = hit ? 0 : run + 1;
            longest = Math.Max(longest, run);
            if (hit) hits++;
        }
        return (hits / (2.0 * cycle), longest * Crossing.Tick);
    }
}
