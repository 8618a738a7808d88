using System.Globalization;

namespace Windlings.Rules.Tests;

/// <summary>
/// Boards written as text, so that a fault becomes one more row of a table. Corridors are a cell and the way from there,
/// things are a word and their cells: "1-1 Right Up; 2-1 Right; goal 3-1; ice 2-1 2-2; gates 1-1 3-3".
/// </summary>
static class Maze
{
    public static Board Of(BoardDesign design, int columns, int rows, string text)
    {
        var board = new Board(design, columns, rows);
        foreach (string[] words in text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(part => part.Split(' ')))
        {
            var cells = words.Skip(1).Where(word => char.IsDigit(word[0])).Select(Cell);
            switch (words[0])
            {
                case "start": board.lastStartPoint = cells.Single(); break;
                case "goal": board.lastEndPoint = cells.Single(); break;
                case "ice": foreach (var cell in cells) board.SetIce(cell, true); break;
                case "hole": foreach (var cell in cells) board.SetMasked(cell, true); break;
                case "gates": board.teleportCells.AddRange(cells); break;
                case "bonus": board.isBonusLevel = true; break;
                default:
                    var at = Cell(words[0]);
                    foreach (var side in words.Skip(1).Select(Enum.Parse<Direction>))
                    {
                        board.Open(at, side);
                        at = board.Behind(at, side);
                    }
                    break;
            }
        }
        return board;
    }

    public static Cell Cell(string name)
    {
        string[] numbers = name.Split('-');
        return new(int.Parse(numbers[0], CultureInfo.InvariantCulture), int.Parse(numbers[1], CultureInfo.InvariantCulture));
    }
}
