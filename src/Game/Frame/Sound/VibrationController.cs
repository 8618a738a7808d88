using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>The device's vibrator. This machine has none; one that has brings its own.</summary>
public class VibrationController : Singleton<VibrationController>
{
    /// <summary>Without it nobody needs a switch for it.</summary>
    public virtual bool isSupportVibation => false;

    public virtual void Vibrate(long milliseconds = 250) { }
}
