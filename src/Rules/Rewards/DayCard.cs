namespace Windlings.Rules;

/// <summary>Every day there is a card to turn.</summary>
public static class DayCard
{
    /// <summary>
    /// Whether a new card lies there after one was turned on a day (1 to 366) of a year. A clock that was set back brings none, and after one
    /// that was ahead the same day must pass again, or the year.
    /// </summary>
    public static bool IsNew(int day, int year, DateTime today) => today.DayOfYear > day || today.Year > year;

    /// <summary>What is on a card, by a number from 1 to 100 that chance has drawn.</summary>
    public static GiftItem Front(int drawn) => drawn switch
    {
        <= 10 => new(GiftKind.Coin, 75),
        <= 25 => new(GiftKind.Coin, 50),
        <= 50 => new(GiftKind.Coin, 25),
        _ => new(GiftKind.HintPower, 1),
    };
}
