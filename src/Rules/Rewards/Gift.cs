using System.Globalization;

namespace Windlings.Rules;

public enum GiftKind { Coin, HintPower, Energy }

/// <summary>Something that is given to the player.</summary>
public readonly record struct GiftItem(GiftKind Kind, int Amount)
{
    public static GiftItem operator *(GiftItem item, int times) => item with { Amount = item.Amount * times };
}

/// <summary>Gifts are described as "Coin_150,HintPower_1".</summary>
public static class Gift
{
    /// <summary>A box has room for so many things.</summary>
    const int Most = 3;

    /// <summary>What is in a gift. Kinds that nobody knows are coins; what makes no sense is passed over.</summary>
    public static List<GiftItem> Read(string text) => [.. text.Split(',').Select(Item).Where(item => item.Amount > 0).Take(Most)];

    static GiftItem Item(string text) => text.Split('_') is [var kind, var amount, ..] && int.TryParse(amount, CultureInfo.InvariantCulture, out int number)
        ? new(kind switch { "HintPower" => GiftKind.HintPower, "Energy" => GiftKind.Energy, _ => GiftKind.Coin }, number)
        : default;
}
