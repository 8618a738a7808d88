using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Boards;

/// <summary>Blades of the nearest land that reach over the lower corners of the board and give the scene depth.</summary>
sealed class Plants(BoardView board) : Drawn
{
    const float Above = 70, High = 190;
    SKRect room;
    float top;

    /// <summary>On a board that has come near they would seem to grow in the maze.</summary>
    protected override void OnCreated() => board.Neared.Tell(this, times => Object.Alpha = Math.Clamp(1 - 5 * (times - 1), 0, 1));

    public void Fit(SKRect room, bool lying)
    {
        (this.room, top) = (room, room.Bottom - (lying ? 100 : 234));
        Object.Kept = true;
        Object.Place = Place.At(SKRect.Create(room.Left, top - Above, room.Width, High));
        Changed();
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Translate(0, Above - top);
        Backdrops.Foreground(canvas, board.Theme, room, top);
    }
}
