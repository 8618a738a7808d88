namespace Windlings.Rules;

/// <summary>The wall a cannon hangs on. Triangle boards have names of their own. Level files hold the numbers.</summary>
public enum TrapDirection
{
    Up, Right, Down, Left, UpRight, RightDown, DownLeft, LeftUp, NotDefined,
    T_Left_Right, T_Left_Up, T_Left_Down, T_Right_Left, T_Right_Up, T_Right_Down,
    T_Up_Left, T_Up_Right, T_Down_Left, T_Down_Right,
}

public static class TrapDirections
{
    /// <summary>The side of the cell on which the cannon hangs, or <see cref="Direction.NotDefined"/> when none can.</summary>
    public static Direction Wall(this TrapDirection dir) => dir switch
    {
        >= TrapDirection.Up and < TrapDirection.NotDefined => (Direction)dir,
        TrapDirection.T_Left_Right => Direction.Left,
        TrapDirection.T_Right_Left => Direction.Right,
        TrapDirection.T_Up_Left or TrapDirection.T_Up_Right => Direction.Up,
        TrapDirection.T_Down_Left or TrapDirection.T_Down_Right => Direction.Down,
        _ => Direction.NotDefined,
    };

    /// <summary>Where the shot flies. The four upright kinds of triangle boards hang on their wall and never fire.</summary>
    public static Direction Flight(this TrapDirection dir) =>
        dir >= TrapDirection.T_Up_Left ? Direction.NotDefined : dir.Wall().Opposite();
}
