using System.Xml.Linq;
using Windlings.Server.Signing;

namespace Windlings.Server.Storage;

/// <summary>A page of a bucket's keys, in either version of the listing.</summary>
static class Listing
{
    const int MostKeys = 1000;
    static readonly XNamespace Space = "http://s3.amazonaws.com/doc/2006-03-01/";

    public static readonly string[] Parameters =
        ["list-type", "prefix", "delimiter", "max-keys", "marker", "start-after", "continuation-token", "encoding-type", "fetch-owner"];

    public static async Task<XElement> Of(Objects objects, string bucket, IQueryCollection query)
    {
        string prefix = query["prefix"].ToString(), delimiter = query["delimiter"].ToString();
        string after = (string?)query["continuation-token"] ?? (string?)query["start-after"] ?? query["marker"].ToString();
        if (!uint.TryParse((string?)query["max-keys"] ?? $"{MostKeys}", out uint wanted))
            throw new RefusalException("InvalidArgument", "max-keys is no number.");
        int most = (int)Math.Min(wanted, MostKeys);

        // Keys that go on beyond the delimiter are listed as one folder.
        (string Name, StoredObject? File) Entry(StoredObject each) =>
            delimiter != "" && each.Key.IndexOf(delimiter, prefix.Length, StringComparison.Ordinal) is >= 0 and var at
                ? (each.Key[..(at + delimiter.Length)], null)
                : (each.Key, each);

        var rest = (await objects.List(bucket, prefix)).Select(Entry).DistinctBy(entry => entry.Name)
            .Where(entry => string.CompareOrdinal(entry.Name, after) > 0).ToList();
        var page = rest.Take(most).ToList();
        bool goesOn = rest.Count > most && most > 0, isSecond = query["list-type"] == "2";

        return Tag("ListBucketResult",
            Tag("Name", bucket), Tag("Prefix", prefix), Tag("MaxKeys", most), Tag("IsTruncated", goesOn),
            isSecond ? Tag("KeyCount", page.Count) : null,
            goesOn ? Tag(isSecond ? "NextContinuationToken" : "NextMarker", page[^1].Name) : null,
            page.Select(entry => entry.File is { } file
                ? Tag("Contents", Tag("Key", file.Key), Tag("LastModified", $"{file.Changed.UtcDateTime:s}Z"),
                    Tag("ETag", file.Tag), Tag("Size", file.Size), Tag("StorageClass", "STANDARD"))
                : Tag("CommonPrefixes", Tag("Prefix", entry.Name))));
    }

    static XElement Tag(string name, params object?[] content) => new(Space + name, content);
}
