using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Amazon.Runtime;
using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Cloud;

/// <summary>
/// This device's identity in one pool, and the short-lived credentials that go with it. The clients read the credentials on other
/// threads; all else happens on the game's.
/// </summary>
/// <param name="refused">The service gives no credentials for the identity that is cached.</param>
sealed class CloudIdentity(Behaviour owner, string pool, string region, Action refused) : AWSCredentials
{
    static readonly TimeSpan Margin = TimeSpan.FromMinutes(5);

    sealed record Grant(string Identity, ImmutableCredentials Keys, DateTimeOffset Ends);

    readonly List<Action<bool>> awaitingId = [], awaitingKeys = [];
    volatile Grant? held;
    bool isDoubted, isNew;

    public string Region => region;

    Preferences Preferences => owner.World.The<Preferences>();
    string Stored => owner.World.The<PerServer>()[$"CognitoIdentity:{pool}"];

    /// <summary>Empty until one has been obtained.</summary>
    public string CachedId => Preferences.GetString(Stored);

    public void Clear() => Preferences.DeleteKey(Stored);

    /// <summary>A service has refused the credentials, so the next request fetches new ones.</summary>
    public void Doubt() => isDoubted = true;

    public override ImmutableCredentials GetCredentials() => held!.Keys;

    /// <summary>Makes sure that an identity is cached.</summary>
    public void ObtainId(Action<bool> then)
    {
        if (CachedId != "") then(true);
        else Ask(awaitingId, then, "GetId", new() { ["IdentityPoolId"] = pool }, answer => Text(answer, "IdentityId"),
            id =>
            {
                Preferences.SetString(Stored, id);
                isNew = true;
            });
    }

    /// <summary>Makes sure that credentials are held and will last for a while. Services go by real time, not by the game's.</summary>
    public void ObtainCredentials(Action<bool> then) => ObtainId(obtained =>
    {
        string id = CachedId;
        if (!obtained) then(false);
        else if (!isDoubted && held?.Identity == id && held.Ends - DateTimeOffset.UtcNow > Margin) then(true);
        else Ask(awaitingKeys, then, "GetCredentialsForIdentity", new() { ["IdentityId"] = id }, answer => ReadGrant(id, answer),
            grant => (held, isDoubted) = (grant, false));
    });

    /// <summary>For a request to a server that the game isn't set to just now.</summary>
    public static async Task<RestKeys> FetchKeys(string address, string id, DeviceKey key, CancellationToken cancel)
    {
        var answer = await Web.Send(Request(address, "GetCredentialsForIdentity", new() { ["IdentityId"] = id }, key), cancel);
        var keys = answer.Read(given => ReadGrant(id, given)).Keys;
        return new(keys.AccessKey, keys.SecretKey, keys.Token);
    }

    static Grant ReadGrant(string id, JsonElement answer)
    {
        var given = answer.GetProperty("Credentials");
        return new(id, new(Text(given, "AccessKeyId"), Text(given, "SecretKey"), Text(given, "SessionToken")),
            DateTimeOffset.FromUnixTimeSeconds((long)given.GetProperty("Expiration").GetDouble()));
    }

    static string Text(JsonElement holder, string name) =>
        holder.GetProperty(name).GetString() is { Length: > 0 } text ? text : throw new RefusedException($"{name} is empty.");

    /// <summary>One request serves all who ask while it is under way, or the device would be given several identities.</summary>
    void Ask<T>(
        List<Action<bool>> waiting, Action<bool> then, string operation, JsonObject question, Func<JsonElement, T> read, Action<T> keep)
    {
        waiting.Add(then);
        if (waiting.Count > 1) return;
        string? address = owner.World.The<ServiceSettings>().Address("identity", region);
        var key = owner.World.The<DeviceKey>();
        owner.Send(async cancel => Checked(await Web.Send(Request(address, operation, question, key), cancel)).Read(read), outcome =>
        {
            if (outcome.Succeeded) keep(outcome.Answer);
            waiting.ForEach(waiter => owner.HandIn(() => waiter(outcome.Succeeded)));
            waiting.Clear();

            // An identity that is refused right after it was given out is kept: a faulty service would be asked for new ones without end.
            if (outcome.Failure?.InnerException is UnauthorizedAccessException && CachedId != "" && !isNew) refused();
        });
    }

    /// <summary>Marks a refusal by the service itself, since a proxy on the way may answer with an error, too.</summary>
    static WebAnswer Checked(WebAnswer answer) =>
        answer.IsOk || !answer.Text.Contains("NotAuthorizedException") && !answer.Text.Contains("ResourceNotFoundException")
            ? answer
            : throw new RefusedException("The identity isn't this device's.", new UnauthorizedAccessException());

    static HttpRequestMessage Request(string? address, string operation, JsonObject question, DeviceKey key) =>
        new(HttpMethod.Post, $"{address ?? throw new RefusedException("No identity service is set.")}/")
        {
            Headers = { { "X-Amz-Target", $"AWSCognitoIdentityService.{operation}" }, { Wire.DeviceKey, key.Read() } },
            Content = new ByteArrayContent(Encoding.UTF8.GetBytes(question.ToJsonString()))
            {
                Headers = { ContentType = new("application/x-amz-json-1.1") },
            },
        };
}
