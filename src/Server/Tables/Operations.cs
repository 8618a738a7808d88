using Windlings.Server.Signing;

namespace Windlings.Server.Tables;

/// <summary>A request to a table, with the members under the names that the protocol gives them.</summary>
abstract record Operation
{
    public required string TableName { get; init; }
    public Dictionary<string, string>? ExpressionAttributeNames { get; init; }
    public Item? ExpressionAttributeValues { get; init; }

    /// <summary>Every read is.</summary>
    public bool ConsistentRead { get; init; }

    protected Table Table => Table.Named(TableName);
    protected Expressions Expressions => new(ExpressionAttributeNames, ExpressionAttributeValues);

    /// <summary>Runs as one job of the database, and gives the answer.</summary>
    public abstract object Run(Sql sql, Rights rights);

    protected (string Hash, string Range) Exactly(Item key) =>
        key.Count == Table.KeyNames.Length ? Table.KeyOf(key.Checked()) : throw RefusalException.Invalid("The key doesn't fit the table.");
}

sealed record GetItem(Item Key, string? ProjectionExpression = null) : Operation
{
    public override object Run(Sql sql, Rights rights)
    {
        var (hash, range) = Exactly(Key);
        rights.Read(Table, Table.HashKey, hash);
        return new { Item = sql.Get(Table, hash, range) is { } item ? Expressions.Projection(ProjectionExpression)(item) : null };
    }
}

sealed record PutItem(Item Item) : Operation
{
    public override object Run(Sql sql, Rights rights)
    {
        var item = Item.Checked();
        var (hash, range) = Table.KeyOf(item);
        rights.Put(Table, hash);
        rights.Link(Table, sql.Get(Table, hash, range), item);
        sql.Put(Table, item);
        return new { };
    }
}

sealed record UpdateItem(Item Key, string UpdateExpression) : Operation
{
    public override object Run(Sql sql, Rights rights)
    {
        var (hash, range) = Exactly(Key);
        rights.Change(Table, hash);
        var before = sql.Get(Table, hash, range);
        var after = new Item(before ?? Key);
        foreach (var change in Expressions.Changes(UpdateExpression))
        {
            if (Key.ContainsKey(change.Name)) throw RefusalException.Invalid($"{change.Name} is part of the key.");
            change.Apply(after);
        }
        rights.Link(Table, before, after);
        sql.Put(Table, after);
        return new { };
    }
}

sealed record DeleteItem(Item Key) : Operation
{
    public override object Run(Sql sql, Rights rights)
    {
        var (hash, range) = Exactly(Key);
        rights.Change(Table, hash);
        sql.Delete(Table, hash, range);
        return new { };
    }
}

/// <summary>Answers a page at a time: at most <see cref="Limit"/> rows or a megabyte, counted before the filter.</summary>
abstract record Search : Operation
{
    const int PageBytes = 1 << 20;

    public string? FilterExpression { get; init; }
    public string? ProjectionExpression { get; init; }
    public string? Select { get; init; }
    public int Limit { get; init; } = int.MaxValue;
    public Item? ExclusiveStartKey { get; init; }

    protected Item? After => ExclusiveStartKey is { Count: > 0 } key ? key : null;

    protected object Page(IEnumerable<Item> rows, string[] keyNames)
    {
        if (Limit < 1) throw RefusalException.Invalid("The limit must be 1 or more.");
        if (Select is not (null or "ALL_ATTRIBUTES" or "SPECIFIC_ATTRIBUTES"))
            throw RefusalException.Invalid("This server selects attributes only.");
        var filter = Expressions.Conditions(FilterExpression);
        var project = Expressions.Projection(ProjectionExpression);

        List<Item> seen = [];
        Item? last = null;
        int bytes = 0;
        foreach (var row in rows)
        {
            if (seen.Count == Limit || bytes >= PageBytes)
            {
                last = seen[^1].Only(keyNames);
                break;
            }
            seen.Add(row);
            bytes += row.Bytes;
        }
        var items = seen.Where(row => filter.All(condition => condition.Holds(row))).Select(project).ToList();
        return new { Items = items, items.Count, ScannedCount = seen.Count, LastEvaluatedKey = last };
    }
}

sealed record Scan : Search
{
    public override object Run(Sql sql, Rights rights)
    {
        rights.Scan(Table);
        return Page(sql.Walk(Table, after: After), Table.KeyNames);
    }
}

sealed record Query(string KeyConditionExpression, string? IndexName = null, bool ScanIndexForward = true) : Search
{
    public override object Run(Sql sql, Rights rights)
    {
        string name = IndexName == null ? Table.HashKey : Table.Indexed(IndexName);
        var conditions = Expressions.Conditions(KeyConditionExpression);
        if (conditions.Where(each => each.Name != Table.RangeKey).ToArray() is not [(var named, "=", { S: { } value })] || named != name)
            throw RefusalException.Invalid($"A query needs one text that {name} equals, and may only narrow the range key besides.");

        rights.Read(Table, name, value);
        var rows = sql.Walk(Table, (name, value), After, ScanIndexForward).Where(row => conditions.All(condition => condition.Holds(row)));
        return Page(rows, [name, .. Table.KeyNames]);
    }
}
