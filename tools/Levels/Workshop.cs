using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>A finished level and how hard it is.</summary>
public sealed record Made(Order Order, Draft Draft, Rating Rating);

/// <summary>Makes many boards for one order and keeps the one that fits best.</summary>
public static class Workshop
{
    /// <summary>Another edition makes every level anew.</summary>
    const int Edition = 1;

    /// <summary>So many boards are tried, and more as long as none comes near the wish.</summary>
    const int Enough = 160, Most = 1500;

    /// <summary>So many starts and goals are tried on each.</summary>
    const int Pairs = 10;

    /// <summary>A bonus board lasts 30 seconds; a brisk player should have a few to spare.</summary>
    public const double BonusSeconds = 24;

    /// <summary>How many times the expected swipes a thoughtful player may need.</summary>
    const double Meanest = 2;

    /// <summary>The same order always gives the same board.</summary>
    public static Made Make(Order order)
    {
        for (var wish = order; ; wish = Simpler(wish))
            if (Search(wish) is { } made) return made with { Order = order };
    }

    /// <summary>One thing less, when a board has no room for all.</summary>
    static Order Simpler(Order order) =>
        order.Enemies > 1 ? order with { Enemies = order.Enemies - 1 }
        : order.Cannons > 1 ? order with { Cannons = order.Cannons - 1 }
        : order.Decoys > 0 ? order with { Decoys = order.Decoys - 1 }
        : order.Jumps > 1 ? order with { Jumps = order.Jumps - 1 }
        : throw new InvalidOperationException($"No board fits {order}.");

    static Made? Search(Order order)
    {
        var outlines = order.Picture!.Cut(order.Design, order.Cells);
        Made? best = null;
        double least = double.MaxValue;
        bool isFar = true;
        for (int i = 0, drafts = 0; i < Most && (drafts < Enough || isFar); i++)
        {
            var dice = new Dice(Dice.Seed(order.File, Edition, order.Take, i));
            if (Sketch(order, dice.Pick(outlines).Copy(), dice) is not var (draft, cost)) continue;
            if (cost < least)
            {
                if (Furnish(order, draft, dice) is not { } made) continue;
                (best, least) = (made, cost);
                isFar = Math.Abs(made.Rating.Points - order.Points) > Proof.Tolerance - 1;
            }
            drafts++;
        }
        return best;
    }

    /// <summary>Carves a board and finds the start and goal that come nearest to the wish.</summary>
    static (Draft Draft, double Cost)? Sketch(Order order, Draft draft, Dice dice)
    {
        var board = draft.Board;
        board.isBonusLevel = order.Type == LevelType.Bonus;
        order.Character!.Value.Carve(draft, order.Picture!.Mirror, order.Loops, dice);

        // Teleporters and ice change the maze for good, so these boards get one try each.
        bool changes = order.Jumps + order.Decoys + order.Ponds > 0;
        (Cell Start, Cell Second, Cell Goal) chosen = default;
        double least = double.MaxValue;
        foreach (var ends in Places.Choose(draft, order, changes ? 1 : Pairs, dice))
        {
            (board.lastStartPoint, board.lastStartPoint2, board.lastEndPoint) = ends;
            if (!Gates.Place(draft, order.Jumps, order.Decoys, dice)) return null;
            Ponds.Freeze(draft, order.Ponds, order.PondSize, dice);
            if (Cost(order, draft) is var cost && cost < least) (chosen, least) = (ends, cost);
        }
        (board.lastStartPoint, board.lastStartPoint2, board.lastEndPoint) = chosen;
        return least == double.MaxValue ? null : (draft, least);
    }

    /// <summary>Adds what moves and what glitters; null when there is no fair place for it.</summary>
    static Made? Furnish(Order order, Draft draft, Dice dice)
    {
        var ways = new Ways(draft.Board, draft.Board.lastStartPoint);
        if (order.Enemies > 0 && !Patrols.Place(draft, ways.Home, order.Enemies, order.Speed, order.LongestWait, dice)) return null;
        if (order.Cannons > 0 && !Cannons.Place(draft, ways.Home, order.Cannons, order.Speed, order.ShortestWindow, dice)) return null;
        if (order.Coins > 0)
        {
            Coins.Spread(draft, ways, order.Coins, dice);
            if (Coins.Seconds(draft.Board, ways) > BonusSeconds) return null;
        }
        var rating = Difficulty.Rate(draft, ways);
        // The formula misses a few mean boards; a stand-in player has the last word. One that may be caught can't judge.
        if (!order.MayCatch && Players.Typical(draft, ways) > Meanest * Math.Pow(2, rating.Points / 10)) return null;
        return new Made(order, draft, rating);
    }

    /// <summary>Distance from the wish, in difficulty points; infinite for a board that must not be used.</summary>
    static double Cost(Order order, Draft draft)
    {
        var ways = new Ways(draft.Board, draft.Board.lastStartPoint);
        if (!ways.IsSound || ways.Home.Count < order.FewestSwipes) return double.MaxValue;
        var rating = Difficulty.Rate(draft, ways);
        double cost = Math.Abs(rating.Points - order.Points);
        cost += 6 * Math.Max(0, .45 - rating.Decisions / (double)rating.Swipes);
        cost -= .4 * Math.Min(rating.Lures, 4);
        if (order.Ponds > 0)
        {
            int slides = ways.Home.Sum(walk => Ponds.Slides(draft.Board, walk).Count());
            if (slides == 0 || !Ponds.IsFair(ways, order.MayCatch)) return double.MaxValue;
            cost -= .8 * Math.Min(slides, 4);
            // Ice that only saves a swipe is scenery; it matters when it closes the way one would take without it.
            if (Ponds.IsWayDry(draft, ways)) cost += 5;
        }
        if (draft.Board.teleporterList.Any(pair => !Gates.IsOfUse(draft, ways, pair))) return double.MaxValue;
        if (order.SecondWay && !HasSecondWay(ways)) cost += 6;
        if (order.Ends == Ends.Duel)
        {
            var second = new Ways(draft.Board, draft.Board.lastStartPoint2);
            if (!second.IsSound || second.Home.Count != ways.Home.Count) return double.MaxValue;
            cost += Math.Abs(second.Home.Sum(walk => walk.Steps.Count) - rating.Cells);
        }
        return cost;
    }

    /// <summary>Whether somewhere on the way another turn is about as good.</summary>
    static bool HasSecondWay(Ways ways)
    {
        var way = ways.StopsHome();
        return way.Any(stop => stop.Passages.Any(passage => !way.Contains(passage.To) && ways.ToGoal(passage.To) <= ways.ToGoal(stop)));
    }
}
