using System.Globalization;
using Windlings.Engine;

namespace Windlings.Game.Profile;

/// <summary>One stretch of play.</summary>
/// <param name="currentSessionCount">All sessions so far, this one included.</param>
/// <param name="sessionCountOfDay">Those of today.</param>
/// <param name="isFreshLaunchSession">It began with the launch, not with a return.</param>
/// <param name="sessionBackgroundDuration">How long the player was away before a return.</param>
public sealed record SessionInfo(
    int currentSessionCount, int sessionCountOfDay, TimeSpan lastSessionLength, bool isFreshLaunchSession, TimeSpan sessionBackgroundDuration);

/// <summary>Counts sessions: one for each launch, and one whenever the player comes back after two minutes or more.</summary>
public sealed class SessionManager : Singleton<SessionManager>
{
    const string SessionsKey = "currentSessionCount";
    static readonly TimeSpan backgroundSessionTerminationTime = TimeSpan.FromMinutes(2);

    Preferences Preferences => World.The<Preferences>();

    public SessionInfo? currentSessionInfo { get; private set; }
    public Signal<SessionInfo> OnSessionChangedEvent { get; } = new();

    /// <summary>All sessions that have begun so far.</summary>
    public int Sessions => Preferences.GetInt(SessionsKey);

    public TimeSpan GetCurrentSessionLength() => World.LocalNow - Noted("SessionLastOpenedTime") ?? TimeSpan.Zero;

    protected override void OnCreated() => World.Paused.Tell(this, paused =>
    {
        if (!paused) { Call(CheckReturn, .1); return; }
        Note("SessionPauseTime");
        Note("SessionLastClosedTime");
    });

    protected override void OnStarted()
    {
        Preferences.DeleteKey("SessionPauseTime");
        Begin(isFreshSession: true, default);
    }

    protected override void OnHidden() => Note("SessionLastClosedTime");

    void CheckReturn()
    {
        if (World.LocalNow - Noted("SessionPauseTime") is { } away && away >= backgroundSessionTerminationTime)
            Begin(isFreshSession: false, away);
        Preferences.DeleteKey("SessionPauseTime");
    }

    void Begin(bool isFreshSession, TimeSpan away)
    {
        var now = World.LocalNow;
        var length = TimeSpan.Zero;
        if (Noted("SessionLastClosedTime") is { } closed)
        {
            if (Noted("SessionLastOpenedTime") is { } opened && opened < closed) length = closed - opened;
            if (closed.Date != now.Date) Preferences.DeleteKey(KeyOf(closed));
        }
        Note("SessionLastOpenedTime");

        int count = Count(SessionsKey), today = Count(KeyOf(now));
        if (today == 1) UserDataManager.Instance.UpdateTotalPlayedDays(false);
        currentSessionInfo = new(count, today, length, isFreshSession, away);
        OnSessionChangedEvent.Raise(currentSessionInfo);
        if (!isFreshSession) RemoteConfig.Instance.FetchDataAsync();
    }

    int Count(string key)
    {
        int count = Preferences.GetInt(key) + 1;
        Preferences.SetInt(key, count);
        return count;
    }

    static string KeyOf(DateTime day) => $"SD{day.Year}{day.DayOfYear}";

    void Note(string key) => Preferences.SetString(key, $"{World.LocalNow:O}");

    DateTime? Noted(string key) => DateTime.TryParse(Preferences.GetString(key), CultureInfo.InvariantCulture, out var time) ? time : null;
}
