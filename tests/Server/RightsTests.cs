using Amazon.DynamoDBv2.Model;

namespace Windlings.Server.Tests;

public class RightsTests : ServerTest
{
    const string Denied = "AccessDeniedException";

    static Task<QueryResponse> Find(StockClient client, string name, string value) => client.Tables.QueryAsync(new(Profiles)
    {
        IndexName = name == "UniqueId" ? null : name + "-index",
        KeyConditionExpression = $"{name} = :v",
        ExpressionAttributeValues = Of((":v", value)),
    });

    static Task Link(StockClient client, string id, string account) => Update(client, id, "SET FacebookId = :v", (":v", account));

    [Fact]
    public async Task An_identity_belongs_to_the_first_key_that_names_it()
    {
        string drawn = (await Player("own")).Id, unknown = $"us-west-2:{Guid.NewGuid()}";
        await Player("own", unknown);
        foreach (string identity in new[] { drawn, unknown })
        {
            await Player("own", identity);
            await Refused("NotAuthorizedException", () => Player("other", identity));
            await Refused("NotAuthorizedException", () => Player("", identity));
        }
        await Refused("ValidationException", () => Player("own", "IsEnableFacebook"));
    }

    [Fact]
    public async Task A_player_reaches_nothing_of_another_and_only_adds_letters()
    {
        StockClient ann = await Player("ann"), bob = await Player("bob");
        await Link(ann, ann.Id, Wire.NoAccount);
        var letter = Of(("Unique_Id", bob.Id), ("RegisterDate", "today"));
        await bob.Tables.PutItemAsync(Wire.Tables.SupportData, letter);

        foreach (var request in new Func<Task>[]
        {
            () => Find(bob, "UniqueId", ann.Id),
            () => Find(bob, "FacebookId", Wire.NoAccount),
            () => bob.Tables.ScanAsync(new ScanRequest(Profiles)),
            () => bob.Tables.GetItemAsync(Profiles, Of(("UniqueId", ann.Id))),
            () => bob.Tables.PutItemAsync(Profiles, Of(("UniqueId", ann.Id))),
            () => bob.Tables.DeleteItemAsync(Profiles, Of(("UniqueId", ann.Id))),
            () => Update(bob, ann.Id, "SET Coins = :v", (":v", 0)),
            () => bob.Tables.PutItemAsync(Wire.Tables.DeleteRequests, Of(("Unique_Id", ann.Id))),
            () => bob.Tables.PutItemAsync(Wire.Tables.Constants, Of(("ConstantName", bob.Id))),
            () => bob.Tables.PutItemAsync(Wire.Tables.Reports, Of(("Unique_Id", bob.Id), ("Received", "today"))),
            () => ann.Tables.PutItemAsync(Wire.Tables.SupportData, letter),
            () => bob.Tables.GetItemAsync(Wire.Tables.SupportData, letter),
            () => bob.Tables.DeleteItemAsync(Wire.Tables.SupportData, letter),
        })
            await Refused(Denied, request);
    }

    [Fact]
    public async Task An_account_is_written_and_opens_its_row_only_on_a_device_that_has_proved_it()
    {
        StockClient home = await Player("home"), away = await Player("away");
        await Refused(Denied, () => Link(home, home.Id, "77"));
        await Refused(Denied, () => home.Tables.PutItemAsync(Profiles, Of(("UniqueId", home.Id), ("Apple_Id", "77"))));
        Server.Prove("home", "77");
        await Link(home, home.Id, "77");
        await Refused(Denied, () => Find(away, "FacebookId", "77"));

        Server.Prove("away", "77");
        Assert.Equal(home.Id, (await Find(away, "FacebookId", "77")).Items.Single()["UniqueId"].S);
        await Update(away, home.Id, "SET Coins = :v", (":v", 3));
        await away.Tables.PutItemAsync(Wire.Tables.DeleteRequests, Of(("Unique_Id", home.Id)));
        Assert.Equal("3", (await Find(home, "UniqueId", home.Id)).Items.Single()["Coins"].N);

        await Link(Maker, home.Id, "88");
        await Link(home, home.Id, "88");        // it is there already
        await Refused(Denied, () => Find(away, "UniqueId", home.Id));
    }

    [Fact]
    public async Task Those_without_a_key_prove_nothing_for_each_other()
    {
        Server.Prove("", "77");
        var player = await Player("");
        await Refused(Denied, () => Find(player, "FacebookId", "77"));
    }
}
