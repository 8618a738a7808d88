using System.Net;
using Windlings.Game.Profile;

namespace Windlings.Game.Cloud;

public enum AWSUpdateType { set, add }

/// <summary>One attribute or condition of a request that is written by hand.</summary>
/// <param name="Type">"S", "N" or "BOOL".</param>
public sealed record Item(string Key, string Val, string Type, conditionExpression Condition = default)
{
    public static Item Of(AttributeField field) => new(field.fieldKey, field.fieldValue, Letter(field.fieldDataType));
    public static Item Of(QueryConditions asked) => new(asked.fieldName, asked.fieldValue, Letter(asked.fieldDataType), asked.condition);

    static string Letter(DataType type) => type switch { DataType.Number => "N", DataType.Boolean => "BOOL", _ => "S" };
}

/// <summary>The bodies of the four table requests. Every text is taken to be form-encoded, so a "+" in it goes out as a blank.</summary>
static class RestBodies
{
    public static string Insert(string table, IReadOnlyList<Item> row) => $"{{\"TableName\":{Text(table)},\"Item\":{{{Values(row, "")}}}}}";

    public static string Query(string table, IReadOnlyList<Item> conditions, string projection, string index) =>
        $"{{\"TableName\":{Text(table)},{Member("IndexName", index)}{Member("ProjectionExpression", projection)}" +
        $"\"KeyConditionExpression\":{Conditions(conditions, (_, i) => $":v_id{i}")}," +
        $"\"ExpressionAttributeValues\":{{ {Values(conditions.Select((item, i) => item with { Key = $"v_id{i}" }), ":")} }}}}";

    public static string Scan(string table, IReadOnlyList<Item>? conditions) => conditions is not [_, ..]
        ? $"{{\"TableName\":{Text(table)}}}"
        : $"{{\"TableName\":{Text(table)},\"ExpressionAttributeValues\":{{ {Values(conditions, ":")}}}," +
          $"\"FilterExpression\":{Conditions(conditions, (item, _) => $":{item.Key}")}}}";

    public static string Update(string table, IReadOnlyList<Item> key, IReadOnlyList<Item> values, AWSUpdateType how)
    {
        var names = values.Select(item => $"{Text($"#{item.Key}")}:{Text(item.Key)}");
        var clauses = values.Select(item => how == AWSUpdateType.set ? $"#{item.Key} = :{item.Key}" : $"#{item.Key} :{item.Key}");
        return $"{{\"TableName\":{Text(table)},\"Key\":{{{Values(key, "")}}},\"ExpressionAttributeNames\":{{{string.Join(',', names)}}}," +
            $"\"ExpressionAttributeValues\":{{{Values(values, ":")}}},\"UpdateExpression\":{Text($"{how} {string.Join(',', clauses)}")}}}";
    }

    static string Text(string text) => AwsRest.Quoted(WebUtility.UrlDecode(text));

    static string Member(string name, string value) => value == "" ? "" : $"\"{name}\":{Text(value)},";

    static string Conditions(IEnumerable<Item> items, Func<Item, int, string> placeholder) => Text(string.Join(" and ",
        items.Select((item, i) => $"{item.Key} {TableRequests.Operator(item.Condition)} {placeholder(item, i)}")));

    static string Values(IEnumerable<Item> items, string prefix) =>
        string.Join(',', items.Select(item => $"{Text(prefix + item.Key)}:{{ {Text(item.Type)}:{Value(item)}}}"));

    static string Value(Item item) => item.Type != "BOOL" ? Text(item.Val) : bool.Parse(item.Val) ? "true" : "false";
}
