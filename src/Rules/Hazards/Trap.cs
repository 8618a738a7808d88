namespace Windlings.Rules;

/// <summary>
/// A cannon on a wall, as its level places it. It waits <paramref name="Delay"/> seconds, fires, and waits again when the
/// shot has burst. A speed of 1 is <see cref="Pace.CellsPerSpeed"/> cells a second.
/// </summary>
/// <param name="Dir">The wall that carries the cannon; the shot flies away from it.</param>
public sealed record Trap(Cell Cell, TrapDirection Dir, float Speed = 1, float Delay = 1);

/// <summary>The wall a cannon hangs on. Triangle boards have names of their own. Level files hold the numbers.</summary>
public enum TrapDirection
{
    Up, Right, Down, Left, UpRight, RightDown, DownLeft, LeftUp, NotDefined,
    T_Left_Right, T_Left_Up, T_Left_Down, T_Right_Left, T_Right_Up, T_Right_Down,
    T_Up_Left, T_Up_Right, T_Down_Left, T_Down_Right,
}

public static class TrapDirections
{
    /// <summary>The side of the cell on which the cannon hangs; <see cref="Direction.NotDefined"/> for what no cannon can be.</summary>
    public static Direction Wall(this TrapDirection dir) => dir switch
    {
        < TrapDirection.NotDefined and >= TrapDirection.Up => (Direction)dir,
        TrapDirection.T_Left_Right => Direction.Left,
        TrapDirection.T_Right_Left => Direction.Right,
        TrapDirection.T_Up_Left or TrapDirection.T_Up_Right => Direction.Up,
        TrapDirection.T_Down_Left or TrapDirection.T_Down_Right => Direction.Down,
        _ => Direction.NotDefined,
    };

    /// <summary>Where the shot flies. The upright kinds of triangle boards hang there and never fire.</summary>
    public static Direction Flight(this TrapDirection dir) =>
        dir >= TrapDirection.T_Up_Left ? Direction.NotDefined : dir.Wall().Opposite();
}
