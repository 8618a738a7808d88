namespace Windlings.Rules;

/// <summary>
/// A level as its author left it: the board, and what else the file says. Files are read and written with
/// <see cref="LevelFile"/>; for play, <see cref="LevelFile.TryLoad"/> finishes what the author left to chance.
/// </summary>
public sealed class Level(Board board)
{
    public Board Board { get; set; } = board;

    /// <summary>The board grows until it fills the screen, and cells that the file doesn't draw become maze.</summary>
    public bool Fill { get; set; }

    /// <summary>Cells that the file doesn't draw. All their walls stand.</summary>
    public List<Cell> Undrawn { get; } = [];

    /// <summary>The level has at least this many coins; chance adds those that the board lacks.</summary>
    public int BonusCellsCount { get; set; }

    // Notes of the author, which only the editor reads.

    /// <summary>How the walls were made: 0 backtracker, 1 Prim's algorithm, -1 by hand.</summary>
    public int LevelAlgoType { get; set; } = -1;

    /// <summary>Seconds; null when the level has no clock.</summary>
    public int? Timer { get; set; }

    /// <summary>"Easy", "Medium" or "Hard".</summary>
    public string? Difficulty { get; set; }
}
