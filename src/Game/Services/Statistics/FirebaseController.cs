using Windlings.Engine;
using Windlings.Game.Profile;

namespace Windlings.Game.Services;

/// <summary>Starts the statistics, and tells those who wait for them.</summary>
public sealed class FirebaseController : Singleton<FirebaseController>
{
    Errand? check;

    public DependencyStatus dependencyStatus { get; private set; } = DependencyStatus.UnavailableOther;
    public bool firebaseInitialized { get; private set; }

    /// <summary>Raised once a run, and not again for those who come later.</summary>
    public Signal<bool> OnFirebaseInitializedEvent { get; } = new();

    /// <summary>Remote values have been fetched, and count.</summary>
    public Signal<bool> OnFirebaseRemoteConfigServiceReady { get; } = new();

    IStatistics Service => World.The<IStatistics>();

    protected override void OnCreated()
    {
        OnFirebaseInitializedEvent.Tell(this, _ => RemoteConfig.Instance.Begin());
        RemoteConfig.Instance.Activated.Tell(this, _ => SetRemoteConfigServiceReady());
    }

    public void InitializeFirebase()
    {
        if (!firebaseInitialized && check is not { Ended: false }) check = Send(Service.CheckDependencies, Checked);
    }

    void Checked(Outcome<DependencyStatus> status)
    {
        dependencyStatus = status.Succeeded ? status.Answer : DependencyStatus.UnavailableOther;
        if (dependencyStatus != DependencyStatus.Available)
        {
            World.Log($"The statistics can't start: {dependencyStatus}");
            return;
        }
        firebaseInitialized = true;
        Service.Begin();
        OnFirebaseInitializedEvent.Raise(true);
    }

    public void SetRemoteConfigServiceReady() => OnFirebaseRemoteConfigServiceReady.Raise(true);

    // Steps and keys are taken at any time. They leave the machine only with a fault that comes after the consent.
    public void LogCrashlyticsLogs(string logMessage) => Service.LogStep(logMessage);
    public void LogCrashlyticsCustomKeys(string key, string value) => Service.SetKey(key, value);
}
