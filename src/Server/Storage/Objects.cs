using System.Collections.Concurrent;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Windlings.Server.Storage;

/// <param name="Tag">The MD5 of its bytes in quotation marks. Clients check downloads against it.</param>
public sealed record StoredObject(string Key, long Size, string Tag, DateTimeOffset Changed);

/// <summary>What the buckets hold: the files that ship with the game, and over them what has been put. Any name is a bucket.</summary>
public sealed class Objects
{
    /// <summary>The folder of our other games, which fills the buckets that the settings name for them.</summary>
    const string OtherGames = "windlings-ads";

    readonly Pieces pieces;
    readonly Database database;

    // Found once, at the start: no name from outside ever becomes a path.
    readonly Dictionary<(string Bucket, string Key), string> shipped = [];
    readonly ConcurrentDictionary<(string Path, DateTime Changed), string> shippedTags = [];

    public Objects(Database database, ServerOptions options, Settings settings)
    {
        this.database = database;
        pieces = new(database);
        database.Define("""
            CREATE TABLE IF NOT EXISTS StoredObjects (
                Bucket TEXT, Key TEXT, Tag TEXT NOT NULL, Changed TEXT NOT NULL, Size INTEGER NOT NULL, Pieces INTEGER NOT NULL,
                PRIMARY KEY (Bucket, Key))
            """);
        Task.Run(async () =>
        {
            await pieces.RemoveAllBut("SELECT Pieces FROM StoredObjects");
            await TakeOver();
        }).GetAwaiter().GetResult();

        if (!Directory.Exists(options.Shipped)) return;
        foreach (var file in new DirectoryInfo(options.Shipped).EnumerateFiles("*", SearchOption.AllDirectories))
            if (Path.GetRelativePath(options.Shipped, file.FullName).Replace('\\', '/').Split('/', 2) is [var folder, var key])
                foreach (string bucket in folder == OtherGames ? [settings.LiveAdBucket, settings.TestAdBucket] : new[] { folder })
                    shipped[(bucket, key)] = file.FullName;
    }

    StoredObject About(string key, string path)
    {
        var file = new FileInfo(path);
        return new(key, file.Length, shippedTags.GetOrAdd((path, file.LastWriteTimeUtc), _ =>
        {
            using var bytes = file.OpenRead();
            return TagOf(MD5.HashData(bytes));
        }), file.LastWriteTimeUtc);
    }

    static string TagOf(byte[] md5) => $"\"{Convert.ToHexStringLower(md5)}\"";

    /// <summary>Objects once lay in a single piece each, in a table of that name.</summary>
    async Task TakeOver()
    {
        while (await database.Read(sql => sql.Text("SELECT name FROM sqlite_schema WHERE name = 'Objects'")) != null)
        {
            var next = await database.Read(sql => sql.Rows("SELECT Bucket, Key, Changed, Bytes FROM Objects LIMIT 1",
                row => (Bucket: row.GetString(0), Key: row.GetString(1), Changed: row.GetDateTimeOffset(2), Bytes: (byte[])row[3])).ToList());
            if (next is [var (bucket, key, changed, bytes)]) await Put(bucket, key, new MemoryStream(bytes), changed);
            await database.Run(sql => next is [var old]
                ? sql.Run("DELETE FROM Objects WHERE Bucket = $1 AND Key = $2", old.Bucket, old.Key)
                : sql.Run("DROP TABLE Objects"));
        }
    }

    /// <summary>The bytes are read as they are sent, and stay as they are even if the object is replaced meanwhile.</summary>
    public async Task<(StoredObject About, Stream Bytes)?> Get(string bucket, string key)
    {
        while (await Find(bucket, key) is var (about, run))
            if (pieces.Open(run, about.Size) is { } bytes) return (about, bytes);
        return shipped.TryGetValue((bucket, key), out string? path) ? (About(key, path), File.OpenRead(path)) : null;
    }

    Task<(StoredObject About, long Pieces)?> Find(string bucket, string key) => database.Read(sql => sql.Rows(
        "SELECT Key, Size, Tag, Changed, Pieces FROM StoredObjects WHERE Bucket = $1 AND Key = $2",
        row => ((StoredObject, long)?)(Read(row), row.GetInt64(4)), bucket, key).FirstOrDefault());

    static StoredObject Read(SqliteDataReader row) =>
        new(row.GetString(0), row.GetInt64(1), row.GetString(2), row.GetDateTimeOffset(3));

    public Task<StoredObject> Put(string bucket, string key, Stream bytes, DateTimeOffset? changed = null) =>
        Put(bucket, key, buffer => bytes.ReadAsync(buffer).AsTask(), changed);

    /// <param name="read">Gives the next bytes, and none at their end. If it throws, the object stays as it was.</param>
    internal async Task<StoredObject> Put(string bucket, string key, Func<Memory<byte>, Task<int>> read, DateTimeOffset? changed = null)
    {
        using var md5 = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        long size = 0, run = await pieces.Add(async buffer =>
        {
            int length = await read(buffer);
            md5.AppendData(buffer.Span[..length]);
            size += length;
            return length;
        });
        var about = new StoredObject(key, size, TagOf(md5.GetHashAndReset()), changed ?? DateTimeOffset.UtcNow);
        var replaced = await database.Run(sql =>
        {
            var before = sql.Rows("SELECT Pieces FROM StoredObjects WHERE Bucket = $1 AND Key = $2", row => row.GetInt64(0), bucket, key)
                .ToList();
            sql.Run("INSERT OR REPLACE INTO StoredObjects VALUES ($1, $2, $3, $4, $5, $6)",
                bucket, key, about.Tag, about.Changed, about.Size, run);
            return before;
        });
        foreach (long old in replaced) await pieces.Remove(old);
        return about;
    }

    /// <summary>In the order of their keys.</summary>
    public async Task<IEnumerable<StoredObject>> List(string bucket, string prefix)
    {
        var put = await database.Read(sql => sql.Rows(
            "SELECT Key, Size, Tag, Changed FROM StoredObjects WHERE Bucket = $1 AND substr(Key, 1, length($2)) = $2",
            Read, bucket, prefix).ToList());
        var files = shipped.Where(file => file.Key.Bucket == bucket && file.Key.Key.StartsWith(prefix, StringComparison.Ordinal));
        return put.UnionBy(files.Select(file => About(file.Key.Key, file.Value)), each => each.Key)
            .OrderBy(each => each.Key, StringComparer.Ordinal);
    }
}
