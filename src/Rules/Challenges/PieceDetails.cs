using System.Numerics;

namespace Windlings.Rules;

/// <summary>One hexagon of a picture puzzle. Positions, and offsets in the picture, count upwards.</summary>
public sealed class PieceDetails
{
    /// <summary>The box round a cell.</summary>
    public const int Width = 136, Height = 120;

    /// <summary>From 1, row by row from the upper left.</summary>
    public int pieceId { get; init; }

    /// <summary>The piece of the picture that it belongs to; 0 is none.</summary>
    public int groupId { get; set; }

    public int rowId { get; init; }
    public int colId { get; init; }

    /// <summary>The kind of obstacle that a hidden cell is; 0 is none.</summary>
    public int obstacleId { get; set; }

    public bool isVisible { get; set; } = true;

    // Which of its sides lie on the outline of its group.
    public bool topConnect { get; set; } = true;
    public bool bottomConnect { get; set; } = true;
    public bool topLeftConnect { get; set; } = true;
    public bool bottomLeftConnect { get; set; } = true;
    public bool topRightConnect { get; set; } = true;
    public bool bottomRightConnect { get; set; } = true;

    /// <summary>It keeps its group when the others are grouped anew.</summary>
    public bool isManuallySet { get; set; }

    /// <summary>From the middle of the box round its group.</summary>
    public Vector2 inGroupPosition { get; set; }

    public Vector2 groupSize { get; set; }

    /// <summary>From the middle of the grid.</summary>
    public Vector2 originalPosition { get; init; }

    /// <summary>The share of the picture that its box covers, and where in the picture that begins.</summary>
    public Vector2 matMainTextureScale { get; init; }

    public Vector2 matMainTextureOffset { get; init; }

    // Its neighbours, once the puzzle has linked them.
    public PieceDetails? _LeftDownAdjacentBlock { get; internal set; }
    public PieceDetails? _LeftUpperAdjacentBlock { get; internal set; }
    public PieceDetails? _RightUpperAdjacentBlock { get; internal set; }
    public PieceDetails? _RightDownAdjacentBlock { get; internal set; }
    public PieceDetails? _UpAdjacentBlock { get; internal set; }
    public PieceDetails? _DownAdjacentBlock { get; internal set; }

    /// <summary>Its outline runs wherever the neighbour is not one of its own.</summary>
    internal void Outline(Func<PieceDetails?, bool> isOwn)
    {
        (topConnect, bottomConnect) = (!isOwn(_UpAdjacentBlock), !isOwn(_DownAdjacentBlock));
        (topLeftConnect, bottomLeftConnect) = (!isOwn(_LeftUpperAdjacentBlock), !isOwn(_LeftDownAdjacentBlock));
        (topRightConnect, bottomRightConnect) = (!isOwn(_RightUpperAdjacentBlock), !isOwn(_RightDownAdjacentBlock));
    }
}
