namespace Windlings.Rules;

/// <summary>
/// A creature as its level places it: where it begins, how fast it walks (1 is <see cref="Pace.CellsPerSpeed"/> cells a
/// second, 0 stands still), and how many cells it may stray to each side; -1 is as far as the board goes.
/// </summary>
public sealed record Enemy(Cell Cell, float Speed = 1, int Left = -1, int Right = -1, int Up = -1, int Down = -1);
