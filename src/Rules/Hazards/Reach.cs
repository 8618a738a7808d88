namespace Windlings.Rules;

/// <summary>
/// How near is a hit: the round part of token, creature or shot that can be touched, as a radius in cells. It is smaller than
/// what one sees, so that no hit feels unjust. Every packaged level is proved with these.
/// </summary>
public static class Reach
{
    public const float Token = .3f, Hazard = .3f;
}
