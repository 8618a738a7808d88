using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>Lets the veil behind a popup fall and lift.</summary>
/// <param name="shade">How much of it falls.</param>
public sealed class FadeGameObjectAnim(float shade) : Behaviour
{
    protected override void OnCreated() => Object.Alpha = 0;

    public void DoFadeInAnim() => Object.FadeTo(shade, .3);
    public void DoFadeOutAnim() => Window.Fade(Object);
}

/// <summary>Lets a popup's sheet rise and grow into sight, and shrink out of it.</summary>
public sealed class ScaleGameObjectAnim : Behaviour
{
    const float Small = .92f;

    protected override void OnCreated() => Object.Alpha = 0;

    public void DoScaleUpAnim(float delay)
    {
        Object.Kept = true;
        Object.Scale = Small;
        Object.FadeTo(1, .15).After(delay);
        Object.ComeFrom(new(0, -40), .3).After(delay).With(Ease.OutBackBy(1.2f));
        Object.ScaleTo(1, .3).After(delay).With(Ease.OutBackBy(1.2f)).Then(() => Object.Kept = false);
    }

    /// <summary>The window goes at once; what shrinks is a picture of its sheet.</summary>
    public void DoScaleDownAnim()
    {
        if (Window.Fade(Object) is { } picture) picture.ScaleTo(picture.Scale * Small, .1).With(Ease.InSine);
    }
}
