using System.Net;
using System.Net.Http.Json;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;
using Amazon.Runtime.Internal.Auth;
using Windlings.Server.Frame;

namespace Windlings.Server.Tests;

public class SignatureTests : ServerTest
{
    const string ScanConstants = """{"TableName":"Windling_Constants"}""";

    static Task Scan(StockClient client) => client.Tables.ScanAsync(new ScanRequest(Wire.Tables.Constants));

    /// <summary>Signs a request by hand, to send it otherwise than the stock clients would.</summary>
    async Task<JsonNode> Send(
        AWSCredentials credentials, string service, string target, string body, int minutesAgo = 0, string? sent = null)
    {
        const string Names = "host;x-amz-date;x-amz-target";
        var key = credentials.GetCredentials();
        var at = DateTime.UtcNow.AddMinutes(-minutesAgo);
        string time = $"{at:yyyyMMdd'T'HHmmss'Z'}", hash = Convert.ToHexStringLower(AWS4Signer.ComputeHash(body));
        string host = new Uri(Server.Address).Authority;
        string canonical = $"POST\n/\n\nhost:{host}\nx-amz-date:{time}\nx-amz-target:{target}\n\n{Names}\n{hash}";

        using var request = new HttpRequestMessage(HttpMethod.Post, Server.Address) { Content = new StringContent(sent ?? body) };
        request.Headers.Add("X-Amz-Date", time);
        request.Headers.Add("X-Amz-Target", target);
        request.Headers.Add("X-Amz-Security-Token", key.Token);
        if (service != "")
            request.Headers.TryAddWithoutValidation(
                "Authorization", AWS4Signer.ComputeSignature(key, Wire.TestRegion, at, service, Names, canonical).ForAuthorizationHeader);
        using var answer = await Http.SendAsync(request);
        return (await answer.Content.ReadFromJsonAsync<JsonNode>())!;
    }

    [Theory]
    [InlineData("dynamodb", 10, ScanConstants, null)]
    [InlineData("dynamodb", 16, ScanConstants, "InvalidSignatureException")]
    [InlineData("dynamodb", -20, ScanConstants, "InvalidSignatureException")]
    [InlineData("dynamodb", 0, """{"TableName":"Windling_UserProfile"}""", "InvalidSignatureException")]
    [InlineData("s3", 0, ScanConstants, "IncompleteSignatureException")]
    [InlineData("", 0, ScanConstants, "MissingAuthenticationTokenException")]
    public async Task A_signature_must_be_fresh_and_for_this_very_request(string service, int minutesAgo, string sent, string? refusal)
    {
        var maker = new BasicAWSCredentials(Server.MakerKey.Id, Server.MakerKey.Secret);
        Assert.Equal(refusal, (string?)(await Send(maker, service, "DynamoDB_20120810.Scan", ScanConstants, minutesAgo, sent))["__type"]);
    }

    [Fact]
    public async Task A_key_cannot_be_made_up_altered_or_used_past_its_end()
    {
        StockClient ann = await Player("ann"), bob = await Player("bob");
        var key = Server.Get<Signing.Keys>().Issue(bob.Id);
        StockClient With(string id, string secret, string token) => new(Server.Address, new SessionAWSCredentials(id, secret, token));

        await Scan(With(key.Id, key.Secret, key.Token));
        await Refused("InvalidSignatureException", () => Scan(With(key.Id, key.Secret, key.Token.Replace(bob.Id, ann.Id))));
        await Refused("InvalidSignatureException", () => Scan(With(Server.MakerKey.Id, key.Secret, key.Token)));
        await Refused("UnrecognizedClientException", () => Scan(With(key.Id, key.Secret, "nonsense")));

        using var brief = new TestServer(options => options with { CredentialsLast = TimeSpan.Zero });
        await Refused("ExpiredTokenException", async () => await Scan(await StockClient.Player(brief, "key")));
    }

    /// <summary>Else a small request, which anybody can send, would become a text of hundreds of megabytes.</summary>
    [Fact]
    public async Task A_header_can_be_signed_only_once()
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, Server.Address + "/bucket/key");
        string time = $"{DateTime.UtcNow:yyyyMMdd'T'HHmmss'Z'}";
        request.Headers.Add("X-Amz-Date", time);
        request.Headers.TryAddWithoutValidation("Authorization", $"AWS4-HMAC-SHA256 Credential={Server.MakerKey.Id}/{time[..8]}"
            + $"/{Wire.LiveRegion}/s3/aws4_request, SignedHeaders=host;x-amz-date;x-amz-date, Signature={new string('0', 64)}");
        using var answer = await Http.SendAsync(request);
        Assert.Contains("AuthorizationHeaderMalformed", await answer.Content.ReadAsStringAsync());
    }

    [Fact]
    public async Task The_pass_phrase_buys_a_key_that_fetches_one_identity_and_acts_as_it()
    {
        var settings = Server.Get<Settings>();
        string api = Server.Address + "/razudor2/pnapi/", now = await Http.GetStringAsync(api + "api_t.php");
        Task<HttpResponseMessage> Ask(string phrase, string time) => Http.PostAsJsonAsync(api + "api_token.php", new
        {
            key2 = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{phrase},{time}"))),
            key1 = time,
            game = "Windling",
        });
        foreach (var (phrase, time) in new[] { ("a guess", now), (settings.PassPhrase, "-1"), (settings.PassPhrase, "1700000000") })
            Assert.Equal(HttpStatusCode.Forbidden, (await Ask(phrase, time)).StatusCode);

        var key = StockClient.Session((await (await Ask(settings.PassPhrase, now)).Content.ReadFromJsonAsync<JsonNode>())!);
        async Task<string> GetId() => (string)(await Send(key, "cognito-identity",
            "com.amazonaws.cognito.identity.model.AWSCognitoIdentityService.GetId",
            $$"""{"IdentityPoolId": "{{settings.TestPool}}"}"""))["IdentityId"]!;
        string identity = await GetId();
        Assert.StartsWith("ap-southeast-1:", identity);
        Assert.Equal(identity, await GetId());

        var player = new StockClient(Server.Address, key);
        await Update(player, identity, "SET Coins = :v", (":v", 1));
        await Refused("AccessDeniedException", async () => await Update(player, (await Player("ann")).Id, "SET Coins = :v", (":v", 1)));
    }
}
