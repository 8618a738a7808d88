using System.Numerics;
using static Windlings.Rules.PieceDetails;

namespace Windlings.Rules;

/// <summary>
/// A picture under a grid of hexagons that lie on a flat side. Cells are joined into groups; hidden ones are no part of it.
/// </summary>
public sealed class HexaPuzzle
{
    /// <summary>From column to column, and by how much every second one lies higher.</summary>
    const float offsetX = 102, offsetY = 60;

    public HexaPuzzle(IReadOnlyList<PieceDetails> cells, int rows, int columns)
    {
        (listOfPieces, Rows, Columns) = (cells, rows, columns);
        Link();
    }

    /// <summary>All cells, the hidden ones too.</summary>
    public IReadOnlyList<PieceDetails> listOfPieces { get; }

    public int Rows { get; }
    public int Columns { get; }

    /// <summary>Groups are numbered from 1 to this.</summary>
    public int totalGeneratedGroup { get; set; }

    /// <summary>Its groups are plain colours, without a picture.</summary>
    public bool IsColoured { get; set; }

    /// <summary>The picture's name in the makers' folder.</summary>
    public string? ImagePath { get; set; }

    /// <summary>It is ready to be a week's picture.</summary>
    public bool IsWeeklyLevel { get; set; }

    /// <summary>For each day the groups that it uncovers; empty unless the puzzle was meant for a week.</summary>
    public IReadOnlyList<int[]> weeklyLevelsList { get; set; } = [];

    public IEnumerable<PieceDetails> Visible => listOfPieces.Where(cell => cell.isVisible);

    public IEnumerable<PieceDetails> Group(int groupNo) => Visible.Where(cell => cell.groupId == groupNo);

    /// <summary>The day that uncovers a cell; 0 if none does.</summary>
    public int DayOf(PieceDetails cell) => weeklyLevelsList.ToList().FindIndex(groups => groups.Contains(cell.groupId)) + 1;

    // ---------- a new grid ----------

    /// <summary>The size of the picture under a grid.</summary>
    public static (int Width, int Height) PictureSize(int rows, int columns) =>
        ((3 * columns + 1) * (Width / 4), (2 * rows + 1) * (Height / 2));

    /// <summary>A full grid without groups.</summary>
    /// <param name="pictured">Its cells know their parts of a picture.</param>
    public static HexaPuzzle CreateNewPuzzle(int rows, int columns, bool pictured)
    {
        var (width, height) = PictureSize(rows, columns);
        var picture = new Vector2(width, height);
        var toCorner = new Vector2(width / 2 - (columns % 2 == 1 ? 68 : 17), height / 2 - (rows % 2 == 1 ? 90 : 150));
        return new([.. Enumerable.Range(0, rows * columns).Select(Cell)], rows, columns);

        PieceDetails Cell(int index)
        {
            var (row, column) = Math.DivRem(index, columns);
            int across = column - columns / 2;
            var position = new Vector2(offsetX * across, Height * (rows / 2 - row) + (across % 2 == 0 ? offsetY : 0));
            return new()
            {
                pieceId = index + 1,
                rowId = row,
                colId = column,
                originalPosition = position,
                matMainTextureScale = pictured ? new Vector2(Width, Height) / picture : default,
                matMainTextureOffset = pictured ? (position + toCorner) / picture : default,
            };
        }
    }

    // ---------- neighbours and outlines ----------

    void Link()
    {
        var cells = listOfPieces.ToLookup(cell => (cell.rowId, cell.colId));
        PieceDetails? At(int row, int column) => cells[(row, column)].FirstOrDefault();

        bool oddLieHigher = At(0, 0)?.originalPosition.Y < At(0, 1)?.originalPosition.Y;
        foreach (var cell in listOfPieces)
        {
            var (row, column) = (cell.rowId, cell.colId);
            int below = (column % 2 == 1) == oddLieHigher ? row : row + 1;      // the row of its lower neighbours at the sides
            (cell._LeftDownAdjacentBlock, cell._RightDownAdjacentBlock) = (At(below, column - 1), At(below, column + 1));
            (cell._LeftUpperAdjacentBlock, cell._RightUpperAdjacentBlock) = (At(below - 1, column - 1), At(below - 1, column + 1));
            (cell._DownAdjacentBlock, cell._UpAdjacentBlock) = (At(row + 1, column), At(row - 1, column));
        }
    }

    /// <summary>Gives the cells of a group its outline and their places in the box round it.</summary>
    public void SetBevelEffect(int groupNo)
    {
        PieceDetails[] cells = [.. Group(groupNo)];
        if (cells.Length == 0) return;
        var low = cells.Select(cell => cell.originalPosition).Aggregate(Vector2.Min);
        var high = cells.Select(cell => cell.originalPosition).Aggregate(Vector2.Max);
        foreach (var cell in cells)
        {
            cell.Outline(neighbour => neighbour?.groupId == groupNo);
            cell.groupSize = high - low + new Vector2(Width, Height);
            cell.inGroupPosition = cell.originalPosition - (low + high) / 2;
        }
    }

    // ---------- what is wrong with it ----------

    /// <summary>Why the makers may neither group nor save it; none if they may.</summary>
    public string? TooLarge =>
        Visible.Count() > 88 ? "Please Manage grid as per our limit of show hexa count <= 88."
        : Visible.Any(cell => cell.rowId > 8) ? "Please Manage grid as per our limit of maximum row <= 8."
        : null;

    /// <summary>Why it can't be the picture of a week; none if it can.</summary>
    public string? NoWeek =>
        !IsWeeklyLevel ? "it is no weekly puzzle"
        : !listOfPieces.Any(cell => cell is { rowId: 0, colId: 0, _RightDownAdjacentBlock: not null }) ? "its first cells are missing"
        : Enumerable.Range(1, Week.Days).Except(Visible.Select(DayOf)).FirstOrDefault() is > 0 and var day ? $"day {day} has no cells"
        : null;
}
