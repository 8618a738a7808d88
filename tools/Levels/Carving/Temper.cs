using Windlings.Rules;

namespace Windlings.Levels;

/// <summary>What a carving walk likes: this is what makes two mazes of one size feel different.</summary>
public enum Temper { Even, Halls, Zigzag, Across, Upright, Around, Inward }

public static class Tempers
{
    const double Strong = 7;

    /// <summary>How gladly a walk that came by one side goes on by another (1: no opinion).</summary>
    public static double Liking(this Temper temper, Draft draft, Cell from, Direction came, Direction side) => temper switch
    {
        Temper.Halls => came == side ? Strong : 1,
        Temper.Zigzag => came == side ? 1 : Strong,
        Temper.Across => side is Direction.Left or Direction.Right ? Strong : 1,
        Temper.Upright => side is Direction.Left or Direction.Right ? 1 : Strong,
        Temper.Around => 1 + Strong * Turning(draft, from, side),
        Temper.Inward => 1 + Strong * (1 - Turning(draft, from, side)),
        _ => 1,
    };

    /// <summary>1 when a step leads round the middle of the board, 0 when it leads to or from it.</summary>
    static double Turning(Draft draft, Cell from, Direction side)
    {
        var (x, y) = draft.Place(from);
        var (u, v) = draft.Place(draft.Board.Behind(from, side));
        double radius = Math.Sqrt(x * x + y * y);
        return radius < .1 ? .5 : Math.Abs(x * (v - y) - y * (u - x)) / (radius * Draft.Distance((x, y), (u, v)));
    }
}
