namespace Windlings.Look;

/// <summary>How a part is met at the moment.</summary>
/// <param name="Depth">0 up, 1 pressed down, anything between while it moves.</param>
/// <param name="HasFocus">A ring shows that the keys would press it.</param>
/// <param name="IsOff">It can't be pressed now.</param>
public readonly record struct Press(float Depth, bool HasFocus = false, bool IsOff = false, bool IsHovered = false)
{
    public static readonly Press Up, Down = new(1), Focused = new(0, HasFocus: true), Disabled = new(0, IsOff: true);

    /// <summary>A face is a little lighter under the mouse.</summary>
    public SKColor Lit(SKColor face) => IsHovered ? face.Mix(SKColors.White, face.Green > 225 ? .6f : .16f) : face;
}
