using Windlings.Game.Frame;

namespace Windlings.Game.Ads;

/// <summary>Lets a window that reaches down to the lower edge keep clear of a banner.</summary>
public static class BannerRoom
{
    /// <summary>Our other games are higher than the banner for which they stand in.</summary>
    internal const float Games = 120;

    /// <summary>What to leave free there; nothing until a banner has shown.</summary>
    public static float Height => BannerAdShowingController.Instance.IsShowing ? LowerEdge.Height : 0;

    /// <summary>The window is arranged anew when that changes.</summary>
    public static void MindBanner(this Window window) =>
        BannerAdShowingController.Instance.OnAdBannerShowing.Tell(window, _ => window.Rearrange());
}
