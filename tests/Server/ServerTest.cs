global using Row = System.Collections.Generic.Dictionary<string, Amazon.DynamoDBv2.Model.AttributeValue>;
using Amazon.Runtime;

namespace Windlings.Server.Tests;

/// <summary>Each test has a server of its own, which must log nothing whatever it is sent.</summary>
public abstract class ServerTest(Func<ServerOptions, ServerOptions>? change = null) : IDisposable
{
    protected const string Profiles = Wire.Tables.UserProfile;

    protected TestServer Server { get; } = new(change);
    protected StockClient Maker => field ??= StockClient.Maker(Server);
    protected static HttpClient Http => StockClient.Http;

    protected Task<StockClient> Player(string deviceKey, string? identity = null) => StockClient.Player(Server, deviceKey, identity);

    protected static Row Of(params (string Name, object Value)[] attributes) => attributes.ToDictionary(each => each.Name, each => each.Value switch
    {
        bool truth => new Amazon.DynamoDBv2.Model.AttributeValue { BOOL = truth },
        int number => new() { N = $"{number}" },
        var text => new() { S = (string)text },
    });

    protected static Task Update(StockClient client, string id, string expression, params (string, object)[] values) => client.Tables.UpdateItemAsync(new()
    {
        TableName = Profiles,
        Key = Of(("UniqueId", id)),
        UpdateExpression = expression,
        ExpressionAttributeValues = Of(values),
    });

    protected static async Task Refused(string code, Func<Task> request) =>
        Assert.Equal(code, (await Assert.ThrowsAnyAsync<AmazonServiceException>(request)).ErrorCode);

    public void Dispose()
    {
        Server.Dispose();
        Assert.Empty(Server.Faults);
        GC.SuppressFinalize(this);
    }
}
