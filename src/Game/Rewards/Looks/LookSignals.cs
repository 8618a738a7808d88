using Windlings.Engine;

namespace Windlings.Game.Rewards;

/// <summary>What the windows of looks announce. It is kept here because listeners come before those windows and stay after them.</summary>
sealed class LookSignals : Singleton<LookSignals>
{
    public Signal<int> Shape { get; } = new();
    public Signal<int> Theme { get; } = new();
    public Signal<int> Avatar { get; } = new();
    public Signal<int> ThemeInGame { get; } = new();
    public Signal<int> ThemeOnBoard { get; } = new();
}

/// <summary>For what is painted in the colours of the player's theme: has it painted anew when one of these windows announces another.</summary>
public sealed class ThemeImagesChanger : Behaviour
{
    protected override void OnCreated()
    {
        foreach (var change in (Signal<int>[])[CustomizeShopPopup.OnThemeChanged, CustomizeShopInGame.OnThemeChanged, CustomizeOnBoard1.OnThemeChanged])
            change.Tell(this, _ => Object.Changed());
    }
}
