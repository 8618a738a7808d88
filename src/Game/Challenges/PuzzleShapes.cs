using SkiaSharp;
using Windlings.Look;
using Windlings.Rules;

namespace Windlings.Game.Challenges;

/// <summary>From a puzzle, which counts upwards, to its drawing, which counts downwards.</summary>
public static class PuzzleShapes
{
    public static PuzzlePicture Of(HexaPuzzle puzzle, Func<PieceDetails, int> pieceOf) =>
        new(puzzle.Visible.Select(cell => (Middle(cell), pieceOf(cell))), PictureUnder(puzzle.Visible.First()));

    public static SKPoint Middle(PieceDetails cell) => new(cell.originalPosition.X, -cell.originalPosition.Y);

    /// <summary>Where the whole picture lies when a cell shows its part of it. None for a cell of a puzzle in plain colours.</summary>
    public static SKRect? PictureUnder(PieceDetails cell)
    {
        const float least = .01f;
        var (share, offset, middle) = (cell.matMainTextureScale, cell.matMainTextureOffset, Middle(cell));
        if (share.X < least || share.Y < least) return null;
        float width = PieceDetails.Width / share.X, height = PieceDetails.Height / share.Y;
        float left = middle.X - PieceDetails.Width / 2 - offset.X * width, bottom = middle.Y + PieceDetails.Height / 2 + offset.Y * height;
        return new(left, bottom - height, left + width, bottom);
    }
}
