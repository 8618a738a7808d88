using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>Petals burst out behind what is celebrated, and sink.</summary>
sealed class Celebration : Drawn
{
    float seconds;

    protected override void OnCreated() => Object.Number(Petals.Seconds, 0, Petals.Seconds, now => { seconds = now; Changed(); }).Then(Object.Destroy);

    public override void Paint(SKCanvas canvas, Vector2 size) => Petals.Burst(canvas, new(0, 0, size.X, size.Y), seconds);
}
