using Windlings.Game.Profile;

namespace Windlings.Game.Cloud;

public enum conditionExpression { Equals, NotEquals, GreaterThen, GreaterThenOrEquals, LessThen, LessThenOrEquals }

public enum UpdateExpressionType { SET, ADD }

/// <summary>One condition of a query or a scan; the value always as a text.</summary>
public sealed record QueryConditions(
    string fieldName, string fieldValue, DataType fieldDataType = DataType.String, conditionExpression condition = default);

/// <summary>One of the game-wide constants.</summary>
public sealed record AttributeData(string? DataName, string? DataValue);

/// <summary>One value of a row that has come back: a text, a number in decimal form, or a flag.</summary>
public readonly record struct CloudValue(string? S = null, string? N = null, bool? BOOL = null)
{
    public static CloudValue Of(AttributeField field) => field.fieldDataType switch
    {
        DataType.String => new(S: field.fieldValue),
        DataType.Boolean => new(BOOL: bool.Parse(field.fieldValue)),
        _ => new(N: field.fieldValue),
    };
}

/// <summary>A row that has come back. An attribute that is missing, of another type or no whole number reads as none.</summary>
public sealed class CloudRow(IEnumerable<KeyValuePair<string, CloudValue>> attributes)
{
    public IReadOnlyDictionary<string, CloudValue> Attributes { get; } = attributes.DistinctBy(pair => pair.Key).ToDictionary();

    public string? Text(string name) => Attributes.GetValueOrDefault(name).S;
    public int? Number(string name) => int.TryParse(Attributes.GetValueOrDefault(name).N, out int number) ? number : null;
    public bool? Flag(string name) => Attributes.GetValueOrDefault(name).BOOL;

    public bool Has(AttributeField field) => Attributes.GetValueOrDefault(field.fieldKey) == CloudValue.Of(field);

    /// <summary>These attributes alone. What is missing has no value.</summary>
    public CloudRow Only(IEnumerable<string> names) => new(names.Select(name => KeyValuePair.Create(name, Attributes.GetValueOrDefault(name))));

    /// <summary>The row after these were written into it.</summary>
    public CloudRow With(IEnumerable<AttributeField> fields) =>
        new(fields.Select(field => KeyValuePair.Create(field.fieldKey, CloudValue.Of(field))).Concat(Attributes));
}

/// <summary>Hears each page of a query or a scan. A failure is a last page without rows.</summary>
public delegate void PageHandler(IReadOnlyList<CloudRow>? responceItems, bool completed);

/// <summary>Makes attributes other than plain texts.</summary>
static class Attributes
{
    public static AttributeField Number(string name, int value) => new(name, $"{value}", DataType.Number);
    public static AttributeField Flag(string name, bool value) => new(name, $"{value}", DataType.Boolean);

    /// <summary>A text that stays out of its row while it is empty.</summary>
    public static AttributeField[] Optional(string name, string? text) => string.IsNullOrEmpty(text) ? [] : [new(name, text)];
}
