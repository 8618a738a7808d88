using Windlings.Engine;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Rewards;

/// <summary>The player's hearts. Each race costs one, and they grow back by themselves, also while the game is closed.</summary>
public sealed class LifeController : Singleton<LifeController>
{
    Hearts hearts;

    static RemoteConfigData Remote => RemoteConfig.Instance.remoteConfigData;
    Preferences Preferences => World.The<Preferences>();
    InfiniteEnergy Infinite => new(Preferences, World.Device.Time.GetUtcNow().ToUnixTimeSeconds());

    public int maxLivesCount => Remote.Energy_maxLivesCount;
    static int refillDurationSeconds => Remote.Energy_refillDurationSeconds;

    public int livesCount => Math.Min(hearts.Count, maxLivesCount);
    public bool IsFull => livesCount == maxLivesCount;

    /// <summary>Seconds until the next heart.</summary>
    public int RefillTime => IsFull ? refillDurationSeconds : hearts.Rest(World.UtcNow, refillDurationSeconds);

    /// <summary>Every second while a heart grows: how long it still takes, as "29:59".</summary>
    public Signal<string> OnLifeTimerUpdateEvent { get; } = new();

    /// <summary>There are more hearts now, or fewer.</summary>
    public Signal<(int Count, bool IsFull)> OnLifeCountUpdatedEvent { get; } = new();

    protected override void OnCreated()
    {
        hearts = new(Math.Max(0, Preferences.GetInt("livesCount", maxLivesCount)), Preferences.GetTime("lastLifeRefilledTime"));
        World.Paused.Tell(this, CallFromPause);
        World.Focused.Tell(this, focus => CallFromPause(!focus));
        CalculateLifeTimersData();
        StoreLivesData();
    }

    /// <summary>Takes one heart, whatever it is handed; false, and nothing happens, if there is none.</summary>
    public bool ReduceLife(int count)
    {
        CalculateLifeTimersData();
        if (livesCount < 1) return false;
        if (CheckForInfiniteEnergyTimer() <= 0) Become(hearts with { Count = livesCount - 1 });
        return true;
    }

    /// <summary>Adds hearts as far as there is room for them. The one that is growing grows on.</summary>
    /// <returns>How many really came.</returns>
    public int OnLifeRefilled(int count)
    {
        CalculateLifeTimersData();
        int came = Math.Clamp(count, 0, maxLivesCount - livesCount);
        Become(hearts with { Count = livesCount + came });
        return came;
    }

    /// <summary>Tells everybody how many there are and when the next one comes.</summary>
    public void UpdateLivesData()
    {
        CalculateLifeTimersData();
        OnLifeCountUpdatedEvent.Raise((livesCount, IsFull));
    }

    /// <summary>Seconds for which races still cost nothing; -1 at all ordinary times.</summary>
    public float CheckForInfiniteEnergyTimer() => Infinite.Rest();

    public void RefillLifeOnInfiniteEnergy() => OnLifeRefilled(maxLivesCount);

    void CallFromPause(bool IsPaused)
    {
        if (IsPaused) Infinite.Pause();
        else UpdateLivesData();
    }

    /// <summary>They grow by the clock on the wall, so a second and a week are the same to this.</summary>
    void CalculateLifeTimersData()
    {
        Preferences.SetInt("maxLivesCount", maxLivesCount);
        Become(hearts.At(World.UtcNow, maxLivesCount, refillDurationSeconds));
        if (!IsFull) OnLifeTimerUpdateEvent.Raise($"{RefillTime / 60:00}:{RefillTime % 60:00}");
    }

    void Become(Hearts now)
    {
        var before = hearts;
        hearts = now;
        if (now.Count != before.Count || !IsFull && now != before) StoreLivesData();
        if (IsFull) Cancel(CalculateLifeTimersData);
        else if (!IsPending(CalculateLifeTimersData)) Call(CalculateLifeTimersData, Object.Clock.ToBeat(1), every: 1);
        if (now.Count != before.Count) OnLifeCountUpdatedEvent.Raise((livesCount, IsFull));
    }

    void StoreLivesData() => World.The<DataFolder>().Together(() =>
    {
        Preferences.SetInt("livesCount", hearts.Count);
        Preferences.SetTime("lastLifeRefilledTime", hearts.Since);
    });
}
