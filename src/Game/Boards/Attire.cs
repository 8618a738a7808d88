using Windlings.Look;

namespace Windlings.Game.Boards;

/// <summary>How a token and its ribbon look.</summary>
/// <param name="Painter">Has their colours.</param>
public readonly record struct Attire(BoardPainter Painter, Shapes.Kind Kind, float Size = 1, float RibbonWidth = 1);
