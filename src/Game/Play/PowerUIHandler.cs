using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Play;

/// <summary>The hint button: how many hint powers one has, or a plus when there are none.</summary>
public sealed class PowerUIHandler : Control
{
    protected override void OnCreated() => UserProfile.Instance.OnGameDataUpdatedEvent.Tell(this, _ => Refresh());
    protected override void OnShown() => Refresh();

    /// <summary>Hint powers have been added while another window was in front.</summary>
    public void ShowUpdatePowerCountParticle()
    {
        Object.Scale = 1.12f;
        Object.ScaleTo(1, .4).With(Ease.OutBack);
    }

    protected override void Paint(SKCanvas canvas, SKRect r)
    {
        Hud.Action(canvas, r, "hint", ((Words)"txtHint").ToString(), Tone.Primary, Press);
        Hud.HintMark(canvas, r.Right - 10, r.Top + 4, UserProfile.Instance.GetPowerCount(GameDataType.HintPower));
    }
}
