using System.Numerics;
using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>Turns and scales an object. The bar at the bottom has a row that only an upright window shows.</summary>
public sealed class CustomTransfromSetter(Both<float>? degrees = null, Both<float>? scale = null) : PerOrientation
{
    public override void UpdateValuesNow()
    {
        Object.Place = Object.Place with { Degrees = degrees?.Now ?? Object.Degrees, Scale = scale?.Now ?? Object.Scale };
        if (Object.Name == "BottomContainer") Object.Find("HorizontalContainer")?.Active = !Lying;
    }
}

/// <summary>Scales an object. Stretched, it reaches so far out that it covers the window at any scale.</summary>
public sealed class UIPopup : PerOrientation
{
    public Both<float>? Scale { get; set; }
    public bool doEnableStretch { get; init; }

    public override void UpdateValuesNow()
    {
        Object.Scale = Scale?.Now ?? Object.Scale;
        if (!doEnableStretch) return;
        var reach = Object.Scale == 1 ? Vector2.Zero : Object.Scale * new Vector2(World.View.Pixels.Height, World.View.Pixels.Width);
        Object.Place = Object.Place.WithOffsets(-reach, reach);
    }
}

public sealed class UIPopup_Position(Both<Vector2> position) : PerOrientation
{
    public override void UpdateValuesNow() => Object.Position = position.Now;
}

public sealed class UIPopup_Size(Both<Vector2> size) : PerOrientation
{
    public override void UpdateValuesNow() => Object.Place = Object.Place with { Size = size.Now };
}

/// <summary>In a lying window its object is so many times as large as it was made.</summary>
public sealed class UIPopUpScale_Proportion(float LandscapeMultiplier) : PerOrientation
{
    float? originalScale;

    public override void UpdateValuesNow() => Object.Scale = (originalScale ??= Object.Scale) * (Lying ? LandscapeMultiplier : 1);
}

/// <summary>Lifts its object over the windows, however the screen stands.</summary>
public sealed class SetSortingOrderOfTemplete : Behaviour
{
    protected override void OnShown() => Object.Layer = 2;
}
