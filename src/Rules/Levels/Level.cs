namespace Windlings.Rules;

/// <summary>What an author thinks of a level. Level files hold the names.</summary>
public enum MazeDifficulty { Easy, Medium, Hard }

/// <summary>
/// A level as its author left it: the board, and what else the file says. <see cref="Finish"/> adds what the author left to
/// chance.
/// </summary>
public sealed class Level(Board board)
{
    public Board Board { get; set; } = board;

    /// <summary>The board grows until it fills the screen, and cells that the file doesn't draw become a maze.</summary>
    public bool FillLevel { get; set; }

    /// <summary>Cells that the file doesn't draw; all their walls stand.</summary>
    public List<Cell> Undrawn { get; } = [];

    /// <summary>The level has at least this many coins; chance adds those that the board lacks.</summary>
    public int BonusCellsCount { get; set; }

    // Notes of the author, which only the editor reads.

    /// <summary>How the walls were made: 0 backtracking, 1 Prim's algorithm, -1 by hand.</summary>
    public int LevelAlgoType { get; set; } = -1;

    /// <summary>Seconds, or null.</summary>
    public int? CurruntMazeTimer { get; set; }

    public MazeDifficulty? CurruntMazeDifficulty { get; set; }

    /// <summary>A board to play on, another one with each <paramref name="chance"/> if the level asks for it.</summary>
    public Board Finish(Random chance)
    {
        var (columns, rows) = FillLevel ? Board.Geometry.SizeToFill() : (Board.mazeColumns, Board.mazeRows);
        var board = Board.Resized(columns, rows);
        if (FillLevel) Carver.MazeGenerateAlgo(board, [Undrawn.Concat(board.allCells.Where(cell => !Board.Has(cell)))], chance.Next(2), chance);
        board.DropLooseTraps();
        if (!board.lastStartPoint2.Exists) board.lastStartPoint2 = board.lastStartPoint;
        AddCoins(board, chance);
        return board;
    }

    void AddCoins(Board board, Random chance)
    {
        if (BonusCellsCount > board.Coins.Count)
        {
            Cell[] free = [.. board.allCells.Where(cell => !board.IsMasked(cell) && !board.Coins.Contains(cell)
                && cell != board.lastStartPoint && cell != board.lastStartPoint2 && cell != board.lastEndPoint)];
            chance.Shuffle(free);
            board.Coins.AddRange(free.Take(BonusCellsCount - board.Coins.Count));
        }
        board.isBonusLevel = board.Coins.Count > 0;
    }
}
