using System.Security.Cryptography;
using System.Text;
using Amazon.Runtime.Internal.Auth;
using Windlings.Engine;
using Windlings.Rules;
using Pair = (string Name, string Value);

namespace Windlings.Game.Cloud;

/// <summary>Temporary credentials. No record, whose text would show them.</summary>
sealed class RestKeys(string id, string secret, string token)
{
    public string Id => id;
    public string Secret => secret;
    public string Token => token;
}

/// <summary>A request under Signature Version 4. It names the service's own host, and goes to the address that is set.</summary>
sealed record SignedRequest(string Service, string Region, string? Address)
{
    const string Algorithm = "AWS4-HMAC-SHA256";
    public const string Streaming = $"STREAMING-{Algorithm}-PAYLOAD";
    const int ChunkSize = 65536;

    public HttpMethod Method { get; init; } = HttpMethod.Get;
    public string Host { get; init; } = $"{Service}.{Region}.amazonaws.com";

    /// <summary>The path after its first "/", not encoded.</summary>
    public string Key { get; init; } = "";
    public Pair[] Headers { get; init; } = [];
    public byte[] Body { get; init; } = [];

    /// <summary>The body goes out in chunks, each signed together with the signature of the one before.</summary>
    public bool IsChunked { get; init; }

    /// <summary>Shown to the identity service.</summary>
    public DeviceKey? Device { get; init; }

    public static SignedRequest ToTables(string? address, string region, string operation, byte[] body) => new("dynamodb", region, address)
    {
        Method = HttpMethod.Post,
        Body = body,
        Headers =
        [
            ("X-Amz-Content-SHA256", Hash(body)), ("content-length", $"{body.Length}"),
            ("x-amz-target", $"DynamoDB_20120810.{operation}"), ("Content-Type", "application/x-amz-json-1.0"),
        ],
    };

    string Path => "/" + string.Join('/', Key.Split('/').Select(Uri.EscapeDataString));

    public static string Hash(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    public HttpRequestMessage Sign(RestKeys keys, DateTime now)
    {
        var uri = new Uri((Address ?? throw new RefusedException("No address is set.")) + Path);
        Pair[] length = IsChunked ? [("content-length", $"{Chunks().Sum(chunk => ChunkLength(chunk.Length))}")] : [];
        Pair[] headers = [.. Headers, ("X-Amz-Security-Token", keys.Token), .. length, ("X-Amz-Date", Stamp(now)), ("Host", Host)];
        var seal = Seal(keys, now, uri.AbsolutePath, "", headers, IsChunked ? Streaming : Hash(Body));

        var request = new HttpRequestMessage(Method, uri) { Content = new ByteArrayContent(IsChunked ? Chunked(seal) : Body) };
        foreach (var (name, value) in headers.Append(("Authorization", seal.ForAuthorizationHeader)))
            if (!request.Headers.TryAddWithoutValidation(name, value)) request.Content.Headers.TryAddWithoutValidation(name, value);
        if (Device != null) request.Headers.Add(Wire.DeviceKey, Device.Read());
        return request;
    }

    /// <summary>An address that opens the object to whoever has it, for a while.</summary>
    public string Presign(RestKeys keys, DateTime now, TimeSpan lasts)
    {
        Pair[] parameters =
        [
            ("X-Amz-Expires", $"{(long)lasts.TotalSeconds}"), ("X-Amz-Algorithm", Algorithm),
            ("X-Amz-Credential", $"{keys.Id}/{now:yyyyMMdd}/{Region}/{Service}/aws4_request"), ("X-Amz-Date", Stamp(now)),
            ("X-Amz-Security-Token", keys.Token), ("X-Amz-SignedHeaders", "host"),
        ];
        var query = Array.ConvertAll(parameters, parameter => $"{parameter.Name}={Uri.EscapeDataString(parameter.Value)}");
        var seal = Seal(keys, now, Path, string.Join('&', query.Order(StringComparer.Ordinal)), [("Host", Host)], "UNSIGNED-PAYLOAD");
        return $"https://{Host}{Path}?{string.Join('&', query)}&X-Amz-Signature={seal.Signature}";
    }

    AWS4SigningResult Seal(RestKeys keys, DateTime now, string path, string query, Pair[] headers, string payloadHash)
    {
        var sorted = headers.Select(header => (Name: header.Name.ToLowerInvariant(), Value: header.Value.Trim()))
            .OrderBy(header => header.Name, StringComparer.Ordinal).ToList();
        string names = string.Join(';', sorted.Select(header => header.Name));
        string lines = string.Concat(sorted.Select(header => $"{header.Name}:{header.Value}\n"));
        return AWS4Signer.ComputeSignature(keys.Id, keys.Secret, Region, now, Service, names,
            $"{Method}\n{path}\n{query}\n{lines}\n{names}\n{payloadHash}");
    }

    static string Stamp(DateTime time) => $"{time:yyyyMMdd'T'HHmmss'Z'}";

    IEnumerable<byte[]> Chunks() => Body.Chunk(ChunkSize).Append([]);

    static string ChunkHead(int size, string signature) => $"{size:x};chunk-signature={signature}\r\n";
    static int ChunkLength(int size) => ChunkHead(size, Hash([])).Length + size + 2;

    byte[] Chunked(AWS4SigningResult seed)
    {
        using var body = new MemoryStream();
        string signature = seed.Signature;
        foreach (var chunk in Chunks())
        {
            string signed = $"{Algorithm}-PAYLOAD\n{seed.ISO8601DateTime}\n{seed.Scope}\n{signature}\n{Hash([])}\n{Hash(chunk)}";
            signature = Convert.ToHexStringLower(AWS4Signer.SignBlob(seed.GetSigningKey(), signed));
            body.Write([.. Encoding.ASCII.GetBytes(ChunkHead(chunk.Length, signature)), .. chunk, .. "\r\n"u8]);
        }
        return body.ToArray();
    }
}
