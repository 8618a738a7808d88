using SkiaSharp;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A key of the makers' tools: made for a mouse, and for hands that don't want to wait.</summary>
public sealed class DeskKey : Control
{
    /// <summary>The height of a row of the makers' tools, with the side that stands below a key's face.</summary>
    public const float Row = 41;

    readonly string label;
    readonly string? icon;

    public DeskKey(string? icon, string label, Action tapped) =>
        (this.icon, this.label, Tapped, Delay, Gate, Fixed, Above, Border) = (icon, label, tapped, 0, 0, Row, 6, 10);

    /// <summary>Whether it is the tool in hand, or the choice that counts.</summary>
    public Func<bool>? Chosen { get; init; }

    /// <summary>What is set now.</summary>
    public Func<string>? Value { get; init; }

    /// <summary>It leads to further keys.</summary>
    public bool Opens { get; init; }

    /// <summary>A sign of its own, drawn on its face in the colour that suits it.</summary>
    public Action<SKCanvas, SKRect, SKColor>? Sign { get; init; }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        bool chosen = Chosen?.Invoke() == true;
        r.Bottom -= 3;
        Desk.Key(canvas, r, icon, label, chosen, IsPrimary, centred: icon == null || label == "", Value?.Invoke(), Opens, Press);
        r.Offset(0, 2 * Press.Depth);
        Sign?.Invoke(canvas, r, chosen ? SKColors.White : Ui.Ink);
    }
}
