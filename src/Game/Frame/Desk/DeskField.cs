using SkiaSharp;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A place to type in the makers' tools. Typing begins at once, with the whole text marked.</summary>
public sealed class DeskField : Field
{
    public DeskField(int longest) : base(Words.Plain(""), longest) => (Marks, Delay, Gate) = (true, 0, 0);

    /// <summary>Shows a text, unless another is just being typed.</summary>
    public void Offer(string text)
    {
        if (!IsTyping && text != Value) Value = text;
    }

    protected override void Paint(SKCanvas canvas, SKRect r, string shown, int behindCaret) =>
        Desk.Number(canvas, r, shown, IsTyping || Focused, IsMarked ? -1 : IsTyping ? behindCaret : null);
}
