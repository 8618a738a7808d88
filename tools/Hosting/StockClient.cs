using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Amazon.DynamoDBv2;
using Amazon.Runtime;
using Amazon.S3;
using Windlings.Rules;
using Windlings.Server.Frame;

namespace Windlings.Hosting;

/// <summary>The stock clients for tables and storage, in the hands of the maker or of a player who has no game.</summary>
public sealed class StockClient(string address, AWSCredentials credentials, string id = "")
{
    public static readonly HttpClient Http = new(new SocketsHttpHandler { UseProxy = false, AllowAutoRedirect = false });

    /// <summary>A player's identity.</summary>
    public string Id => id;

    public AmazonDynamoDBClient Tables => field ??= new(credentials, Aimed(new AmazonDynamoDBConfig()));
    public AmazonS3Client Storage => field ??= new(credentials, Aimed(new AmazonS3Config { ForcePathStyle = true }));

    public static StockClient Maker(TestServer server) =>
        new(server.Address, new BasicAWSCredentials(server.MakerKey.Id, server.MakerKey.Secret));

    /// <summary>A new player, or whoever says that an identity is theirs.</summary>
    public static async Task<StockClient> Player(TestServer server, string deviceKey, string? identity = null)
    {
        identity ??= (string)(await Ask("GetId", new() { ["IdentityPoolId"] = server.Get<Settings>().LivePool }))["IdentityId"]!;
        var key = (await Ask("GetCredentialsForIdentity", new() { ["IdentityId"] = identity }))["Credentials"]!;
        return new(server.Address, Session(key), identity);

        async Task<JsonNode> Ask(string operation, JsonObject body)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, server.Address) { Content = JsonContent.Create(body) };
            request.Headers.Add("X-Amz-Target", "AWSCognitoIdentityService." + operation);
            request.Headers.Add(Wire.DeviceKey, deviceKey);
            using var response = await Http.SendAsync(request);
            var answer = (await response.Content.ReadFromJsonAsync<JsonNode>())!;
            return response.IsSuccessStatusCode ? answer : throw new AmazonServiceException { ErrorCode = (string?)answer["__type"] };
        }
    }

    public static SessionAWSCredentials Session(JsonNode key) =>
        new((string)key["AccessKeyId"]!, (string)key["SecretKey"]!, (string)key["SessionToken"]!);

    T Aimed<T>(T config) where T : ClientConfig
    {
        config.ServiceURL = address;
        config.AuthenticationRegion = Wire.LiveRegion;
        config.MaxErrorRetry = 0;
        config.HttpClientFactory = new Direct();
        return config;
    }

    sealed class Direct : HttpClientFactory
    {
        public override HttpClient CreateHttpClient(IClientConfig clientConfig) => Http;
        public override bool UseSDKHttpClientCaching(IClientConfig clientConfig) => false;
        public override bool DisposeHttpClientsAfterUse(IClientConfig clientConfig) => false;
    }
}
