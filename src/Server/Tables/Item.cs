using System.Globalization;
using Windlings.Server.Signing;

namespace Windlings.Server.Tables;

/// <summary>An attribute's value as it is sent and stored: a text, a number or a truth.</summary>
public sealed record Value(string? S = null, string? N = null, bool? BOOL = null)
{
    public static implicit operator Value(string text) => new(S: text);
    public static implicit operator Value(decimal number) => new(N: $"{number:0.############################}");
    public static implicit operator Value(bool truth) => new(BOOL: truth);

    internal decimal Number => decimal.Parse(N!, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>None where the sum has more digits than a number holds.</summary>
    internal static Value? Sum(Value one, Value other)
    {
        decimal a = one.Number, b = other.Number, sum = a + b;
        return sum - a == b && sum - b == a ? sum : null;
    }

    /// <summary>With all zeros. An expression can name one number a thousand times, and it is read each time.</summary>
    const int LongestNumber = 100;

    /// <summary>What has come from outside, with a number in its one plain form.</summary>
    internal static Value Checked(Value? value) => value switch
    {
        ({ }, null, null) or (null, null, { }) => value,
        (null, { Length: <= LongestNumber } text, null)
            when decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out decimal number) =>
            (Value)number is var plain && (text == plain.N || Digits(text) == Digits(plain.N!))
                ? plain
                : throw RefusalException.Invalid("A number may have 28 digits, and as many decimals."),
        _ => throw RefusalException.Invalid("A value must be one text (S), one number (N) or one truth (BOOL)."),
    };

    /// <summary>Those that count, and the power of ten that the last of them stands for.</summary>
    static (string Digits, int Power) Digits(string number)
    {
        string[] parts = number.Trim().TrimStart('+', '-').Split('e', 'E');
        int point = parts[0].IndexOf('.'), decimals = point < 0 ? 0 : parts[0].Length - point - 1;
        string all = parts[0].Replace(".", "").TrimStart('0'), digits = all.TrimEnd('0');
        _ = int.TryParse(parts.ElementAtOrDefault(1), NumberStyles.AllowLeadingSign, null, out int power);
        return digits == "" ? ("", 0) : (digits, power - decimals + all.Length - digits.Length);
    }

    /// <summary>None where the two have no order.</summary>
    internal int? Compare(Value other) => (this, other) switch
    {
        ({ S: { } }, { S: { } }) => string.CompareOrdinal(S, other.S),
        ({ N: { } }, { N: { } }) => Number.CompareTo(other.Number),
        _ => null,
    };
}

/// <summary>A row of a table, or its key.</summary>
public sealed class Item : Dictionary<string, Value>
{
    public const int MostBytes = 400 * 1024;

    /// <summary>Each costs the database's one thread time, even an empty one.</summary>
    public const int MostAttributes = 200;

    public Item() { }

    public Item(IEnumerable<KeyValuePair<string, Value>> attributes) : base(attributes) { }

    /// <summary>What it takes as it is stored. Known of a row that has been read.</summary>
    internal int Bytes { get; set; }

    public string? Text(string name) => this.GetValueOrDefault(name)?.S;

    public Item Only(ICollection<string> names) => new(this.Where(each => names.Contains(each.Key)));

    internal Item Checked() => new(this.Select(each => KeyValuePair.Create(each.Key, Value.Checked(each.Value))));
}
