using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Cloud;

/// <summary>Whose device this is: one of the makers', which uses the test side of everything, or a player's.</summary>
public enum GameUser { NotDefined, Local, Live }

/// <summary>Decides by its public address whether this is an in-house device, and keeps the clock that counts as the server's.</summary>
public sealed class IpAddressManager : Singleton<IpAddressManager>
{
    const string Stored = "InternetIPAddress";
    const int LongestAnswer = 256;

    DateTime setTo;
    TimeSpan setAt;

    public GameUser gameUserType { get; private set; }

    /// <summary>A check has ended. It comes for each of them, and before that one's callback.</summary>
    public Signal<GameUser> OnIpAddressFetched { get; } = new();

    /// <summary>UTC as it was at the start, plus the whole seconds since. Setting the system's clock doesn't move it.</summary>
    public DateTime newServerTime => setTo.AddSeconds(Math.Floor((Uptime - setAt).TotalSeconds));

    TimeSpan Uptime => World.Device.Uptime().Length;

    protected override void OnCreated() => SetClock(World.UtcNow);

    public DateTime GetCurrentServerTime() => newServerTime;
    public void SetServerTime(DateTime awsTime) => SetClock(awsTime.AddHours(-1));

    void SetClock(DateTime time) => (setTo, setAt) = (time, Uptime);

    /// <summary>A device whose address can't be learned counts as a player's for this run.</summary>
    public void CheckForLocalUser(Action<GameUser>? callback = null) => GetIpAddress(address =>
    {
        if (address != null) gameUserType = World.The<ServiceSettings>().All("inHouse").Contains(address) ? GameUser.Local : GameUser.Live;
        else if (gameUserType == GameUser.NotDefined) gameUserType = GameUser.Live;
        OnIpAddressFetched.Raise(gameUserType);
        callback?.Invoke(gameUserType);
    });

    /// <summary>The server is asked only until it has answered once.</summary>
    void GetIpAddress(Action<string?> learned)
    {
        var preferences = World.The<Preferences>();
        if (preferences.GetString(Stored) is { Length: > 0 } known) learned(known);
        else if (World.The<ServiceSettings>().Address("api") is not { } api || !UserProfile.Instance.isInternetAvailable(false))
            learned(null);
        else this.Fetch(api + Wire.Paths.MyIp, outcome =>
        {
            if (outcome.Succeeded) preferences.SetString(Stored, outcome.Answer.Text.Trim());
            else SetClock(World.UtcNow);
            learned(outcome.Answer?.Text.Trim());
        }, mostBytes: LongestAnswer);
    }
}
