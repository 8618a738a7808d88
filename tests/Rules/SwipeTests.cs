using System.Numerics;
using static Windlings.Rules.BoardDesign;
using static Windlings.Rules.Direction;

namespace Windlings.Rules.Tests;

public class SwipeTests
{
    // The drag runs at an angle against the clock from the right, on cell 2-2 or another one whose named sides are open.
    [Theory]
    [InlineData(Square, "2-2", 44, "Up Right Down Left", Right)]
    [InlineData(Square, "2-2", 45, "Up Right Down Left", Up)]
    [InlineData(Square, "2-2", 315, "Up Right Down Left", Right)]
    [InlineData(Square, "2-2", 45, "Right", NotDefined)]
    [InlineData(Hexa, "2-2", 30, "Right UpRight", UpRight)]
    [InlineData(Hexa, "2-2", 30, "Right", Right)]
    [InlineData(Hexa, "2-2", 90, "UpRight LeftUp", UpRight)]
    [InlineData(Hexa, "2-2", 91, "UpRight LeftUp", LeftUp)]
    [InlineData(Hexa, "2-2", 270, "DownLeft RightDown", RightDown)]
    [InlineData(Triangle, "2-3", 150, "Up Right Left", Left)]
    [InlineData(Triangle, "2-3", 150, "Up Right", Up)]
    [InlineData(Triangle, "2-2", 220, "Right Down", Down)]
    // Ring 2 has six places: 2-2 lies at three o'clock, where outwards is to the right.
    [InlineData(Circle, "2-2", 180, "LeftUp UpRight Right Down Left", Down)]
    [InlineData(Circle, "2-2", 10, "LeftUp UpRight Right Down Left", LeftUp)]
    [InlineData(Circle, "2-2", 350, "LeftUp UpRight Right Down Left", UpRight)]
    [InlineData(Circle, "2-2", 270, "LeftUp UpRight Right Down Left", Right)]
    // The second ring has one way outwards when nothing splits behind it.
    [InlineData(Circle, "1-2", 350, "LeftUp Right Left", LeftUp)]
    public void A_drag_means_a_side(BoardDesign design, string cell, double angle, string open, Direction side)
    {
        var at = Maze.Cell(cell);
        var board = Maze.Of(design, 4, 4, string.Join(';', open.Split(' ').Select(s => $"{cell} {s}")));
        (double sin, double cos) = Math.SinCos(angle * Math.PI / 180);
        var drag = new Vector2((float)cos, (float)-sin) * 20;
        Assert.Equal(side, Swipe.Towards(board, at, drag));
        // In a lying window the whole board is turned to the left, and the finger with it.
        Assert.Equal(side, Swipe.Towards(board, at, new(drag.Y, -drag.X), lying: true));
    }

    [Theory]
    [InlineData(Square), InlineData(Hexa), InlineData(Triangle), InlineData(Circle)]
    public void Arrow_keys_reach_every_side_of_every_cell(BoardDesign design)
    {
        var board = new Board(design, 12, 4);
        foreach (var wall in board.AllWalls) board.Open(wall.FirstCell, wall.Side);
        Vector2[] keys = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];
        if (design is Hexa or Circle) keys = [.. keys, new(1, 1), new(1, -1), new(-1, 1), new(-1, -1)];
        foreach (var cell in board.allCells)
            foreach (bool lying in (bool[])[false, true])
                Assert.Empty(board.Geometry.Sides(cell).Where(side => board.Leads(cell, side))
                    .Except(keys.Select(way => Swipe.TowardsEither(board, cell, way, lying))));
    }

    [Theory]
    [InlineData("3-2@1", true)]
    [InlineData("4-2@1", false)]
    [InlineData("3-2@4", false)]
    [InlineData("3-2@33", false)]
    [InlineData("3-2", false)]
    [InlineData("-3-2@1", false)]
    public void A_move_from_outside_counts_only_if_the_board_has_it(string text, bool counts) =>
        Assert.Equal(counts, Move.TryParse(text, new Board(Square, 3, 3), out _));
}
