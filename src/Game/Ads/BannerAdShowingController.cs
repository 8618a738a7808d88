using Windlings.Engine;

namespace Windlings.Game.Ads;

/// <summary>The advertisement at the lower edge, of which screens keep clear. None is ever loaded, so none shows.</summary>
public sealed class BannerAdShowingController : Singleton<BannerAdShowingController>
{
    public bool IsShowing
    {
        get;
        set
        {
            field = value;
            OnAdBannerShowing.Raise(value);
        }
    }

    /// <summary>It has come, or gone.</summary>
    public Signal<bool> OnAdBannerShowing { get; } = new();
}
