using System.Security.Cryptography;

namespace Windlings.Server.Storage;

/// <param name="Tag">The MD5 of its bytes in quotation marks. Clients check downloads against it.</param>
public sealed record StoredObject(string Key, long Size, string Tag, DateTimeOffset Changed);

/// <summary>What the buckets hold: the files that ship with the game, and over them what has been put. Any name is a bucket.</summary>
public sealed class Objects
{
    /// <summary>The folder of our other games, which fills the buckets that the settings name for them.</summary>
    const string OtherGames = "windlings-ads";

    readonly Database database;

    // Found once, at the start: no name from outside ever becomes a path.
    readonly Dictionary<(string Bucket, string Key), (string Path, Lazy<StoredObject> About)> shipped = [];

    public Objects(Database database, ServerOptions options, Settings settings)
    {
        this.database = database;
        database.Define("""
            CREATE TABLE IF NOT EXISTS Objects (Bucket TEXT, Key TEXT, Tag TEXT, Changed TEXT, Bytes BLOB, PRIMARY KEY (Bucket, Key))
            """);
        if (!Directory.Exists(options.Shipped)) return;
        foreach (var file in new DirectoryInfo(options.Shipped).EnumerateFiles("*", SearchOption.AllDirectories))
            if (Path.GetRelativePath(options.Shipped, file.FullName).Replace('\\', '/').Split('/', 2) is [var folder, var key])
                foreach (string bucket in folder == OtherGames ? [settings.LiveAdBucket, settings.TestAdBucket] : new[] { folder })
                    shipped[(bucket, key)] =
                        (file.FullName, new(() => About(key, File.ReadAllBytes(file.FullName), file.LastWriteTimeUtc)));
    }

    public async Task<(StoredObject About, byte[] Bytes)?> Get(string bucket, string key)
    {
        var put = await database.Run(sql => sql.Rows(
            "SELECT Changed, Bytes FROM Objects WHERE Bucket = $1 AND Key = $2",
            row => (Changed: row.GetDateTimeOffset(0), Bytes: (byte[])row[1]), bucket, key).ToList());
        if (put is [var (changed, bytes)]) return (About(key, bytes, changed), bytes);
        if (!shipped.TryGetValue((bucket, key), out var file)) return null;

        bytes = await File.ReadAllBytesAsync(file.Path);
        return (About(key, bytes, File.GetLastWriteTimeUtc(file.Path)), bytes);
    }

    public async Task<StoredObject> Put(string bucket, string key, byte[] bytes)
    {
        var about = About(key, bytes, DateTimeOffset.UtcNow);
        await database.Run(sql =>
            sql.Run("INSERT OR REPLACE INTO Objects VALUES ($1, $2, $3, $4, $5)", bucket, key, about.Tag, about.Changed, bytes));
        return about;
    }

    /// <summary>In the order of their keys.</summary>
    public async Task<IEnumerable<StoredObject>> List(string bucket, string prefix)
    {
        var put = await database.Run(sql => sql.Rows(
            "SELECT Key, length(Bytes), Tag, Changed FROM Objects WHERE Bucket = $1 AND substr(Key, 1, length($2)) = $2",
            row => new StoredObject(row.GetString(0), row.GetInt64(1), row.GetString(2), row.GetDateTimeOffset(3)),
            bucket, prefix).ToList());
        var files = shipped.Where(file => file.Key.Bucket == bucket && file.Key.Key.StartsWith(prefix, StringComparison.Ordinal));
        return put.UnionBy(files.Select(file => file.Value.About.Value), each => each.Key)
            .OrderBy(each => each.Key, StringComparer.Ordinal);
    }

    static StoredObject About(string key, byte[] bytes, DateTimeOffset changed) =>
        new(key, bytes.Length, $"\"{Convert.ToHexStringLower(MD5.HashData(bytes))}\"", changed);
}
