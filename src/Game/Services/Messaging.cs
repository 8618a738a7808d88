using Windlings.Engine;
using Windlings.Game.Profile;

namespace Windlings.Game.Services;

/// <summary>A service that pushes messages to devices. A desktop has none.</summary>
public interface IPush
{
    /// <param name="token">Hears, on any thread, by what the service knows this device.</param>
    void Subscribe(string topic, Action<string> token);
}

public sealed record NotificationInfo(string pushToken, string title, string message);

/// <summary>Signs the device up for pushed messages. Its token goes into the player's record, and with that to the cloud.</summary>
public sealed class Messaging : Singleton<Messaging>
{
    const string topic = "default";

    public bool NotificationManagedFlag { get; set; }

    protected override void OnCreated() => FirebaseController.Instance.OnFirebaseInitializedEvent.Tell(this, _ =>
        World.The<Outside>().Given<IPush>()?.Subscribe(topic, token => HandIn(() => OnTokenReceived(token))));

    static void OnTokenReceived(string token) => UserProfile.Instance._UserProfileData._PushNotificationId = token;

    public void OnNotificationManaged() => Call(OnNotificationManagedStop, 10);

    public void OnNotificationManagedStop()
    {
        Cancel(OnNotificationManagedStop);
        NotificationManagedFlag = false;
    }
}
