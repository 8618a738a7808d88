namespace Windlings.Rules;

/// <summary>How fast things move, counted in cells, so that no window size and no kind of board changes a level.</summary>
public static class Pace
{
    /// <summary>The token's way in a second.</summary>
    public const float Token = 14;

    /// <summary>The token's speed as level files would give it.</summary>
    const float TokenSpeed = 2.5f;

    /// <summary>What a speed of 1 in a level file means: cells a second.</summary>
    public const float CellsPerSpeed = Token / TokenSpeed;
}
