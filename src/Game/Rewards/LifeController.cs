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

    public int maxLivesCount => Math.Max(1, Remote.Energy_maxLivesCount);
    static int refillDurationSeconds => Math.Max(1, Remote.Energy_refillDurationSeconds);

    public int livesCount => Math.Min(hearts.Count, maxLivesCount);
    public bool IsFull => livesCount == maxLivesCount;

    /// <summary>Seconds until the next heart.</summary>
    public int RefillTime => hearts.Rest(World.UtcNow, refillDurationSeconds);

    /// <summary>Raised every second while a heart grows.</summary>
    public Signal<int> OnLifeTimerUpdateEvent { get; } = new();

    /// <summary>There are more hearts now, or fewer.</summary>
    public Signal<int> OnLifeCountUpdatedEvent { get; } = new();

    protected override void OnCreated()
    {
        hearts = new(Preferences.GetInt("livesCount", maxLivesCount), Preferences.GetTime("lastLifeRefilledTime"));
        World.Paused.Tell(this, away => { if (!away) Grow(); });
        Grow();
        Store();
    }

    /// <summary>Takes hearts; false, and nothing happens, if there are not so many.</summary>
    public bool ReduceLife(int count)
    {
        Grow();
        if (livesCount < count) return false;
        Become(hearts with { Count = livesCount - count });
        return true;
    }

    /// <summary>Adds hearts as far as there is room for them. The one that is growing grows on.</summary>
    /// <returns>How many really came.</returns>
    public int OnLifeRefilled(int count)
    {
        Grow();
        int before = livesCount;
        Become(hearts with { Count = Math.Min(before + count, maxLivesCount) });
        return livesCount - before;
    }

    void Grow()
    {
        Become(hearts.At(World.UtcNow, maxLivesCount, refillDurationSeconds));
        if (!IsFull) OnLifeTimerUpdateEvent.Raise(RefillTime);
    }

    void Become(Hearts now)
    {
        var before = hearts;
        hearts = now;
        if (now.Count != before.Count || !IsFull && now != before) Store();
        if (now.Count != before.Count) OnLifeCountUpdatedEvent.Raise(now.Count);
        if (IsFull) Cancel(Grow);
        else if (!IsPending(Grow)) Call(Grow, 1, every: 1);
    }

    void Store() => World.The<DataFolder>().Together(() =>
    {
        Preferences.SetInt("livesCount", hearts.Count);
        Preferences.SetTime("lastLifeRefilledTime", hearts.Since);
    });
}
