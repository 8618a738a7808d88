using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Amazon.Runtime.Internal.Util;
using Windlings.Server.Signing;

namespace Windlings.Server.Storage;

/// <summary>What the sender of an object says its bytes add up to, in a header or behind the last chunk.</summary>
sealed class Checksum(string header, string value, HashAlgorithm algorithm) : IDisposable
{
    string expected = value;

    /// <summary>Those in the headers, and those that will follow the body.</summary>
    public static List<Checksum> Announced(IHeaderDictionary headers)
    {
        var trailers = headers["X-Amz-Trailer"].ToString().Split(',', StringSplitOptions.TrimEntries).Select(name => (name, ""));
        List<Checksum> found = [];
        foreach (var (name, value) in headers.Select(header => (header.Key, $"{header.Value}")).Concat(trailers))
            if (Algorithm(name) is { } algorithm) found.Add(new(name, value, algorithm));
        return found;
    }

    public bool IsOf(string name) => name.Equals(header, StringComparison.OrdinalIgnoreCase);

    public void Expect(string value) => expected = value;

    public void Add(ReadOnlyMemory<byte> bytes)
    {
        if (!MemoryMarshal.TryGetArray(bytes, out var part)) part = bytes.ToArray();
        algorithm.TransformBlock(part.Array!, part.Offset, part.Count, null, 0);
    }

    /// <summary>Refuses bytes that don't fit.</summary>
    public void Check()
    {
        algorithm.TransformFinalBlock([], 0, 0);
        if (Convert.ToBase64String(algorithm.Hash!) != expected) throw new RefusalException("BadDigest", $"The body doesn't fit its {header}.");
    }

    static HashAlgorithm? Algorithm(string header) => header.ToLowerInvariant() switch
    {
        "content-md5" or "x-amz-checksum-md5" => MD5.Create(),
        "x-amz-checksum-crc32" => new Crc32Managed(),
        "x-amz-checksum-crc32c" => new Crc32cManaged(),
        "x-amz-checksum-crc64nvme" => new Crc64NVMEManaged(),
        "x-amz-checksum-sha1" => SHA1.Create(),
        "x-amz-checksum-sha256" => SHA256.Create(),
        "x-amz-checksum-sha512" => SHA512.Create(),
        var other when other.StartsWith("x-amz-checksum-", StringComparison.Ordinal) =>
            throw new RefusalException("NotImplemented", $"This server can't check {other}.", 501),
        _ => null,
    };

    public void Dispose() => algorithm.Dispose();
}
