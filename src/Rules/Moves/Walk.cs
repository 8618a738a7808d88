namespace Windlings.Rules;

/// <summary>One step of a plan: the cell it reaches, and the side by which it left the cell before.</summary>
/// <param name="Jumps">The step goes through a teleporter, so it has no side.</param>
public readonly record struct Step(Cell Cell, Direction Side, bool Jumps = false);

/// <summary>
/// What one swipe does, settled before anything moves: every step the token will take. Coins, moves and the goal count when
/// the token gets there, and a hit may end the walk on the way.
/// </summary>
public sealed record Walk(Cell From, IReadOnlyList<Step> Steps)
{
    public bool IsEmpty => Steps.Count == 0;

    /// <summary>Where the token comes to rest.</summary>
    public Cell End => IsEmpty ? From : Steps[^1].Cell;
}
