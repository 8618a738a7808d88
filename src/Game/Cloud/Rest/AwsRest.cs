using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Cloud;

/// <summary>
/// Reaches the same services as <see cref="AWSManager"/> with requests written by hand, for systems without the library's clients.
/// Its credentials come from the makers' API, and are never renewed. It logs nothing and tries nothing twice.
/// </summary>
public sealed partial class AwsRest : Singleton<AwsRest>
{
    public enum Database { NotDefined, Test, Live }

    const int RequestTimeOut = 300, LongestAnswer = 64 << 20;
    const string Json = "application/x-amz-json-1.0";

    RestKeys keys = new("", "", "");

    /// <summary>The side that the next set-up chooses.</summary>
    public bool isLiveEnvironment { get; set; } = true;
    public Database DB { get; private set; }

    ServiceSettings Settings => World.The<ServiceSettings>();
    string Region => DB == Database.Test ? Wire.TestRegion : Wire.LiveRegion;
    string NEWFBDatabaseURL => Settings.Address("api") + (DB == Database.Test ? Wire.Paths.TestApi : Wire.Paths.LiveApi);

    public void SetUpEnvironment(bool isLiveEnv, Action then)
    {
        DB = isLiveEnv ? Database.Live : Database.Test;
        FatchToken(then);
    }

    /// <summary>The server's time as it words it, or "-1".</summary>
    public void GetServerTime(Action<string> callback) =>
        this.Fetch(NEWFBDatabaseURL + Wire.Paths.TokenTime, outcome => callback(outcome.Answer?.Text ?? "-1"), RequestTimeOut);

    /// <summary>Trades a digest of pass phrase and time for credentials. Without them all stays as it is.</summary>
    void FatchToken(Action then) => GetServerTime(time =>
    {
        string body = $$"""{"key2":"{{Md5Sum($"{Settings["passPhrase"]},{time}")}}","key1":{{Quoted(time)}},"game":"Windling"}""";
        var (address, old) = (NEWFBDatabaseURL + Wire.Paths.Token, keys);
        Send(async cancel =>
        {
            if (!ServiceSettings.IsSafe(address)) throw new RefusedException("No API is set.");
            var content = new ByteArrayContent(Encoding.UTF8.GetBytes(body)) { Headers = { ContentType = new("application/json") } };
            var answer = await Web.Send(new(HttpMethod.Post, address) { Content = content }, cancel);
            return answer.Read(given => new RestKeys(
                given.GetProperty("AccessKeyId").ToString(),
                given.TryGetProperty("SecretKey", out var secret) ? secret.ToString() : old.Secret,
                given.TryGetProperty("SessionToken", out var token) ? token.ToString() : old.Token));
        }, outcome =>
        {
            keys = outcome.Answer ?? keys;
            then();
        }, RequestTimeOut);
    });

#pragma warning disable CA5351 // the makers' API asks for this digest
    public static string Md5Sum(string strToEncrypt) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(strToEncrypt)));
#pragma warning restore CA5351

    /// <summary>Calls back with an identity, or with false and an empty text.</summary>
    public void GetCognito(Action<bool, string>? callback) =>
        Exchange(IdentityRequest, answer => answer.Read(given => given.GetProperty("IdentityId").ToString()),
            id => callback?.Invoke(id != null, id ?? ""));

    SignedRequest IdentityRequest() => new("cognito-identity", Region, Settings.Address("identity", Region))
    {
        Method = HttpMethod.Post,
        Body = Encoding.UTF8.GetBytes($$"""{"IdentityPoolId": {{Quoted(Settings[DB == Database.Test ? "testPool" : "livePool"])}}}"""),
        Headers = [("x-amz-target", "com.amazonaws.cognito.identity.model.AWSCognitoIdentityService.GetId"), ("Content-Type", Json)],
        Device = World.The<DeviceKey>(),
    };

    /// <summary>Goes on after one attempt to get credentials, whatever has come of it.</summary>
    void SetUp(Action then)
    {
        if (DB == Database.NotDefined || keys.Token == "") SetUpEnvironment(isLiveEnvironment, then);
        else then();
    }

    /// <summary>Sends a signed request, and reads its answer off the game's thread. Ends with none if either fails.</summary>
    void Exchange<T>(Func<SignedRequest> compose, Func<WebAnswer, T> read, Action<T?> then) where T : class => SetUp(() =>
    {
        var (request, signer) = (compose(), keys);
        Send(async cancel => read(await Web.Send(request.Sign(signer, DateTime.UtcNow), cancel, LongestAnswer)),
            outcome => then(outcome.Answer), RequestTimeOut);
    });

    /// <summary>A text as a JSON string. Half a character, which JSON can't hold, becomes the replacement character.</summary>
    internal static string Quoted(string text) =>
        $"\"{JsonEncodedText.Encode(Encoding.UTF8.GetBytes(text), JavaScriptEncoder.UnsafeRelaxedJsonEscaping)}\"";
}
