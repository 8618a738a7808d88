using Windlings.Rules;

namespace Windlings.Game.Play;

/// <summary>Notices when moves on ice end on the same few cells again and again.</summary>
public sealed class Circling
{
    const int Remembered = 3, Enough = 4;

    readonly List<Cell> ends = [];
    int again;

    public void Forget()
    {
        ends.Clear();
        again = 0;
    }

    /// <summary>A move has ended. True when it is time to begin again.</summary>
    public bool EndsOn(Cell cell)
    {
        if (ends.Contains(cell)) return ++again >= Enough;
        again = 0;
        if (ends.Count == Remembered) ends.Clear();
        else ends.Add(cell);
        return false;
    }
}
