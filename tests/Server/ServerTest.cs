global using Row = System.Collections.Generic.Dictionary<string, Amazon.DynamoDBv2.Model.AttributeValue>;
using System.Net;
using System.Text.Json.Nodes;
using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;
using Duende.IdentityModel.OidcClient;
using Windlings.Server.Frame;

namespace Windlings.Server.Tests;

/// <summary>Each test has a server of its own, which must log nothing whatever it is sent.</summary>
public abstract class ServerTest : IDisposable
{
    protected const string Profiles = Wire.Tables.UserProfile;

    protected ServerTest(Func<ServerOptions, ServerOptions>? change = null, params IService[] more) =>
        Server = new(options => (change?.Invoke(options) ?? options) with { Time = Clock }, more);

    protected TurnedClock Clock { get; } = new();
    protected TestServer Server { get; }
    protected StockClient Maker => field ??= StockClient.Maker(Server);
    protected static HttpClient Http => StockClient.Http;

    protected Task<StockClient> Player(string deviceKey, string? identity = null) => StockClient.Player(Server, deviceKey, identity);

    protected static Row Of(params (string Name, object Value)[] all) => all.ToDictionary(each => each.Name, each => each.Value switch
    {
        bool truth => new AttributeValue { BOOL = truth },
        int number => new() { N = $"{number}" },
        var text => new() { S = (string)text },
    });

    protected static Task Update(StockClient client, string id, string expression, params (string, object)[] values) =>
        client.Tables.UpdateItemAsync(new()
        {
            TableName = Profiles,
            Key = Of(("UniqueId", id)),
            UpdateExpression = expression,
            ExpressionAttributeValues = Of(values),
        });

    protected OidcClient OpenId(string back = "http://127.0.0.1:1/", string client = "windlings") => new(new()
    {
        Authority = Server.Address,
        ClientId = client,
        RedirectUri = back,
        Scope = "openid " + Wire.PublicProfile,
        HttpClientFactory = _ => new(new SocketsHttpHandler { UseProxy = false }),
    });

    /// <summary>The whole way through the page, and the token that it ends with.</summary>
    protected async Task<string> SignIn(string name, string password = "open sesame")
    {
        var client = OpenId();
        var state = await client.PrepareLoginAsync();
        using var answer = await Browser.Submit(state.StartUrl, name, password);
        var result = await client.ProcessResponseAsync(answer.Headers.Location!.Query, state);
        Assert.Null(result.Error);
        return result.AccessToken;
    }

    /// <summary>None if the token is refused.</summary>
    protected async Task<(string Id, string Name)?> Me(string token, string deviceKey)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, Server.Address + "/me");
        request.Headers.Authorization = new("Bearer", token);
        request.Headers.Add(Wire.DeviceKey, deviceKey);
        using var answer = await Http.SendAsync(request);
        if (answer.StatusCode == HttpStatusCode.Unauthorized) return null;
        var me = JsonNode.Parse(await answer.Content.ReadAsStringAsync())!;
        return ((string)me["id"]!, (string)me["name"]!);
    }

    protected async Task<HttpStatusCode> Report(string deviceKey, string body)
    {
        using var content = new StringContent(body) { Headers = { { Wire.DeviceKey, deviceKey } } };
        using var answer = await Http.PostAsync(Server.Address + "/reports", content);
        return answer.StatusCode;
    }

    /// <summary>As if this address had stored as much of a kind as it may.</summary>
    protected void UseUp(string kind)
    {
        while (Server.Get<Growth>().Allows(kind, "127.0.0.1", 100)) { }
    }

    protected static async Task Refused(string code, Func<Task> request) =>
        Assert.Equal(code, (await Assert.ThrowsAnyAsync<AmazonServiceException>(request)).ErrorCode);

    public void Dispose()
    {
        Server.Dispose();
        Assert.Empty(Server.Faults);
        GC.SuppressFinalize(this);
    }
}
