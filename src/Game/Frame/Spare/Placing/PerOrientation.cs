using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>One value for an upright window and one for a lying one.</summary>
public readonly record struct Both<T>(T Portrait, T Landscape)
{
    public T Now => OrientationDetector.Instance.Lying ? Landscape : Portrait;
}

/// <summary>
/// Places its object when that is shown and whenever the window turns. Windows arrange their own controls;
/// these are for what stands outside such an arrangement.
/// </summary>
public abstract class PerOrientation : Behaviour
{
    protected static bool Lying => OrientationDetector.Instance.Lying;

    public abstract void UpdateValuesNow();

    protected override void OnCreated() => OrientationDetector.Instance.OnOrientationChanged.Tell(this, _ => UpdateValuesNow());
    protected override void OnShown() => UpdateValuesNow();
}
