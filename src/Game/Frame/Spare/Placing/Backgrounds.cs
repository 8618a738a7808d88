using System.Numerics;
using Windlings.Engine;

namespace Windlings.Game.Frame;

#pragma warning disable CA1711 // the endings belong to the names

/// <summary>A square picture behind everything, as large as the long side of its parent once the window has come to rest.</summary>
public sealed class UIBackground : PerOrientation
{
    protected override void OnShown()
    {
        Object.Place = Place.Middle(World.View.Pixels.Width, World.View.Pixels.Width);
        base.OnShown();
    }

    public override void UpdateValuesNow()
    {
        Cancel(Cover);
        Call(Cover, .15);
    }

    void Cover()
    {
        float side = Lying ? Object.Parent!.Size.X : Object.Parent!.Size.Y;
        Object.Place = Place.Middle(side, side) with { Position = new(0, Lying ? -100 : 0) };
    }
}

/// <summary>A picture behind everything that stands on the lower edge.</summary>
public sealed class UIBackground_New : PerOrientation
{
    public override void UpdateValuesNow()
    {
        var foot = new Vector2(.5f, 0);
        var window = World.View.Pixels;
        Object.Place = Lying
            ? new(Vector2.Zero, Vector2.UnitX, foot, new(0, -180), new(0, window.Width * 1024 / window.Height))
            : new(foot, foot, foot, Vector2.Zero, new(1136));
    }
}
