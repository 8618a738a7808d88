using SkiaSharp;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Menus;

/// <summary>An icon with its name below, on the land at the foot of the menu.</summary>
sealed class DockButton(Words text, string icon) : Control
{
    public string? Badge { get; set { field = value; Refresh(); } }

    /// <summary>The badge promises something; otherwise it counts what waits.</summary>
    public bool Promises { get; init; }

    /// <summary>Takes the place of the icon.</summary>
    public Art? Picture { get; set { field = value; Refresh(); } }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        if (Picture != null) Widgets.IconButton(canvas, r.MidX, r.Top + 44, 76, Picture, Tone.Secondary, Press);
        else Widgets.IconButton(canvas, r.MidX, r.Top + 44, 76, icon, Tone.Secondary, Press);
        if (Badge != null) Widgets.Badge(canvas, r.MidX + 33, r.Top + 11, Badge, Promises ? Ui.Leaf : null);
        Text.Draw(canvas, text.ToString(), r.MidX, r.Top + 106, 19, SKColors.White, weight: Weight.Black, maxWidth: r.Width - 8);
    }
}
