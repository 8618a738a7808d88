using System.Numerics;
using static Windlings.Rules.Direction;

namespace Windlings.Rules;

/// <summary>
/// Turns the finger's way into a side of the cell. The circle is cut into sixteen sectors, counted from the right against
/// the clock; a sector near two sides names both, and the second is taken when the first is walled.
/// </summary>
public static class Swipe
{
    const double Sector = 22.5;
    const float Hair = .01f;

    static readonly Direction[][] Square =
        [[Right], [Right], [Up], [Up], [Up], [Up], [Left], [Left], [Left], [Left], [Down], [Down], [Down], [Down], [Right], [Right]];

    static readonly Direction[][] Hexa =
        [[Right], [UpRight, Right], [UpRight], [UpRight], [LeftUp], [LeftUp], [LeftUp, Left], [Left],
         [Left], [DownLeft, Left], [DownLeft], [DownLeft], [RightDown], [RightDown], [RightDown, Right], [Right]];

    static readonly Direction[][] TriangleUp =
        [[Right], [Right], [Right], [Right], [Left], [Left], [Left], [Left],
         [Left], [Left, Down], [Down], [Down], [Down], [Down], [Right, Down], [Right]];

    static readonly Direction[][] TriangleDown =
        [[Right], [Right, Up], [Up], [Up], [Up], [Up], [Left, Up], [Left],
         [Left], [Left], [Left], [Left], [Right], [Right], [Right], [Right]];

    /// <summary>As seen from a cell whose way outwards points up.</summary>
    static readonly Direction[][] Ring =
        [[Right], [Right, UpRight], [UpRight], [UpRight], [LeftUp], [LeftUp], [Left, LeftUp], [Left],
         [Left], [Left], [Down], [Down], [Down], [Down], [Right], [Right]];

    /// <summary>The open side that a drag means, or <see cref="NotDefined"/>.</summary>
    /// <param name="drag">The finger's way on the screen, y downwards.</param>
    /// <param name="lying">The board lies: it is shown a quarter turned against the clock.</param>
    public static Direction Towards(Board board, Cell cell, Vector2 drag, bool lying = false)
    {
        double angle = Angle(drag);
        if (lying) angle -= 90;
        if (board.LevelBoardDesign == BoardDesign.Circle) angle += 90 - Angle(board.Geometry.Centre(cell));
        foreach (Direction side in Candidates(board, cell)[SectorOf(angle)])
        {
            // A ring that doesn't split has its one way outwards at LeftUp.
            var meant = side == UpRight && board.LevelBoardDesign == BoardDesign.Circle && !board.Behind(cell, UpRight).Exists ? LeftUp : side;
            if (board.Leads(cell, meant)) return meant;
        }
        return NotDefined;
    }

    /// <summary>
    /// The open side that arrow keys mean. They can't be aimed, and often point right between two sides; then they mean
    /// whichever is open.
    /// </summary>
    public static Direction TowardsEither(Board board, Cell cell, Vector2 keys, bool lying = false)
    {
        var side = Towards(board, cell, Vector2.Transform(keys, Matrix3x2.CreateRotation(Hair)), lying);
        return side != NotDefined ? side : Towards(board, cell, Vector2.Transform(keys, Matrix3x2.CreateRotation(-Hair)), lying);
    }

    static Direction[][] Candidates(Board board, Cell cell) => board.LevelBoardDesign switch
    {
        BoardDesign.Hexa => Hexa,
        BoardDesign.Triangle => Grid.PointsUp(cell) ? TriangleUp : TriangleDown,
        BoardDesign.Circle => Ring,
        _ => Square,
    };

    /// <summary>Straight up still belongs to the sector on its right.</summary>
    static int SectorOf(double angle)
    {
        angle = (angle % 360 + 360) % 360;
        return angle == 90 ? 3 : (int)(angle / Sector) % 16;
    }

    static double Angle(Vector2 way) => Math.Atan2(-way.Y, way.X) * 180 / Math.PI;
}
