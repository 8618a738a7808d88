using System.Numerics;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Frame;

/// <summary>Ties an object to its parent. What isn't given stays as it is.</summary>
public sealed class CustomAnchorSetter(Both<(Vector2 Min, Vector2 Max)> anchors) : PerOrientation
{
    /// <summary>In the daily maze the status has a place of its own.</summary>
    static readonly Both<Vector2> DailyStatus = new(new(0, 735), new(0, -130));

    public Both<(Vector2 Min, Vector2 Max)>? Offsets { get; init; }
    public Both<Vector2>? Pivot { get; init; }
    public Both<Vector2>? Position { get; init; }
    public Both<Vector2>? Size { get; init; }
    public Both<float>? Degrees { get; init; }

    bool IsDailyStatus => Object.Name == "StatusContainer" && UserProfile.Instance.gameMode == GameModes.DailyChallangeMode;

    public override void UpdateValuesNow()
    {
        var place = Object.Place with { AnchorMin = anchors.Now.Min, AnchorMax = anchors.Now.Max };
        if (Offsets?.Now is var (min, max)) place = place.WithOffsets(min, max);
        var position = Position != null && IsDailyStatus ? DailyStatus : Position;
        Object.Place = place with
        {
            Pivot = Pivot?.Now ?? place.Pivot,
            Position = position?.Now ?? place.Position,
            Size = Size?.Now ?? place.Size,
            Degrees = Degrees?.Now ?? place.Degrees,
        };
    }
}

public enum AnchorPreset
{
    TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottomCenter, BottomRight,
    TopStretch, CenterHorizontalStretch, BottomStretch, LeftStretch, RightStretch, CenterVerticleStretch, FullStretch,
}

/// <summary>Ties an object to a corner, an edge or the middle of its parent, or stretches it along there.</summary>
public sealed class UIPivotHandler(Both<AnchorPreset> preset) : PerOrientation
{
    public override void UpdateValuesNow()
    {
        var (min, max) = Anchors(preset.Now);
        Object.Place = Object.Place with { AnchorMin = min, AnchorMax = max, Pivot = (min + max) / 2 };
    }

    static (Vector2 Min, Vector2 Max) Anchors(AnchorPreset preset)
    {
        var point = new Vector2((int)preset % 3 / 2f, 1 - (int)preset / 3 / 2f);       // the first nine are three rows of three
        return preset switch
        {
            AnchorPreset.TopStretch => (new(0, 1), new(1, 1)),
            AnchorPreset.CenterHorizontalStretch => (new(0, .5f), new(1, .5f)),
            AnchorPreset.BottomStretch => (new(0, 0), new(1, 0)),
            AnchorPreset.LeftStretch => (new(0, 0), new(0, 1)),
            AnchorPreset.RightStretch => (new(1, 0), new(1, 1)),
            AnchorPreset.CenterVerticleStretch => (new(.5f, 0), new(.5f, 1)),
            AnchorPreset.FullStretch => (new(0, 0), new(1, 1)),
            _ => (point, point),
        };
    }
}
