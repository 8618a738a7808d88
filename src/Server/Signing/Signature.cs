using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Amazon.Runtime.Internal.Auth;
using Microsoft.AspNetCore.Http.Features;

namespace Windlings.Server.Signing;

/// <summary>A request's signature (Signature Version 4) that has been found right.</summary>
sealed partial class Signature
{
    const string Algorithm = "AWS4-HMAC-SHA256";

    readonly byte[] signingKey;
    readonly string time, scope;
    string last = "";

    Signature(Caller caller, byte[] signingKey, string time, string scope) =>
        (Caller, this.signingKey, this.time, this.scope) = (caller, signingKey, time, scope);

    public Caller Caller { get; }

    public static bool IsOn(HttpRequest request) => $"{request.Headers.Authorization}".StartsWith(Algorithm, StringComparison.Ordinal);

    public static bool IsFresh(DateTimeOffset signed) => (DateTimeOffset.UtcNow - signed).Duration() <= TimeSpan.FromMinutes(15);

    public static string Hash(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    /// <param name="payload">The body's hash, or the word that stands in for it.</param>
    /// <exception cref="RefusalException">It is missing, wrong or stale.</exception>
    public static Signature Check(HttpRequest request, Keys keys, string service, string payload)
    {
        RefusalException Refused(string json, string storage, string why) => service == "s3" ? new(storage, why, 403) : new(json, why);

        if (!IsOn(request)) throw Refused("MissingAuthenticationTokenException", "AccessDenied", "The request isn't signed.");

        var parts = Authorization().Match(request.Headers.Authorization.ToString()).Groups;
        string time = request.Headers["X-Amz-Date"].ToString(), day = parts["day"].Value, region = parts["region"].Value;
        string[] headers = parts["headers"].Value.Split(';');
        if (!DateTimeOffset.TryParseExact(time, "yyyyMMdd'T'HHmmss'Z'", null, DateTimeStyles.AssumeUniversal, out var signed)
            || time[..8] != day || parts["service"].Value != service || !headers.Contains("host")
            || headers.Distinct().Count() != headers.Length     // a long one, named thousands of times, would fill the memory
            || (request.Headers.ContainsKey("X-Amz-Target") && !headers.Contains("x-amz-target")))
            throw Refused("IncompleteSignatureException", "AuthorizationHeaderMalformed", "The signature is incomplete.");

        var (key, caller) = keys.Claimed(parts["id"].Value, request.Headers["X-Amz-Security-Token"].ToString())
            ?? throw Refused("UnrecognizedClientException", "InvalidAccessKeyId", "The key is unknown.");

        var signature = new Signature(
            caller, AWS4Signer.ComposeSigningKey(key.Secret, region, day, service), time, $"{day}/{region}/{service}/aws4_request");
        string canonical = Hash(Encoding.UTF8.GetBytes(Canonical(request, headers, payload)));
        if (!signature.Fits(parts["signature"].Value, Algorithm, canonical))
            throw Refused("InvalidSignatureException", "SignatureDoesNotMatch", "The signature doesn't fit the request.");

        if (!IsFresh(signed)) throw Refused("InvalidSignatureException", "RequestTimeTooSkewed", $"Signature expired: {time}");
        if (key.Until <= DateTimeOffset.UtcNow) throw Refused("ExpiredTokenException", "ExpiredToken", "The key has expired.");
        return signature;
    }

    /// <summary>Each chunk of an upload is signed together with the signature before it.</summary>
    public bool FitsNextChunk(string given, string hash) => Fits(given, Algorithm + "-PAYLOAD", $"{last}\n{Hash([])}\n{hash}");

    bool Fits(string given, string kind, string subject)
    {
        last = Convert.ToHexStringLower(AWS4Signer.SignBlob(signingKey, $"{kind}\n{time}\n{scope}\n{subject}"));
        return CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(last), Encoding.ASCII.GetBytes(given));
    }

    static string Canonical(HttpRequest request, string[] headers, string payload)
    {
        static string Escaped(string part) => Uri.EscapeDataString(Uri.UnescapeDataString(part));

        var query = (request.QueryString.Value ?? "").TrimStart('?').Split('&', StringSplitOptions.RemoveEmptyEntries)
            .Select(pair => pair.Split('=', 2))
            .Select(pair => (Name: Escaped(pair[0]), Value: Escaped(pair.ElementAtOrDefault(1) ?? "")))
            .OrderBy(pair => pair.Name, StringComparer.Ordinal).ThenBy(pair => pair.Value, StringComparer.Ordinal);
        return string.Join('\n',
            request.Method,
            string.Join('/', RawPath(request).Split('/').Select(Escaped)),
            string.Join('&', query.Select(pair => $"{pair.Name}={pair.Value}")),
            string.Concat(headers.Select(name => $"{name}:{Blanks().Replace(request.Headers[name].ToString().Trim(), " ")}\n")),
            string.Join(';', headers),
            payload);
    }

    /// <summary>The path as it was sent: nothing decoded, no dots resolved.</summary>
    public static string RawPath(HttpRequest request) =>
        request.HttpContext.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget.Split('?')[0];

    [GeneratedRegex(@"^\S+ Credential=(?<id>\w+)/(?<day>\d{8})/(?<region>[\w-]+)/(?<service>[\w-]+)/aws4_request, ?"
        + @"SignedHeaders=(?<headers>[a-z0-9;-]+), ?Signature=(?<signature>[0-9a-f]{64})$")]
    private static partial Regex Authorization();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();
}
