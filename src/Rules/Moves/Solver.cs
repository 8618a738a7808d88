namespace Windlings.Rules;

/// <summary>The way home, for the hint, the opponent, the lessons and the proof that a level can be won.</summary>
public static class Solver
{
    /// <summary>The walks that bring the token from a cell to the goal with the fewest swipes; none when there is no way.</summary>
    public static IReadOnlyList<Walk> FindWay(Board board, Cell from) => new Stops(board, from).WayTo(board.lastEndPoint);

    /// <summary>
    /// The stretch of a way that a hint walks: at least <paramref name="least"/> steps, then on along the corridor and over
    /// ice to the next junction, or to the goal when that is nearer.
    /// </summary>
    public static IReadOnlyList<Step> HintStretch(Board board, IReadOnlyList<Walk> way, int least)
    {
        Step[] steps = [.. way.SelectMany(walk => walk.Steps)];
        int end = least;
        while (end < steps.Length)
        {
            Cell reached = steps[end].Cell;
            bool slides = board.IsIce(reached) && end + 2 < steps.Length && board.Leads(reached, Heading(steps, end + 1));
            end++;
            if (!slides && Corridor.IsChoice(board, reached)) break;
        }
        return steps[..Math.Min(end, steps.Length)];
    }

    /// <summary>The side by which a step leaves; a jump keeps the heading before it.</summary>
    static Direction Heading(Step[] steps, int at) => steps[at].Jumps ? steps[at - 1].Side : steps[at].Side;
}
