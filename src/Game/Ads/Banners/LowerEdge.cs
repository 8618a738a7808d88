using System.Numerics;
using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Ads;

/// <summary>Keeps its object as a band along the lower edge, in front of all windows.</summary>
sealed class LowerEdge(int layer) : Behaviour
{
    /// <summary>Layers: over the windows, under the loading cover.</summary>
    public const int Backdrop = 1, Banner = 2;

    public const float Height = 80;

    protected override void OnCreated()
    {
        Object.Layer = layer;
        Object.Kept = false;        // a kept picture would be made without its own scale, and blur
        World.Resized.Tell(this, _ => Arrange());
        OrientationDetector.Instance.OnOrientationChanged.Tell(this, _ => Arrange());
    }

    protected override void OnShown() => Arrange();

    void Arrange()
    {
        var view = World.View;
        float scale = Room.In(view, OrientationDetector.Instance.Lying).Scale;
        var bottom = new Vector2(.5f, 0);
        Object.Place = new(bottom, bottom, bottom, new(0, view.Insets.Bottom), new(view.Units.X / scale, Height), scale);
    }
}
