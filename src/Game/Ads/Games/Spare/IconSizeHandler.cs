using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Ads;

/// <summary>Makes its object smaller on a screen that isn't wide.</summary>
public sealed class IconSizeHandler : Behaviour
{
    const float Wide = 1.77f, Narrow = 1.4f, Smallest = .8f;

    float Ratio => (float)World.View.Pixels.Width / World.View.Pixels.Height;
    float Fit => MathF.Abs(1 - MathF.Abs((Wide - Ratio) / Wide));

    protected override void OnShown() => Call(OnScreenSizeChangedOtherPlategorm, .2);

    void OnScreenSizeChangedOtherPlategorm()
    {
        if (Ratio < Narrow) Scale(Fit < Smallest ? .85f : Fit);
    }

    /// <summary>Shrinks it on a screen that is too wide as well.</summary>
    public void OnScreenSizeChanged() => Scale(MathF.Max(Fit, Smallest));

    void Scale(float scale)
    {
        if (Object.Scale != scale) StackManager.Instance.Find<MoreGamesMainMenu>()?.AdjestPaggingLandScapeOriChg();
        Object.Scale = scale;
    }
}
