using System.Diagnostics.CodeAnalysis;
using System.Text;
using System.Xml;

namespace Windlings.Rules;

/// <summary>
/// Level files, checked at the door: whatever is wrong with a file ends in a fault that can be logged, never in half a
/// board. Inside the game a board is trusted.
/// </summary>
public static class LevelFile
{
    const int LongestFault = 200;

    /// <summary>Cells in the areas of all enemies together: a dozen that roam the largest level. Each cell has to be drawn.</summary>
    const int MostEnemyCells = 5000;

    /// <summary>
    /// Reads a level for play: chance finishes what the author left to it, and there is a way home from every start.
    /// </summary>
    public static bool TryLoad(Stream file, Random chance, [NotNullWhen(true)] out Board? board,
        [NotNullWhen(false)] out string? fault)
    {
        board = null;
        if (!TryRead(file, out var level, out fault, grows: true)) return false;
        var finished = level.Finish(chance);
        if (!finished.lastStartPoint.Exists || !finished.lastEndPoint.Exists) fault = "The level has no start or no goal.";
        else if (!LeadsHome(finished, finished.lastStartPoint) || !LeadsHome(finished, finished.lastStartPoint2))
            fault = "No way leads to the goal.";
        else if (IsOverrun(finished)) fault = "The enemies walk on too many cells.";
        else board = finished;
        return board is not null;
    }

    static bool LeadsHome(Board board, Cell start) => Solver.FindWay(board, start).Count > 0;

    static bool IsOverrun(Board board)
    {
        int cells = 0;
        return board.EnemyCell.Any(enemy => (cells += enemy.Area(board).Count) > MostEnemyCells);
    }

    /// <summary>
    /// Reads a level as its author left it, for tools and the editor. With <paramref name="leaveOutStrays"/> things that
    /// lie beside the board are left out, so that an author can mend the level; without it they refuse the file.
    /// </summary>
    public static bool TryRead(Stream file, [NotNullWhen(true)] out Level? level, [NotNullWhen(false)] out string? fault,
        bool leaveOutStrays = false, bool grows = false)
    {
        (level, fault) = (null, null);
        try
        {
            level = new LevelReader(LevelElements.Read(file), leaveOutStrays, grows).Read();
            return true;
        }
        catch (Exception e) when (e is XmlException or FormatException or IOException)
        {
            // A parser's complaint quotes the file, and that may hold anything.
            fault = string.Concat(e.Message.Take(LongestFault).Where(letter => !char.IsControl(letter)));
            return false;
        }
    }

    /// <summary>The same text on every system.</summary>
    public static void Write(Level level, Stream file)
    {
        using var writer = XmlWriter.Create(file, new XmlWriterSettings { Indent = true, NewLineChars = "\n", Encoding = new UTF8Encoding(false) });
        LevelWriter.Document(level).Save(writer);
    }
}
