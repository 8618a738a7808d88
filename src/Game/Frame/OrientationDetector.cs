using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>How a screen can stand; the game shows itself upright or lying.</summary>
public enum ScreenOrientation { Portrait = 1, PortraitUpsideDown = 2, LandscapeLeft = 3, LandscapeRight = 4 }

/// <summary>Only a game that rotates by itself follows its window.</summary>
public enum GameOrientation { Portrait = 1, Landscape = 2, AutoRotation = 3 }

/// <summary>
/// Tells everybody when the window turns from upright to lying or back, and can hold that back for a while:
/// a locked game keeps its layout, fitted into the window, and follows when it is free again.
/// </summary>
public sealed class OrientationDetector : Singleton<OrientationDetector>
{
    bool softLocked, isHardLocked;

    public GameOrientation gameOrientation { get; init; } = GameOrientation.AutoRotation;
    public bool isExtraTallResolutionDetected => OrientationChangedTrigger.IsExtraTall(World.View.Pixels);

    public ScreenOrientation currentOrientation { get; private set; } = ScreenOrientation.Portrait;
    public bool Lying => currentOrientation == ScreenOrientation.LandscapeLeft;

    public Signal<ScreenOrientation> OnOrientationChanged { get; } = new();
    public Signal<bool> OnApplicationPauseEvent => World.Paused;
    public Signal<bool> OnApplicationFocusEvent => World.Focused;

    protected override void OnCreated()
    {
        currentOrientation = Window;
        World.Resized.Tell(this, _ => Follow());
    }

    ScreenOrientation Window => gameOrientation == GameOrientation.AutoRotation && World.View.Lying
        ? ScreenOrientation.LandscapeLeft : ScreenOrientation.Portrait;

    /// <summary>Holds the layout. A soft lock ends with any unlocking, a hard one only with a forced one.</summary>
    public void LockOrientation(bool doHardLock)
    {
        softLocked = true;
        isHardLocked |= doHardLock;
    }

    public void UnlockOrientation(bool doForceUnlock)
    {
        if (doForceUnlock) isHardLocked = false;
        if (isHardLocked) return;
        softLocked = false;
        Follow();
    }

    void Follow()
    {
        if (softLocked || currentOrientation == Window) return;
        currentOrientation = Window;
        OnOrientationChanged.Raise(currentOrientation);
    }
}
