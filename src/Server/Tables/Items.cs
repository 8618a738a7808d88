using System.Text.Json;
using Microsoft.Data.Sqlite;
using Windlings.Server.Signing;

namespace Windlings.Server.Tables;

/// <summary>The rows of all tables, as SQLite holds them: each as its JSON, beside the values by which it is found.</summary>
public static class Items
{
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS Items (
            Tab TEXT NOT NULL, Hash TEXT NOT NULL, Range TEXT NOT NULL, FacebookId TEXT, Apple_Id TEXT, Item TEXT NOT NULL,
            PRIMARY KEY (Tab, Hash, Range));
        CREATE INDEX IF NOT EXISTS ByFacebookId ON Items (Tab, FacebookId, Hash, Range) WHERE FacebookId NOT NULL;
        CREATE INDEX IF NOT EXISTS ByAppleId ON Items (Tab, Apple_Id, Hash, Range) WHERE Apple_Id NOT NULL;
        """;

    public static Item? Get(this Sql sql, Table table, string hash, string range = "") =>
        sql.Rows("SELECT Item FROM Items WHERE Tab = $1 AND Hash = $2 AND Range = $3", row => Read(row, sql), table.Name, hash, range)
            .FirstOrDefault();

    /// <param name="json">The item as it is stored, if that is known.</param>
    /// <returns>How many bytes it takes.</returns>
    public static int Put(this Sql sql, Table table, Item item, byte[]? json = null)
    {
        string? Indexed(string name) => table.Accounts.Contains(name) && item.ContainsKey(name) ? Table.KeyText(item, name) : null;

        var (hash, range) = table.KeyOf(item);
        json ??= Stored(item);
        sql.Handle(json.Length);
        sql.Run("""
            INSERT INTO Items VALUES ($1, $2, $3, $4, $5, CAST($6 AS TEXT))
            ON CONFLICT DO UPDATE SET FacebookId = $4, Apple_Id = $5, Item = CAST($6 AS TEXT)
            """, table.Name, hash, range, Indexed(Table.FacebookId), Indexed(Table.AppleId), json);
        return json.Length;
    }

    /// <summary>The row as its JSON, in which some letters take more bytes than in a request.</summary>
    internal static byte[] Stored(Item item)
    {
        // An update can set many attributes to the same large value. Each letter takes a byte or more.
        bool mayFit = item.Count <= Item.MostAttributes && item.Sum(each => each.Value.S?.Length ?? 0L) <= Item.MostBytes;
        byte[] json = mayFit ? JsonSerializer.SerializeToUtf8Bytes(item, JsonProtocol.Json) : [];
        return json.Length is > 0 and <= Item.MostBytes
            ? json
            : throw RefusalException.Invalid("The item takes more than 400 KB or has more than 200 attributes.");
    }

    /// <summary>Without a range: all rows of that hash key.</summary>
    public static void Delete(this Sql sql, Table table, string hash, string? range = null) =>
        sql.Run("DELETE FROM Items WHERE Tab = $1 AND Hash = $2 AND Range = coalesce($3, Range)", table.Name, hash, range);

    public static List<string> HashKeys(this Sql sql, Table table) =>
        [.. sql.Rows("SELECT DISTINCT Hash FROM Items WHERE Tab = $1", row => row.GetString(0), table.Name)];

    /// <summary>In the order of their keys: all rows, or those with one value in the hash key or in an indexed attribute.</summary>
    /// <param name="after">The key of the row before the first one.</param>
    public static IEnumerable<Item> Walk(
        this Sql sql, Table table, (string Name, string Value)? with = null, Item? after = null, bool forward = true)
    {
        string chosen = with?.Name switch
        {
            null => "",
            Table.FacebookId => "AND FacebookId = $2",
            Table.AppleId => "AND Apple_Id = $2",
            _ => "AND Hash = $2",
        };
        string rest = after == null ? "" : forward ? "AND (Hash, Range) > ($3, $4)" : "AND (Hash, Range) < ($3, $4)";
        string order = forward ? "Hash, Range" : "Hash DESC, Range DESC";
        var (hash, range) = after == null ? default : table.KeyOf(after);
        return sql.Rows($"SELECT Item FROM Items WHERE Tab = $1 {chosen} {rest} ORDER BY {order}",
            row => Read(row, sql), table.Name, with?.Value, hash, range);
    }

    static Item Read(SqliteDataReader row, Sql sql)
    {
        byte[] json = row.GetFieldValue<byte[]>(0);
        sql.Handle(json.Length);
        var item = JsonSerializer.Deserialize<Item>(json, JsonProtocol.Json)!;
        item.Bytes = json.Length;
        return item;
    }
}
