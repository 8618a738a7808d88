using System.Text;
using Microsoft.AspNetCore.Http;
using Windlings.Game;
using Windlings.Game.Cloud;
using Windlings.Game.Profile;
using Windlings.Hosting;
using Windlings.Rules;
using Windlings.Server.Signing;

namespace Windlings.Tests.Game;

public sealed class RestTests : IDisposable
{
    readonly TestServer server = new();
    readonly TestGame game;

    /// <summary>Without consent nothing else in the game talks to the server.</summary>
    public RestTests() => game = new(outside: new Outside().Setting("server", server.Address), agreed: false);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    static AwsRest Rest => AwsRest.Instance;

    T Answer<T>(Action<Action<T>> ask)
    {
        List<T> heard = [];
        game.Do(() => ask(heard.Add));
        game.Pass(.2);
        return Assert.Single(heard);
    }

    [Fact]
    public void A_row_is_written_and_found_under_an_identity_from_the_makers_token()
    {
        game.Do(() => Rest.isLiveEnvironment = false);
        var cloud = game.Ask(() => AWSManager.Instance);
        Assert.Equal(RequestStatus.Success, Answer<RequestStatus>(cloud.FetchUserCognitoIdForWindows));
        AttributeField id = new("UniqueId", game.Ask(() => cloud.UniqueId)), coins = new("Coins", "21", DataType.Number);
        Assert.StartsWith("ap-southeast-1:", id.fieldValue);

        const string Table = Wire.Tables.UserProfile;
        Assert.True(Answer<bool>(then => cloud.InsertDataFromAWSPHP(Table, [id, coins, new("Name", "%41+\"ü\"")], then)));
        Assert.True(Answer<bool>(then => cloud.UpdateDataFromAWSPHP(Table, [id], [coins], UpdateExpressionType.ADD, then)));
        Assert.False(Answer<bool>(then => cloud.InsertDataFromAWSPHP(Table, [new("UniqueId", "somebody else")], then)));
        var row = Assert.Single(Answer<IReadOnlyList<CloudRow>?>(then =>
            cloud.QueryDataFromAWSPHP(Table, [new("UniqueId", id.fieldValue)], (rows, _) => then(rows)))!);
        Assert.Equal(("42", 42, "A \"ü\""), (row.Text("Coins"), row.Number("Coins"), row.Text("Name")));
        Assert.Equal((1, 1), (server.Count("/razudor2/pnapi/api_t.php"), server.Count("/razudor2/pnapi/api_token.php")));
    }

    [Fact]
    public void Bodies_are_written_to_the_letter_and_a_set_up_that_fails_is_tried_for_each_request()
    {
        List<string> bodies = [];
        server.Intercept = async http =>
        {
            if (http.Request.Method == "POST") bodies.Add(await new StreamReader(http.Request.Body).ReadToEndAsync());
            http.Response.StatusCode = 500;
            return true;
        };
        Item a = new("a", "x", "S"), b = new("b", "5", "N", conditionExpression.GreaterThen), yes = new("c", "True", "BOOL");
        Assert.False(Answer<bool>(then => Rest.InsertReq("T", [a, yes], then)));
        Assert.False(Answer<bool>(then => Rest.UpdateReq("T", [a], [b, yes], AWSUpdateType.set, then)));
        Assert.False(Answer<bool>(then => Rest.QuaryReq("T", [a, b], "p", "i", (success, _) => then(success))));
        Assert.False(Answer<bool>(then => Rest.ScanReq("T", [b], (success, _) => then(success))));
        string token = $$"""{"key2":"{{AwsRest.Md5Sum("Seven seeds ride the west wind,-1")}}","key1":"-1","game":"Windling"}""";
        Assert.Equal(
        [
            token, """{"TableName":"T","Item":{"a":{ "S":"x"},"c":{ "BOOL":true}}}""",
            token, """{"TableName":"T","Key":{"a":{ "S":"x"}},"ExpressionAttributeNames":{"#b":"b","#c":"c"},""" +
                """ "ExpressionAttributeValues":{":b":{ "N":"5"},":c":{ "BOOL":true}},"UpdateExpression":"set #b = :b,#c = :c"}"""[1..],
            token, """{"TableName":"T","IndexName":"i","ProjectionExpression":"p","KeyConditionExpression":"a = :v_id0 and b > :v_id1",""" +
                """ "ExpressionAttributeValues":{ ":v_id0":{ "S":"x"},":v_id1":{ "N":"5"} }}"""[1..],
            token, """{"TableName":"T","ExpressionAttributeValues":{ ":b":{ "N":"5"}},"FilterExpression":"b > :b"}""",
        ], bodies);
    }

    [Fact]
    public void With_the_makers_key_objects_are_put_whole_and_in_chunks_and_fetched_again()
    {
        Key key = server.MakerKey;
        server.Intercept = async http =>
        {
            if (!http.Request.Path.Value!.EndsWith(Wire.Paths.Token, StringComparison.Ordinal)) return false;
            await http.Response.WriteAsync($$"""{"AccessKeyId":"{{key.Id}}","SecretKey":"{{key.Secret}}","SessionToken":"any"}""");
            return true;
        };
        Assert.True(Answer<bool>(then => Rest.PutS3Object("windlings", "p1/p2/a b", "grüß", (success, _) => then(success))));
        Assert.True(Answer<bool>(then => Rest.PutS3ObjectChunked("windlings", "long", "abc", (success, _) => then(success))));
        Assert.Equal("grüß", Get("windlings/p1/p2", "a b"));
        Assert.Equal(string.Concat(Enumerable.Repeat("abc\n", 256 * 66)), Get("windlings", "long"));
        Assert.Contains("<Key>long</Key>", Answer<string>(then => Rest.ListS3Object("windlings", (_, listing) => then(listing))));

        string Get(string bucket, string name) =>
            Encoding.UTF8.GetString(Answer<byte[]>(then => Rest.GetS3Object(bucket, name, (_, bytes) => then(bytes))));
    }
}
