using System.Globalization;

namespace Windlings.Rules;

/// <summary>Hints that are sold together.</summary>
/// <param name="Coins">What they cost; none if they cost a video.</param>
public sealed record HintPack(int? Coins, int Hints)
{
    /// <summary>The shop has room for so many.</summary>
    const int Most = 4;

    /// <summary>Reads the packs of the shop, as in "Video_3,250_3". Only the first can cost a video. What makes no sense is passed over.</summary>
    public static List<HintPack> Read(string text) => [.. text.Split(',').Select(Pack).OfType<HintPack>().Take(Most)];

    static HintPack? Pack(string text, int place)
    {
        if (text.Split('_') is not [var price, var count] || !int.TryParse(count, CultureInfo.InvariantCulture, out int hints) || hints < 1) return null;
        if (price == "Video") return place == 0 ? new(null, hints) : null;
        return int.TryParse(price, CultureInfo.InvariantCulture, out int coins) && coins > 0 ? new(coins, hints) : null;
    }
}
