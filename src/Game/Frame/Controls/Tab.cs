using SkiaSharp;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>One of several tabs beside each other. The open one is a raised card.</summary>
/// <param name="isNew">It was never opened and wears a red dot.</param>
/// <param name="onPaper">It lies on a sheet of paper, not on a landscape.</param>
public sealed class Tab(Words text, string icon, Func<bool> isOpen, Func<bool> isNew, Func<bool> onPaper) : Control
{
    protected override void Paint(SKCanvas canvas, SKRect r) => Widgets.Tab(canvas, r, icon, text.ToString(), isOpen(), onPaper(), isNew(), Press);
}
