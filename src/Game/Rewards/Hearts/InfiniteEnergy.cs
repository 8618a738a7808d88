using System.Globalization;
using Windlings.Engine;

namespace Windlings.Game.Rewards;

/// <summary>A stored span of time in which races cost no hearts. A clock that is set back behind the last pause ends it.</summary>
/// <param name="now">In seconds since 1970, as all its times.</param>
readonly struct InfiniteEnergy(Preferences stored, long now)
{
    const string State = "InfinteEnergyTimerState", Paused = "InfinteEnergyPauseTimer", End = "InfinteEnergyEndTimer";

    /// <summary>Clocks are set right by a few seconds now and then.</summary>
    const int Leeway = 10;

    bool Runs => stored.GetString(State) == "started";

    /// <summary>Seconds until it ends; -1 if none runs.</summary>
    public float Rest()
    {
        if (!Runs) return -1;
        if (Time(Paused) <= now && now <= Time(End)) return Time(End) - now;
        stored.SetString(State, "ended");
        return -1;
    }

    public void Pause()
    {
        if (Runs) stored.SetString(Paused, (now - Leeway).ToString(CultureInfo.InvariantCulture));
    }

    long Time(string key) => long.TryParse(stored.GetString(key), CultureInfo.InvariantCulture, out long time) ? time : 0;
}
