using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>How hard a maze is.</summary>
/// <param name="Points">10 more points mean twice the work.</param>
/// <param name="Swipes">The fewest swipes to the goal.</param>
/// <param name="Decisions">Stops on the way with a wrong turn that is worth a thought.</param>
/// <param name="Lures">Wrong turns that lead towards the goal and have something behind them.</param>
/// <param name="Cells">Cells walked on the shortest way.</param>
public sealed record Rating(double Points, int Swipes, int Decisions, int Lures, int Cells);

/// <summary>
/// Counts the swipes that a typical player needs: n + Σ 2 · p · ln(1 + m), where n are the swipes of the shortest way, and
/// each wrong turn beside it has m stops behind it and is tried with the likelihood p. The logarithm stands for people
/// turning round long before they have searched everything. Points are 10 · log2 of that.
/// </summary>
public static class Difficulty
{
    // What is tuned when people have played: see README.md, "Fitting the measure".

    /// <summary>How many cells nearer to the goal make a turn look clearly better.</summary>
    const double Hope = 3;

    /// <summary>A lone dead end of so many cells is seen through at a glance, and then weighs only so much.</summary>
    const int Glance = 4;
    const double GlanceWeight = .25;

    /// <summary>The cells that a maze of so many points usually has: it gains 10 points when it trebles.</summary>
    public static double Cells(double points) => Math.Clamp(22 * Math.Pow(3, (points - 20) / 10), 20, 340);

    /// <summary>The points that the hardest of many mazes with so many cells has.</summary>
    public static double Most(double cells) => Math.Round(30 + 10 * Math.Log(cells / 22, 3), 1);

    public static Rating Rate(Draft draft, Ways ways)
    {
        var way = ways.StopsHome();
        var onWay = way.ToHashSet();
        double expected = ways.Home.Count;
        int decisions = 0, lures = 0;
        var counted = new HashSet<Stop>();
        for (int i = 0; i < way.Length - 1; i++)
        {
            bool decision = false;
            foreach (var wrong in way[i].Passages)
            {
                if (onWay.Contains(wrong.To)) continue;
                var behind = Ways.Behind(wrong.To, onWay.Contains);
                int hidden = behind.Count(counted.Add);
                if (hidden == 0) continue;
                double tried = 1 / (1 + Math.Exp((ToGoal(wrong.To) - ToGoal(way[i + 1])) / Hope));
                bool plain = behind.Count == 1 && wrong.Steps <= Glance;
                expected += 2 * tried * Math.Log(1 + hidden) * (plain ? GlanceWeight : 1);
                decision |= !plain;
                if (!plain && tried > .5) lures++;
            }
            if (decision) decisions++;
        }
        // Rounded, so that no machine's logarithm prefers another board.
        return new Rating(Math.Round(10 * Math.Log2(expected), 3), ways.Home.Count, decisions, lures, ways.Home.Sum(walk => walk.Steps.Count));

        double ToGoal(Stop stop) => draft.Distance(stop.Cell, draft.Board.lastEndPoint);
    }
}
