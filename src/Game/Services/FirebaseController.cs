using Windlings.Engine;

namespace Windlings.Game.Services;

/// <summary>Starts the statistics, and tells those who wait for them.</summary>
public sealed class FirebaseController : Singleton<FirebaseController>
{
    public bool firebaseInitialized { get; private set; }

    /// <summary>Raised once a run, and not again for those who come later.</summary>
    public Signal<bool> OnFirebaseInitializedEvent { get; } = new();

    public void InitializeFirebase()
    {
        if (firebaseInitialized) return;
        firebaseInitialized = true;
        OnFirebaseInitializedEvent.Raise(true);
    }
}
