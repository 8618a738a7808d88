using Windlings.Engine;

namespace Windlings.Game.Challenges;

/// <summary>Stored dates that may be absent. One that can't be read is.</summary>
static class Moments
{
    public static DateTime? GetMoment(this Preferences stored, string key) =>
        stored.GetTime(key) is { Year: > 2000 and < 9000 } utc ? utc : null;

    public static void SetMoment(this Preferences stored, string key, DateTime? utc)
    {
        if (utc is { } moment) stored.SetTime(key, moment);
        else stored.DeleteKey(key);
    }
}
