using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>Places creatures whose beat crosses the way home, and only where a player who watches gets through.</summary>
public static class Patrols
{
    const int SmallestBeat = 5, LargestBeat = 16;

    /// <summary>Rushing in blindly must be a risk.</summary>
    public const double LeastThreat = .15;

    /// <summary>The player may be so late, in ticks, when the creature gives the way free.</summary>
    static readonly int[] Delays = [0, 4, 8];

    /// <param name="longestWait">Seconds until a sure moment to go comes, on average.</param>
    public static bool Place(Draft draft, IReadOnlyList<Walk> home, int count, double speed, double longestWait, Dice dice)
    {
        var board = draft.Board;
        Cell[] way = [.. home.SelectMany(walk => walk.Steps).Select(step => step.Cell)];
        var taken = new HashSet<Cell> { board.lastStartPoint, board.lastEndPoint };
        taken.UnionWith(board.teleportCells);
        for (int attempt = 0; attempt < 20 * count && board.EnemyCell.Count < count; attempt++)
        {
            var post = way[dice.Next(way.Length / 6, way.Length * 5 / 6 + 1)];
            var enemy = new Enemy(post, (float)speed, dice.Next(4), dice.Next(4), dice.Next(4), dice.Next(4));
            var beat = enemy.Area(board);
            if (beat.Count is < SmallestBeat or > LargestBeat || beat.Any(taken.Contains) || beat.Count(cell => !way.Contains(cell)) < 3) continue;
            // One free cell between the waiting token and the creature.
            if (Crossing.Through(draft, home, beat) is not { } crossing || beat.Contains(crossing.Walks[0].Steps[0].Cell)) continue;
            if (crossing.Cells.Any(taken.Contains)) continue;
            // It begins off the way, so that nobody is hit before the first look.
            if (Rehome(board, enemy, beat, beat.Where(cell => !way.Contains(cell)).MaxBy(cell => draft.Distance(cell, post))) is not { } moved) continue;
            var (threat, wait) = Watch(draft, moved, crossing);
            if (threat < LeastThreat || wait > longestWait) continue;
            board.EnemyCell.Add(moved);
            taken.UnionWith(beat);
            taken.UnionWith(crossing.Cells);
        }
        return board.EnemyCell.Count == count;
    }

    /// <summary>Moves the first cell and keeps the beat; null when no limits give the same one.</summary>
    static Enemy? Rehome(Board board, Enemy enemy, IReadOnlyList<Cell> beat, Cell home)
    {
        // On rings the limits mean other cells from another ring.
        if (board.LevelBoardDesign == BoardDesign.Circle) return enemy;
        int right = home.X - enemy.cCell.X, up = home.Y - enemy.cCell.Y;
        var moved = enemy with
        {
            cCell = home,
            limitLeft = enemy.limitLeft + right,
            limitRight = enemy.limitRight - right,
            limitUp = enemy.limitUp - up,
            limitDown = enemy.limitDown + up,
        };
        return beat.ToHashSet().SetEquals(moved.Area(board)) ? moved : null;
    }

    /// <summary>
    /// Follows every walk that the creature may take. The threat is the likelihood that it hits a player who doesn't look;
    /// the wait is how many seconds pass, on average, until it arrives somewhere from where it can't reach the crossing token
    /// at all, even if the player is a little late.
    /// </summary>
    public static (double Threat, double Wait) Watch(Draft draft, Enemy enemy, Crossing crossing)
    {
        const int watched = 200;
        var walk = new EnemyWalk(draft.Board, enemy);
        var ways = new Dictionary<(Cell, Cell), (Cell To, double Seconds)[]>();
        var risks = new Dictionary<(Cell, Cell), (double Threat, bool IsSure)>();
        var now = new Dictionary<(Cell At, Cell Before), double> { [(enemy.cCell, Cell.None)] = 1 };
        double threat = 0, sure = 0, seconds = 0;
        for (int i = 0; i < watched; i++)
        {
            var next = new Dictionary<(Cell, Cell), double>();
            foreach (var (state, likelihood) in now)
            {
                if (!risks.TryGetValue(state, out var risk))
                    risks[state] = risk = (Risk(state, 0, 0), Delays.All(delay => Risk(state, 0, delay) == 0));
                threat += likelihood * risk.Threat;
                if (risk.IsSure) sure += likelihood;
                foreach (var (to, time) in WaysOn(state))
                {
                    double share = likelihood / WaysOn(state).Length;
                    next[(to, state.At)] = next.GetValueOrDefault((to, state.At)) + share;
                    seconds += share * time;
                }
            }
            now = next;
        }
        return (threat / watched, sure == 0 ? double.MaxValue : seconds / sure);

        (Cell To, double Seconds)[] WaysOn((Cell At, Cell Before) state)
        {
            if (ways.TryGetValue(state, out var known)) return known;
            Cell[] on = [.. Directions.All.ToArray().Where(side => walk.MayGo(state.At, side, state.Before))
                .Select(side => draft.Board.Behind(state.At, side))];
            if (on.Length == 0) on = [state.Before.Exists ? state.Before : state.At];
            return ways[state] = [.. on.Select(to => (to, Math.Max(.1, draft.Distance(state.At, to) / (enemy.speed * Pace.CellsPerSpeed))))];
        }

        // How likely the creature hits the token on its way from a cell, if it sets out so long after the token may go.
        double Risk((Cell At, Cell Before) state, double begin, int delay)
        {
            if (begin / Crossing.Tick - delay >= crossing.Places.Length) return 0;
            double risk = 0;
            foreach (var (to, time) in WaysOn(state))
            {
                bool hit = false;
                for (int tick = (int)Math.Ceiling(begin / Crossing.Tick); tick * Crossing.Tick < begin + time && !hit; tick++)
                    hit = crossing.IsHit(Crossing.Between(draft.Place(state.At), draft.Place(to), (tick * Crossing.Tick - begin) / time), tick - delay);
                risk += hit ? 1 : Risk((to, state.At), begin + time, delay);
            }
            return risk / WaysOn(state).Length;
        }
    }
}
