namespace Windlings.Game.Ads;

public enum AdKind { Banner, Interstitial, Rewarded }

/// <summary>What becomes of an advertisement. Only a video fails to show, or earns a reward: maybe after its closing.</summary>
public enum AdEvent { Loaded, FailedToLoad, Opening, FailedToShow, EarnedReward, Closed, LeavingApplication }

/// <param name="Extras">"npa" = "1" asks for one that is chosen without regard to the player.</param>
public sealed record AdRequest(AdKind Kind, string UnitId, bool IsChildDirected, IReadOnlyDictionary<string, string> Extras);

/// <summary>Hears the events of an advertisement on the game's thread. A failure has a message.</summary>
public delegate void AdListener(IAd ad, AdEvent what, string message = "");

/// <summary>Who has advertisements.</summary>
public interface IAdNetwork
{
    /// <summary>Once a run, before all else. The answer may come on any thread.</summary>
    void Initialize(Action done);

    /// <summary>Begins to load one; its first event comes after the call. A banner is made for the window as it stands now.</summary>
    IAd Load(AdRequest request, AdListener listener);
}

/// <summary>One advertisement. A banner can be shown again and again; the others fill the screen, once.</summary>
public interface IAd
{
    bool IsLoaded { get; }

    /// <summary>By which the network knows what it has delivered.</summary>
    string? ResponseId { get; }

    void Show();

    /// <summary>Only a banner can be hidden; the others are closed by the player.</summary>
    void Hide();

    /// <summary>No event comes after this.</summary>
    void Destroy();
}
