using System.Security.Cryptography;
using Amazon.Runtime.Internal.Util;
using Windlings.Server.Signing;

namespace Windlings.Server.Storage;

/// <summary>What the sender of an object says its bytes add up to, in a header or behind the last chunk.</summary>
static class Checksum
{
    /// <summary>Refuses bytes that don't fit. A header that holds no checksum passes.</summary>
    public static void Check(string header, string value, ArraySegment<byte> bytes)
    {
        using var algorithm = Algorithm(header);
        if (algorithm != null && Convert.ToBase64String(algorithm.ComputeHash(bytes.Array!, bytes.Offset, bytes.Count)) != value)
            throw new RefusalException("BadDigest", $"The body doesn't fit its {header}.");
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
}
