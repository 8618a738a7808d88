namespace Windlings.Rules.Tests;

public class WeekTests
{
    static readonly DateTime Monday = new(2030, 1, 7, 9, 0, 0, DateTimeKind.Utc);

    /// <summary>A word is an hour at which the player looks, with "!" one at which the piece on offer is won.</summary>
    [Theory]
    [InlineData("0", "week 1, 0000000, 1 Free")]
    [InlineData("0 500", "week 1, 0000000, 1 Free")]
    [InlineData("0!", "week 1, 1000000, 2 Early")]
    [InlineData("0! 1!", "week 1, 1100000, 23h 00m 00s")]
    [InlineData("0! 1! 25", "week 1, 1100000, 3 Free")]
    [InlineData("0! 47! 49", "week 1, 1100000, 3 Free")]       // playing late loses nothing
    [InlineData("0! 74", "week 1, 1000000, 4 Free")]
    [InlineData("0! 74!", "week 1, 1001000, 2 Missed")]
    [InlineData("0! 74! 75! 76!", "week 1, 1111000, 5 Early")]
    [InlineData("0! 900", "week 1, 1000000, 7 Free")]
    [InlineData("0! 900! 901", "week 1, 1000001, 2 Missed")]
    [InlineData("0! 900! 925", "week 2, 0000000, 1 Free")]
    [InlineData("0! 1! 25! 26! 49! 50! 73! 80", "week 1, 1111111, 17h 00m 00s")]
    [InlineData("0! 1! -10", "week 1, 1100000, 34h 00m 00s")]
    public void A_week_goes_by(string visits, string found)
    {
        var (week, now) = (new Week(), Monday);
        foreach (var visit in visits.Split(' '))
        {
            now = Monday.AddHours(int.Parse(visit.TrimEnd('!'), null));
            week = week.Visit(now);
            if (visit.EndsWith('!')) week = week.Win(week.Offer!.Value.Day, now).Visit(now);
        }
        string next = week.Offer is { } offer ? $"{offer.Day} {offer.Terms}" : Countdown.WithUnits(week.Left(now));
        Assert.Equal(found, $"week {week.Number}, {week.Flags.Replace("_", "")}, {next}");
    }

    [Theory]
    [InlineData(3725.5, "01h 02m 05s", "01:02:05")]
    [InlineData(360_000, "100h 00m 00s", "100:00:00")]
    [InlineData(-.5, "00h 00m 00s", "00:00:00")]
    [InlineData(-1, "00:00:00", "00:00:00")]
    public void Countdowns_are_written(double seconds, string week, string day) =>
        Assert.Equal((week, day),
            (Countdown.WithUnits(TimeSpan.FromSeconds(seconds)), Countdown.WithColons(TimeSpan.FromSeconds(seconds))));

    [Fact]
    public void The_mazes_of_a_day_that_began_by_a_clock_far_ahead_change_a_day_from_now()
    {
        var day = new DailyMazes(Monday.AddDays(30), Won: 2);
        Assert.Equal(TimeSpan.FromDays(1), day.Left(Monday));
        Assert.Equal(day with { Start = Monday }, day.Step(Monday));
    }

    [Theory]
    [InlineData("30, 90", 30, 90)]
    [InlineData("30", 50, 70)]
    [InlineData("30,many", 50, 70)]
    public void The_daily_rewards_need_two_numbers(string remote, int first, int second) =>
        Assert.Equal([first, second], DailyMazes.Rewards(remote));
}
