using Windlings.Engine;

namespace Windlings.Game.Frame;

/// <summary>The device's vibrator. This machine has none; one that has brings its own.</summary>
public class VibrationController : Singleton<VibrationController>
{
    Routine? beating;

    /// <summary>Without it nobody needs a switch for it.</summary>
    public virtual bool isSupportVibation => false;

    public virtual void Vibrate(long milliseconds = 250) { }

    public bool HasVibrator() => isSupportVibation;

    /// <summary>Times and patterns are given as Android takes them, on every system.</summary>
    public static bool isAndroid() => true;

    /// <param name="pattern">Milliseconds of rest and of vibration in turn, beginning with a rest.</param>
    /// <param name="repeat">The place in the pattern from which it repeats until it is cancelled; -1 for once.</param>
    public void Vibrate(long[] pattern, int repeat)
    {
        vibrator_Cancel();
        if (isSupportVibation) beating = Run(Beat(pattern, repeat), World.RealTime);
    }

    public virtual void vibrator_Cancel() => beating?.Stop();

    IEnumerator<Wait> Beat(long[] pattern, int repeat)
    {
        for (int i = 0; i >= 0 && i < pattern.Length; i = i + 1 < pattern.Length ? i + 1 : repeat)
        {
            if (i % 2 == 1) Vibrate(pattern[i]);
            yield return pattern[i] / 1000.0;
        }
    }
}
