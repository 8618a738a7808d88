using static Windlings.Rules.GiftKind;

namespace Windlings.Rules.Tests;

public class RewardTests
{
    [Theory]
    [InlineData("Coin_150,HintPower_1", "150 Coin, 1 HintPower")]
    [InlineData("Coin_200,Energy_5", "200 Coin, 5 Energy")]
    [InlineData("Gem_5, HintPower_7,Coin_ 3 _9", "5 Coin, 7 Coin, 3 Coin")]
    [InlineData("Coin_many,Coin,,_,HintPower_-2,HintPower_2,", "2 HintPower")]
    [InlineData("Coin_1,Coin_2,Coin_3,Coin_4", "1 Coin, 2 Coin, 3 Coin")]
    [InlineData("", "")]
    public void Gifts_are_read_and_what_makes_no_sense_is_passed_over(string text, string items) =>
        Assert.Equal(items, string.Join(", ", Gift.Read(text).Select(item => $"{item.Amount} {item.Kind}")));

    [Theory]
    [InlineData("Video_3,250_3,750_10,1850_25", "3 Video, 3 for 250, 10 for 750, 25 for 1850")]
    [InlineData("250_3,Video_9,x,free_3,0_3,750_0,750_10_1,100_1", "3 for 250, 1 for 100")]
    public void Hints_are_sold_in_packs(string text, string packs) =>
        Assert.Equal(packs, string.Join(", ", HintPack.Read(text).Select(pack => $"{pack.Hints} {(pack.Coins is { } coins ? $"for {coins}" : "Video")}")));

    /// <summary>Each row: hearts and how old they are, in minutes; then hearts, and minutes until the next one.</summary>
    [Theory]
    [InlineData(2, 65, 4, 25)]
    [InlineData(2, 29, 2, 1)]
    [InlineData(0, 30, 1, 30)]
    [InlineData(4, 600, 5, 30)]
    [InlineData(5, 600, 5, 30)]
    [InlineData(9, 0, 5, 30)]
    [InlineData(2, -500, 2, 30)]
    [InlineData(2, 1_000_000_000, 5, 30)]
    public void Hearts_grow_back_and_a_clock_set_back_gives_none(int before, int minutes, int after, int rest)
    {
        var now = new DateTime(2030, 5, 17, 12, 0, 0);
        var hearts = new Hearts(before, now.AddMinutes(-minutes)).At(now, 5, 1800);
        Assert.Equal((after, rest * 60), (hearts.Count, hearts.Rest(now, 1800)));
        Assert.Equal(hearts, hearts.At(now, 5, 1800));       // what was given once isn't given again
    }

    [Theory]
    [InlineData("2030-05-17", "2030-05-17", false)]
    [InlineData("2030-05-17", "2030-05-18", true)]
    [InlineData("2030-05-17", "2030-05-16", false)]
    [InlineData("2030-12-31", "2031-01-01", true)]
    [InlineData("2032-12-31", "2033-01-01", true)]
    [InlineData("2031-02-01", "2030-01-31", false)]
    public void Each_day_has_one_card(string turned, string today, bool isNew)
    {
        var before = DateTime.Parse(turned, null);
        Assert.Equal(isNew, DayCard.IsNew(before.DayOfYear, before.Year, DateTime.Parse(today, null)));
    }

    [Fact]
    public void Half_of_the_cards_are_hints() => Assert.Equal(
        [(new(Coin, 75), 10), (new(Coin, 50), 15), (new(Coin, 25), 25), (new(HintPower, 1), 50)],
        Enumerable.Range(1, 100).Select(DayCard.Front).CountBy(item => item).Select(c => (c.Key, c.Value)));
}
