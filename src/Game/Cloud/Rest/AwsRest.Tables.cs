using System.Text;
using System.Text.Json;
using Windlings.Engine;

namespace Windlings.Game.Cloud;

/// <summary>The tables. A query or a scan brings its first page only, and no rows if it fails.</summary>
public sealed partial class AwsRest
{
    public void InsertReq(string tableName, IReadOnlyList<Item> attributeList, Action<bool>? callback) =>
        Write("PutItem", RestBodies.Insert(tableName, attributeList), callback);

    public void UpdateReq(
        string tableName, IReadOnlyList<Item> keyList, IReadOnlyList<Item> attributeList, AWSUpdateType UpdateType,
        Action<bool>? callback) =>
        Write("UpdateItem", RestBodies.Update(tableName, keyList, attributeList, UpdateType), callback);

    public void QuaryReq(
        string tableName, IReadOnlyList<Item> conditionList, string ProjectionExpression, string indexName,
        Action<bool, IReadOnlyList<CloudRow>>? callback) =>
        Read("Query", RestBodies.Query(tableName, conditionList, ProjectionExpression, indexName), callback);

    public void ScanReq(string tableName, IReadOnlyList<Item>? conditionList, Action<bool, IReadOnlyList<CloudRow>>? callback) =>
        Read("Scan", RestBodies.Scan(tableName, conditionList), callback);

    void Write(string operation, string body, Action<bool>? callback) =>
        Exchange(() => TableRequest(operation, body), answer => answer, answer => callback?.Invoke(answer is { IsOk: true, Text: "{}" }));

    void Read(string operation, string body, Action<bool, IReadOnlyList<CloudRow>>? callback) =>
        Exchange(() => TableRequest(operation, body), ServerResponceParsing, rows => callback?.Invoke(rows != null, rows ?? []));

    SignedRequest TableRequest(string operation, string text) =>
        SignedRequest.ToTables(Settings.Address("tables", Region), Region, operation, Encoding.UTF8.GetBytes(text));

    static List<CloudRow> ServerResponceParsing(WebAnswer response) => response.Read(root =>
        root.GetProperty("Items") is { ValueKind: not JsonValueKind.Null } items
            ? items.EnumerateArray().Select(ConvertPHPtoAWS).ToList()
            : []);

    /// <summary>Whatever its type, a value comes back as its text, and as a number of that text.</summary>
    static CloudRow ConvertPHPtoAWS(JsonElement item) => new(item.EnumerateObject().Select(attribute =>
    {
        string? text = attribute.Value.EnumerateObject().Select(typed => typed.Value.ToString()).LastOrDefault();
        return KeyValuePair.Create(attribute.Name, new CloudValue(text, text));
    }));
}
