using Windlings.Engine;

namespace Windlings.Game.Session;

/// <summary>Watches the shape of the window: tells of very long ones, and takes a cover away once the window has come to an ordinary lying shape.</summary>
public sealed class ScreenTest : Singleton<ScreenTest>
{
    const float ExtraTall = 1.9f, Squarest = 1.31f, Longest = 2.1f;

    float oldAspect = 1;

    /// <summary>The window has been very long at some time.</summary>
    public bool isDeviceExtraTall { get; private set; }

    /// <summary>The cover, if a screen has one.</summary>
    public SceneObject? GamePause { get; set; }

    /// <summary>The window has had an unusual shape since the cover was last looked after.</summary>
    public bool GamePauseEnable { get; private set; }

    /// <summary>The window has another shape; told with its width over its height.</summary>
    public Signal<float> OnScreenSizeChanged { get; } = new();

    protected override void OnCreated() => World.Resized.Tell(this, _ => Measure());
    protected override void OnStarted() => Measure();

    void Measure()
    {
        float aspect = (float)World.View.Pixels.Width / World.View.Pixels.Height;
        isDeviceExtraTall |= aspect > ExtraTall;
        if (aspect != oldAspect) OnScreenSizeChanged.Raise(oldAspect = aspect);
        if (aspect is > Squarest and < Longest) ResumeGame();
        else CheckForPauseGame();
    }

    public void CheckForPauseGame() => GamePauseEnable = true;

    public void ResumeGame()
    {
        if (GamePauseEnable) GamePause?.Destroy();
        GamePauseEnable = false;
    }
}
