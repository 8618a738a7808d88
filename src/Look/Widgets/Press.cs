namespace Windlings.Look;

/// <summary>How a part is met at the moment.</summary>
/// <param name="Depth">0 up, 1 pressed down, anything between while it moves.</param>
/// <param name="HasFocus">A ring shows that the keys would press it.</param>
/// <param name="IsOff">It can't be pressed now.</param>
public readonly record struct Press(float Depth, bool HasFocus = false, bool IsOff = false)
{
    public static readonly Press Up, Down = new(1), Focused = new(0, HasFocus: true), Disabled = new(0, IsOff: true);
}
