using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Look;

namespace Windlings.Game.Rewards;

/// <summary>Specks in the colours of a theme drift over the landscape. They pass once, so that the machine can rest afterwards.</summary>
public sealed class ThemeParticles : Control
{
    const double Seconds = 4;

    Theme theme = Themes.Dawn;
    float way;

    public override bool Keeps => false;

    protected override void OnShown() => ChangeParticle(World.The<Preferences>().GetInt("ThemeIDForLoading", UserProfile.Instance.playerThemeId));

    /// <summary>The specks of this theme take the place of any others.</summary>
    public void ChangeParticle(int index)
    {
        theme = Themes.All.ElementAtOrDefault(index) ?? Themes.Dawn;
        Object.Kill();
        Object.Number(Seconds, 0, 1, value => { way = value; Refresh(); });
    }

    protected override void Paint(SKCanvas canvas, SKRect r) => Petals.Drift(canvas, r, theme, way);
}
