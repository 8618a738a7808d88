using System.Globalization;

namespace Windlings.Rules;

/// <summary>A swipe as matches send it: the cell where it began and the number of its side, "3-5@1".</summary>
public readonly record struct Move(Cell From, Direction Side)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{From}@{(int)Side}");

    /// <summary>Reads another player's move. It counts only if the board has such a cell and such a side.</summary>
    public static bool TryParse(string text, Board board, out Move move)
    {
        string[] numbers = text.Split('-', '@');
        move = numbers.Length == 3 && Read(numbers[0], out int x) && Read(numbers[1], out int y) && Read(numbers[2], out int side)
            ? new(new(x, y), (Direction)side) : default;
        return board.Has(move.From) && board.Geometry.HasSide(move.From, move.Side) && move.ToString() == text;
    }

    static bool Read(string text, out int number) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out number);
}
