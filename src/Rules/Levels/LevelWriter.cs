using System.Globalization;
using System.Xml.Linq;

namespace Windlings.Rules;

/// <summary>Writes what <see cref="LevelReader"/> reads. What a level doesn't have is left out.</summary>
static class LevelWriter
{
    public static XDocument Document(Level level)
    {
        var board = level.Board;
        var root = new XElement("Level",
            new XElement("Maze", Enumerable.Range(1, board.mazeColumns).Select(x => new XElement("Column",
                string.Join(',', board.allCells.Where(cell => cell.X == x).Select(cell => Code(board, cell)))))));
        AddList("Ice", board.allCells.Where(board.IsIce));
        AddPoint("StartPoint", board.lastStartPoint);
        AddPoint("StartPointOpponent", board.lastStartPoint2);
        AddPoint("EndPoint", board.lastEndPoint);
        foreach (var enemy in board.EnemyCell)
            root.Add(new XElement("Enemy", new XElement("Point", Position(enemy.cCell)), Number("Speed", enemy.speed),
                new XElement("Left", enemy.limitLeft), new XElement("Right", enemy.limitRight),
                new XElement("Up", enemy.limitUp), new XElement("Down", enemy.limitDown)));
        foreach (var trap in board.trapList)
            root.Add(new XElement("Trap", new XElement("Point", Position(trap.cell)), new XElement("Dir", (int)trap.dir),
                Number("Speed", trap.speed), Number("Delay", trap.delay)));
        AddList("MaskedCells", board.allCells.Where(board.IsMasked));
        AddText("BonusCells", string.Join(',', board.Coins));
        if (level.BonusCellsCount > 0) root.Add(new XElement("BonusCellsCount", level.BonusCellsCount));
        AddList("TeleportCells", board.teleportCells);
        root.Add(new XElement("MazeType", (int)board.LevelBoardDesign));
        if (level.LevelAlgoType != -1) root.Add(new XElement("LevelAlgoType", level.LevelAlgoType));
        if (level.CurruntMazeTimer is { } seconds) root.Add(new XElement("Timer", seconds));
        AddText("Difficulty", level.CurruntMazeDifficulty?.ToString());
        root.Add(new XElement("Fill", level.FillLevel));
        return new XDocument(root);

        void AddPoint(string name, Cell cell) => AddText(name, cell.Exists ? Position(cell) : "");
        void AddList(string name, IEnumerable<Cell> cells) => AddText(name, string.Join(';', cells.Select(Position)));
        void AddText(string name, string? text) { if (!string.IsNullOrEmpty(text)) root.Add(new XElement(name, text)); }
    }

    /// <summary>A "1" for each closed side. Holes have no walls of their own.</summary>
    static string Code(Board board, Cell cell) => string.Concat(LevelReader.CodeOrder.Select(side =>
        board.Geometry.HasSide(cell, side) && !board.Leads(cell, side) && !board.IsMasked(cell) ? '1' : '0'));

    static string Position(Cell cell) => string.Create(CultureInfo.InvariantCulture, $"{cell.X},{cell.Y}");

    static XElement Number(string name, float number) => new(name, number.ToString(CultureInfo.InvariantCulture));
}
