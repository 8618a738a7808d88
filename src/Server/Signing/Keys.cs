using System.Security.Cryptography;
using System.Text;
using Microsoft.Extensions.Configuration;

namespace Windlings.Server.Signing;

/// <summary>Who has signed a request: the maker, or a player who acts as one identity.</summary>
public sealed record Caller(string? Identity)
{
    public static readonly Caller Maker = new(Identity: null);

    public bool IsMaker => Identity == null;
}

public sealed record Key(string Id, string Secret, string Token, DateTimeOffset Until)
{
    internal object AsSent => new { AccessKeyId = Id, SecretKey = Secret, SessionToken = Token, Expiration = Until.ToUnixTimeSeconds() };
}

/// <summary>
/// The maker's key, and the short-lived keys of players. Those are stored nowhere: the token says whose key it is and until when,
/// and the secret is derived from the token, so that a changed token fits no signature.
/// </summary>
public sealed class Keys
{
    const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ234567";

    readonly byte[] master;
    readonly TimeSpan life;

    public Keys(ServerFolder folder, ServerOptions options)
    {
        life = options.CredentialsLast;
        master = Encoding.ASCII.GetBytes(folder.Secret("secret"));

        using var file = new ConfigurationManager();
        file.AddIniFile(folder.Kept("credentials", () => $"""
            [default]
            aws_access_key_id = {RandomNumberGenerator.GetString(Letters, 20)}
            aws_secret_access_key = {RandomNumberGenerator.GetString(Letters, 40)}

            """));
        Maker = (file["default:aws_access_key_id"], file["default:aws_secret_access_key"]) is ({ Length: > 0 } id, { Length: > 0 } secret)
            ? new(id, secret, "", DateTimeOffset.MaxValue)
            : throw new InvalidDataException($"{folder.PathOf("credentials")} holds no key. Remove it, and a new one is made.");
    }

    public Key Maker { get; }

    public Key Issue(string identity)
    {
        var until = DateTimeOffset.UtcNow + life;
        string id = RandomNumberGenerator.GetString(Letters, 20), token = $"{until.ToUnixTimeSeconds()}/{identity}";
        return new(id, SecretOf(id, token), token, until);
    }

    /// <summary>What a request claims to be signed with. It is true only if the signature fits this key's secret.</summary>
    public (Key Key, Caller Caller)? Claimed(string id, string token) =>
        id == Maker.Id ? (Maker, Caller.Maker)
        : token.Split('/') is [var end, var identity] && uint.TryParse(end, out uint seconds)
            ? (new(id, SecretOf(id, token), token, DateTimeOffset.FromUnixTimeSeconds(seconds)), new(identity))
            : null;

    string SecretOf(string id, string token) => Convert.ToHexString(HMACSHA256.HashData(master, Encoding.UTF8.GetBytes($"{id}/{token}")));
}
