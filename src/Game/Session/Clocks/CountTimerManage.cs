using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Session;

/// <summary>The last seconds before a race, on a golden seal. When they are over it leaves.</summary>
public sealed class CountTimerManage : Control
{
    int left;
    float ring;

    protected override void OnShown() => Run(TimerSet());

    IEnumerator<Wait> TimerSet()
    {
        Show(RemoteConfig.Instance.remoteConfigData.multiplayer_RushTime);
        ring = 1;
        Object.Number(left, 1, 0, v => { ring = v; Refresh(); }).After(.5);
        yield return 1.5;
        while (left > 0)
        {
            Show(left - 1);
            if (Object.Alpha == 1) UIAudioController.Instance.OnPlayAudioOneShot(left > 0 ? "TimerSound" : "ZeroSound");
            yield return 1;
        }
        yield return 1;
        Visible = false;
    }

    void Show(int seconds)
    {
        left = seconds;
        Refresh();
        Object.Scale = 1.15f;
        Object.ScaleTo(1, .25).With(Ease.OutBack);
    }

    protected override void Paint(SKCanvas canvas, SKRect r) => Duel.Seal(canvas, r.MidX, r.MidY, r.Width / 2, $"{left}", ring);
}
