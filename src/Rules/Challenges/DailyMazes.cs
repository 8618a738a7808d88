using System.Globalization;

namespace Windlings.Rules;

/// <summary>Two mazes in 24 hours. The first is free, the second opens for a video or for coins.</summary>
/// <param name="Start">None between two days.</param>
/// <param name="Won">How many of the two.</param>
/// <param name="IsPaid">The second was opened with coins.</param>
/// <param name="WasReminded">The player was told that the day is nearly over.</param>
public sealed record DailyMazes(DateTime? Start = null, int Won = 0, bool IsPaid = false, bool WasReminded = false)
{
    public const int Count = 2;
    const int FirstLevel = 11, LastLevel = 99;
    static readonly TimeSpan Day = TimeSpan.FromDays(1), LastHour = TimeSpan.FromHours(1);

    public bool IsDone => Won >= Count;

    public TimeSpan Left(DateTime now) => Start < now ? Day - (now - Start.Value) : Day;

    public bool NeedsReminder(DateTime now) => !WasReminded && !IsDone && Left(now) <= LastHour;

    /// <summary>
    /// One step of the schedule: it begins a day, or ends one that has run out. A day that began by a clock that was ahead begins now.
    /// </summary>
    public DailyMazes Step(DateTime now) =>
        Start == null ? this with { Start = now, IsPaid = false }
        : Start > now ? this with { Start = now }
        : now - Start > Day ? new() : this;

    /// <summary>The classic level of the maze whose turn it is. A day's two differ, and are the same whenever they are asked for.</summary>
    /// <param name="isPlain">Whether a level is there and wears no crown.</param>
    public int Level(Func<int, bool> isPlain)
    {
        int[] levels = [.. Enumerable.Range(FirstLevel, LastLevel - FirstLevel + 1)];
        new Random((int)(Start.GetValueOrDefault().Ticks / TimeSpan.TicksPerSecond % int.MaxValue)).Shuffle(levels);
        return levels.Where(isPlain).Skip(Won).FirstOrDefault(FirstLevel + Won);
    }

    /// <summary>The coins for the two mazes, from a text such as "50,70".</summary>
    public static int[] Rewards(string text) =>
        text.Split(',') is [var first, var second, ..] && Coins(first) is { } one && Coins(second) is { } other ? [one, other] : [50, 70];

    static int? Coins(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int coins) && coins >= 0 ? coins : null;
}
