using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Boards;

/// <summary>A board of the rules, as pictures need it: measured in cells, its tiles numbered like its cells.</summary>
public static class Shaped
{
    public static BoardShape Shape(this Board board)
    {
        var tiles = board.allCells.Select(cell =>
            new BoardTile(board.Geometry.Centre(cell), [.. board.Geometry.Outline(cell).Select(Drawn)], board.IsMasked(cell)));
        return new((BoardPattern)board.LevelBoardDesign, 1, [.. tiles], board.Geometry.Walls().Select(Drawn));
    }

    static BoardLine Drawn(Line line) => new(line.From, line.To, line.Radius, line.Start, line.Sweep);
}
