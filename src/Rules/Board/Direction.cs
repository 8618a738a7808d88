namespace Windlings.Rules;

/// <summary>
/// The sides a cell can have; each design uses some of them. On rings Right runs clockwise, Down leads to the middle,
/// LeftUp and UpRight lead outwards. Matches send the numbers.
/// </summary>
public enum Direction { Up, Right, Down, Left, UpRight, RightDown, DownLeft, LeftUp, NotDefined }

public static class Directions
{
    /// <summary>The eight real sides.</summary>
    public static ReadOnlySpan<Direction> All =>
        [Direction.Up, Direction.Right, Direction.Down, Direction.Left, Direction.UpRight, Direction.RightDown, Direction.DownLeft, Direction.LeftUp];

    /// <summary>What an opponent tries who doesn't know better, in this order. Hexagons list two sides that no cell has.</summary>
    public static ReadOnlySpan<Direction> dirList(BoardDesign design) => design switch
    {
        BoardDesign.Hexa =>
            [Direction.Up, Direction.UpRight, Direction.Right, Direction.RightDown, Direction.Down, Direction.DownLeft, Direction.Left, Direction.LeftUp],
        BoardDesign.Circle => [Direction.UpRight, Direction.Right, Direction.Down, Direction.Left, Direction.LeftUp],
        _ => [Direction.Left, Direction.Right, Direction.Up, Direction.Down],
    };

    /// <summary>The other way along a straight line.</summary>
    public static Direction Opposite(this Direction side) => side switch
    {
        Direction.Up => Direction.Down,
        Direction.Right => Direction.Left,
        Direction.Down => Direction.Up,
        Direction.Left => Direction.Right,
        Direction.UpRight => Direction.DownLeft,
        Direction.RightDown => Direction.LeftUp,
        Direction.DownLeft => Direction.UpRight,
        Direction.LeftUp => Direction.RightDown,
        _ => Direction.NotDefined,
    };

    /// <summary>The side that this one becomes on a screen that is turned to lie.</summary>
    public static Direction GetDirectionOfLandscape(this Direction side) => side switch
    {
        Direction.Up => Direction.Left,
        Direction.Right => Direction.Up,
        Direction.Down => Direction.Right,
        Direction.Left => Direction.Down,
        Direction.UpRight => Direction.LeftUp,
        Direction.RightDown => Direction.UpRight,
        Direction.DownLeft => Direction.RightDown,
        Direction.LeftUp => Direction.DownLeft,
        _ => Direction.NotDefined,
    };
}
