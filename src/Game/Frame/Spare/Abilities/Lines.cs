using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Look;

namespace Windlings.Game.Frame;

/// <summary>A plain line through points, which are measured from the middle of its object, y upwards, and lie within that.</summary>
public sealed class LineRenderer : Drawn
{
    public float Width { get; init; } = .2f;
    public SKColor Colour { get; init; } = SKColors.White;
    public IReadOnlyList<Vector2> Positions { get; set { field = value; Object?.Changed(); } } = [];

    public override float Reach => Width;

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        SKPoint[] points = [.. Positions.Select(at => new SKPoint(size.X / 2 + at.X, size.Y / 2 - at.Y))];
        canvas.DrawPoints(SKPointMode.Polygon, points, Paper.Line(Colour, Width));
    }
}

/// <summary>Gathers the points of a line that is being drawn.</summary>
public sealed class DrawLine2D(LineRenderer? m_LineRenderer = null) : Behaviour
{
    public LineRenderer lineRenderer { get; private set; } = m_LineRenderer!;
    public List<Vector2> points { get; } = [];

    protected override void OnCreated()
    {
        if (lineRenderer != null) return;
        World.Log("DrawLine: Line Renderer not assigned, Adding and Using default Line Renderer.");
        lineRenderer = Object.With(new LineRenderer());
    }

    public void Reset()
    {
        lineRenderer.Positions = [];
        points.Clear();
    }
}

/// <summary>Stretches the child "tiledImage" so that it reaches from its object to a point, and a little beyond.</summary>
public sealed class DrawLineManual : Behaviour
{
    const float Beyond = 70;

    public void Redrawing(Vector2 point)
    {
        var line = Object.Find("tiledImage")!;
        line.Place = line.Place with { Size = line.Place.Size with { X = Vector2.Distance(Object.Position, point) + Beyond } };
    }
}

/// <summary>Takes the end of a line along wherever its object goes.</summary>
public sealed class lineRender(LineRenderer line) : Behaviour
{
    protected override void OnShown() => Run(Follow());

    IEnumerator<Wait> Follow()
    {
        for (; ; )
        {
            if (line.Positions is [.., var end] && end != Object.Position) line.Positions = [.. line.Positions.SkipLast(1), Object.Position];
            yield return Wait.Frame;
        }
    }
}
