using System.Numerics;
using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Look;

namespace Windlings.Game.Cloud;

/// <summary>A small sign at the top that turns while the profile is synchronised, and then shows a tick. It catches no touches.</summary>
public sealed class SyncIndicator : Drawn
{
    const float Radius = 21;

    float turn;
    bool isTicked;

    public bool IsDone { get; private set; }
    public override float Reach => 12;

    public static SyncIndicator Show() => StackManager.Instance.UICanvas.Add("FacebookSync").With(new SyncIndicator());

    protected override void OnCreated()
    {
        Object.Layer = 1;
        Arrange();
        World.Resized.Tell(this, _ => Arrange());
        OrientationDetector.Instance.OnOrientationChanged.Tell(this, _ => Arrange());
        Object.Alpha = 0;
        Object.FadeTo(1, .2);
        Spin();
    }

    void Spin() => Object.Number(1, 0, 360, degrees => { turn = degrees; Changed(); }).With(Ease.Linear).Named("spin").Then(Spin);

    void Arrange()
    {
        float scale = Room.In(World.View, OrientationDetector.Instance.Lying).Scale;
        Object.Place = new(new(.5f, 1), new(.5f, 1), new(.5f), new(0, -30 * scale), new(2 * Radius), scale);       // above all titles
    }

    public void synCompletd()
    {
        IsDone = true;
        Run(Leave());
    }

    IEnumerator<Wait> Leave()
    {
        yield return .2;
        Object.Kill("spin");
        isTicked = true;
        Changed();
        yield return 1.8;
        Object.FadeTo(0, .2).Then(Object.Destroy);
    }

    public override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (isTicked) Widgets.Sign(canvas, Radius, Radius, "check", Ui.Leaf, Radius);
        else Widgets.Busy(canvas, Radius, Radius, turn, Radius);
    }
}
