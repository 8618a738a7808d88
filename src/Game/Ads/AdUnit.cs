using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>
/// Keeps advertisements of one kind loaded. Loads come in chains of at most three failures; a new chain begins at the start and when the
/// window turns. A unit keeps the id that it was started with, but each request carries the consent of its moment.
/// </summary>
public abstract class AdUnit(AdKind kind) : Behaviour
{
    protected const int Tries = 3;

    string AdUnitID = "";

    /// <summary>Failed loads in this chain.</summary>
    protected int RequestCount { get; set; }

    protected static bool IsOnline => UserProfile.Instance.isInternetAvailable(false);
    protected AdsManager Manager => Object.Get<AdsManager>()!;

    /// <summary>One load, if one is needed.</summary>
    protected abstract void Request();

    protected abstract void Hear(IAd ad, AdEvent what, string message);

    protected virtual void OnTurned() => BeginChain();

    public void Start(string mAdUnitId)
    {
        AdUnitID = mAdUnitId;
        OrientationDetector.Instance.OnOrientationChanged.Tell(this, _ =>
        {
            if (IsOnline) OnTurned();
        });
        BeginChain();
    }

    protected void BeginChain()
    {
        RequestCount = 0;
        Request();
    }

    /// <summary>A load has failed.</summary>
    protected void TryAgain(double after)
    {
        RequestCount++;
        Call(Try, after);
    }

    protected void Try()
    {
        if (RequestCount < Tries) Request();
    }

    protected IAd Load() => World.The<IAdNetwork>().Load(Manager.RequestFor(kind, AdUnitID), (ad, what, message) =>
    {
        if (Object.Exists) Hear(ad, what, message);     // the game's end closes what is on the screen
    });

    /// <summary>For the report of a crash: what the network has delivered last.</summary>
    protected void NoteResponse(string key, IAd ad)
    {
        if (ad.ResponseId is { } id) World.The<IReports>().SetKey(key, id);
    }
}
