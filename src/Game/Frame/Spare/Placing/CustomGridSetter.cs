using System.Numerics;
using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Game.Frame;

#pragma warning disable CA1711 // the endings belong to the names

/// <summary>Along which way a grid is filled first.</summary>
public enum startAxisEnum { Vertical, Horizontal }

/// <summary>What decides where a grid breaks: a number of columns, of rows, or the room there is.</summary>
public enum ConstraintEnum { FixedColumnCount, FixedRowCount, Flexible }

/// <param name="Padding">Left, top, right and bottom.</param>
/// <param name="Count">The columns or rows that are fixed.</param>
public readonly record struct Cells(Vector2 Size, Vector2 Spacing, ConstraintEnum Constraint, int Count = 1,
    startAxisEnum StartAxis = startAxisEnum.Horizontal, SKRect Padding = default);

/// <summary>Lays the children of an object out in cells of one size. Until the window turns they are free to move from there.</summary>
public sealed class CustomGridSetter(Both<Cells> cells) : PerOrientation
{
    /// <summary>The object takes the size that its cells need.</summary>
    public bool isActivContentSizeFitter { get; init; }

    public override void UpdateValuesNow()
    {
        var (grid, children) = (cells.Now, Object.Children.Where(child => child.Active).ToArray());
        if (children.Length == 0) return;
        bool across = grid.StartAxis == startAxisEnum.Horizontal;
        Vector2 step = grid.Size + grid.Spacing, first = new(grid.Padding.Left, grid.Padding.Top);
        var rim = first + new Vector2(grid.Padding.Right, grid.Padding.Bottom) - grid.Spacing;
        var fit = Vector2.Max((Object.Size - rim) / step, Vector2.One);
        var (columns, rows) = grid.Constraint switch
        {
            ConstraintEnum.FixedColumnCount => (grid.Count, Lines(grid.Count)),
            ConstraintEnum.FixedRowCount => (Lines(grid.Count), grid.Count),
            _ => across ? ((int)fit.X, Lines((int)fit.X)) : (Lines((int)fit.Y), (int)fit.Y),
        };
        for (int i = 0; i < children.Length; i++)
        {
            var corner = first + step * (across ? new Vector2(i % columns, i / columns) : new Vector2(i / rows, i % rows));
            children[i].Place = Place.At(SKRect.Create(corner.X, corner.Y, grid.Size.X, grid.Size.Y));
        }
        if (isActivContentSizeFitter)
            Object.Place = Object.Place with { Size = Object.Place.Size - Object.Size + rim + step * new Vector2(columns, rows) };

        int Lines(int inEach) => (children.Length + inEach - 1) / inEach;
    }
}
