namespace Windlings.Rules;

/// <summary>How much of the way home a hint takes the token along. It never leaves the token in the mouth of a teleporter.</summary>
public static class Hint
{
    /// <summary>
    /// More than <paramref name="least"/> steps, and on along the corridor and over ice to the next junction; to the goal
    /// when that is nearer, or only one step farther.
    /// </summary>
    public static IReadOnlyList<Step> Stretch(Board board, IReadOnlyList<Cell> way, int least)
    {
        var steps = Steps(board, way);
        int last = Math.Clamp(least, 0, steps.Length);
        while (last < steps.Length && (Corridor.IsSinglePath(board, steps[last].Cell) || Slides(board, steps, last))) last++;
        if (last + 2 == steps.Length) last++;
        return First(steps, last + 1);
    }

    /// <summary>As far as the token gets in some seconds.</summary>
    public static IReadOnlyList<Step> Lasting(Board board, IReadOnlyList<Cell> way, float seconds) =>
        First(Steps(board, way), (int)MathF.Ceiling(seconds * Pace.Token));

    public static Step[] Steps(Board board, IReadOnlyList<Cell> way) => [.. Corridor.Along(board, way).SelectMany(walk => walk.Steps)];

    static Step[] First(Step[] steps, int count) => count >= steps.Length ? steps : steps[..(steps[count].Jumps ? count + 1 : count)];

    /// <summary>Ice carries the hint on, except on the last cell before the goal.</summary>
    static bool Slides(Board board, Step[] steps, int at) => board.IsIce(steps[at].Cell) && at + 2 < steps.Length && !steps[at + 1].Jumps;
}
