using System.Globalization;

namespace Windlings.Rules;

/// <summary>How the time to the next piece or the next mazes is written.</summary>
public static class Countdown
{
    const string Over = "00:00:00";

    /// <summary>Like 07h 05m 09s.</summary>
    public static string WithUnits(TimeSpan left) => left.TotalSeconds <= -1 ? Over
        : string.Create(CultureInfo.InvariantCulture, $"{(long)left.TotalHours:00}h {left.Minutes:00}m {left.Seconds:00}s");

    /// <summary>Like 07:05:09.</summary>
    public static string WithColons(TimeSpan left) => left <= TimeSpan.Zero ? Over
        : string.Create(CultureInfo.InvariantCulture, $"{(long)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}");
}
