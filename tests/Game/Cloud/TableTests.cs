using System.Globalization;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Windlings.Game;
using Windlings.Game.Cloud;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Hosting;
using Windlings.Rules;

namespace Windlings.Tests.Game;

public sealed class TableTests : IDisposable
{
    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    static AWSManager Cloud => AWSManager.Instance;

    [Fact]
    public void Without_a_server_identity_and_tables_are_silent_and_storage_is_the_package()
    {
        using var game = new TestGame();
        game.Pass(3);
        List<string> heard = [];
        game.Do(() =>
        {
            Cloud.ScanDataFromAWS(Wire.Tables.Constants, null, (_, _) => heard.Add("scan"));
            Cloud.DeleteRecordFrom_DeleteReqTable(_ => heard.Add("delete"));
            Cloud.DownSpotAdLoadDataFromS3("ads", "SpotAdCsv", "list.csv", (status, _) => heard.Add($"ads {status}"));
        });
        game.Online = false;
        game.Do(() => Cloud.DownLoadDataFromS3("windlings", "../../Settings", "Services.json",
            (status, _) => heard.Add($"beside {status}")));
        game.Pass(.1);
        game.Do(() => Cloud.ListDataFromS3("no bucket", "", (status, listing) => heard.Add($"listed {status} {listing!.Keys.Count}")));
        game.Pass(1);
        Assert.Equal(["ads -1", "beside 0", "listed 1 0"], heard);
        Assert.Equal((true, "", GameUser.Live),
            game.Ask(() => (Cloud.isAWSAvailable, Cloud.UniqueId, IpAddressManager.Instance.gameUserType)));
    }

    [Fact]
    public void An_in_house_device_takes_the_test_pool()
    {
        using var device = new CloudDevice(server, new Outside().Setting("inHouse", "127.0.0.1"));
        Assert.StartsWith("ap-southeast-1:", device.Id);
        Assert.Equal((50, 1), device.There);
    }

    [Fact]
    public void A_service_that_gives_out_no_identity_is_not_asked_without_end()
    {
        using var device = new CloudDevice(server, new Outside().Setting("livePool", "us-west-2:nobody's"));
        Assert.Equal("", device.Id);
        Assert.InRange(server.Count("GetId"), 1, 5);
    }

    [Fact]
    public void The_clock_counts_time_away_and_ignores_the_systems_setting()
    {
        using var game = new TestGame();
        var before = game.Ask(() => IpAddressManager.Instance.newServerTime);
        game.SetClock(TimeSpan.FromDays(2));
        game.Leave(TimeSpan.FromSeconds(600));
        Assert.Equal(before.AddSeconds(600), game.Ask(() => IpAddressManager.Instance.GetCurrentServerTime()));
    }

    [Theory]
    [InlineData("us-west-2:5f1c7a52-8d3e-4b69-9a41-c07e2d6b18f3", 5)]
    [InlineData("ap-southeast-1:b84e09d7-36a1-4c25-8f70-1d9a5e3c62b4", 4)]
    public void An_identity_can_be_told_from_its_display_form(string id, int last)
    {
        using var game = new TestGame();
        string shown = game.Ask(() => PlayerId.GetEncryptedUniqueId(id));
        Assert.Equal((last, id), (shown.Split('-')[^1].Length, PlayerId.GetDecryptedUniqueId(shown)));
        Assert.Equal((shown, id[^17..]), (game.Ask(() => PlayerId.GetEncryptedUniqueId(id)), PlayerId.GetShortUniqueId(id)));
    }

    [Theory]
    [InlineData("", "rows false, rows true")]
    [InlineData("fails", "rows false, none true")]
    [InlineData("offline", "rows false")]
    public void A_long_result_comes_page_by_page(string then, string pages)
    {
        using var device = new CloudDevice(server);
        foreach (int i in Enumerable.Range(0, 5))
            server.Set(Wire.Tables.Constants, new() { ["ConstantName"] = $"long {i}", ["ConstantValue"] = new string('x', 300_000) });
        List<string> heard = [];
        device.Do(() => Cloud.ScanDataFromAWS(Wire.Tables.Constants, null, (rows, completed) =>
        {
            heard.Add($"{(rows == null ? "none" : "rows")} {completed}".ToLowerInvariant());
            if (then == "fails") server.Drop("Scan");
            device.Game.Online = then != "offline";
        }));
        Assert.Equal(pages, string.Join(", ", heard));
    }

    [Fact]
    public void A_result_that_never_ends_is_none()
    {
        using var device = new CloudDevice(server);
        server.Intercept = async http =>
        {
            if (http.Is("Scan")) await http.Response.WriteAsync("""{"Items":[],"LastEvaluatedKey":{"ConstantName":{"S":"again"}}}""");
            return http.Is("Scan");
        };
        List<bool> heard = [];
        device.Do(() => Cloud.ScanDataFromAWS(Wire.Tables.Constants, null, (rows, completed) => heard.Add(rows == null && completed)));
        Assert.Equal([.. Enumerable.Repeat(false, 19), true], heard);
    }

    [Fact]
    public void Records_become_the_services_expressions_and_malformed_ones_are_refused_at_once()
    {
        using var device = new CloudDevice(server);
        List<string?> sent = [];
        server.Intercept = async http =>
        {
            if (!http.Is("UpdateItem") && !http.Is("Scan")) return false;
            http.Request.EnableBuffering();
            var body = (await JsonNode.ParseAsync(http.Request.Body))!;
            http.Request.Body.Position = 0;
            sent.Add((string?)(body["UpdateExpression"] ?? body["FilterExpression"]));
            return false;
        };
        AttributeField[] key = [new("UniqueId", device.Id)];
        AttributeField[] more = [new("CoinBalance", "5", DataType.Number), new("b", "1", DataType.Number)];
        device.Do(() => Cloud.UpdateDataInAWS(Wire.Tables.UserProfile, key, more, UpdateExpressionType.ADD));
        device.Do(() => Cloud.ScanDataFromAWS(Wire.Tables.Constants,
            [new("a", "x"), new("b", "1", DataType.Number, conditionExpression.GreaterThen)], null));
        device.Do(() =>
        {
            Assert.Throws<FormatException>(() => Cloud.InsertDataInAWS("T", [new("a", "1", DataType.Boolean)]));
            Assert.Throws<ArgumentException>(() => Cloud.QueryDataFromAWS("T", [new("a", "1"), new("a", "2")], null));
        });
        Assert.Equal(["ADD CoinBalance :CoinBalance,b :b", "a = :a AND b > :b"], sent);
        Assert.Equal(55, device.There.Coins);
    }

    /// <summary>To a machine whose clock is half an hour slow a server that goes right seems to go ahead.</summary>
    [Fact]
    public void A_request_that_is_refused_for_a_wrong_clock_is_signed_again_with_the_servers_time()
    {
        using var device = new CloudDevice(server);
        List<bool> areRight = [];
        server.Intercept = async http =>
        {
            if (!http.Is("UpdateItem")) return false;
            var now = DateTimeOffset.UtcNow.AddMinutes(30);
            var signed = DateTimeOffset.ParseExact(http.Request.Headers["X-Amz-Date"]!, "yyyyMMdd'T'HHmmss'Z'", null, DateTimeStyles.AssumeUniversal);
            bool isRight = (now - signed).Duration() < TimeSpan.FromMinutes(15);
            areRight.Add(isRight);
            http.Response.Headers.Date = $"{now:R}";
            http.Response.StatusCode = isRight ? StatusCodes.Status200OK : StatusCodes.Status400BadRequest;
            await http.Response.WriteAsync(isRight ? "{}" : """{"__type":"InvalidSignatureException","message":"Signature expired"}""");
            return true;
        };
        device.Reach(2);
        Assert.Equal([false, true], areRight);
    }

    [Fact]
    public void Credentials_are_renewed_before_they_end()
    {
        using var brief = new TestServer(options => options with { CredentialsLast = TimeSpan.FromMinutes(4) });
        using CloudDevice device = new(server), renewing = new(brief);
        int before = brief.Count("GetCredentialsForIdentity");
        device.Reach(2);
        renewing.Reach(2);
        Assert.Equal((1, before + 1), (server.Count("GetCredentialsForIdentity"), brief.Count("GetCredentialsForIdentity")));
    }

    [Fact]
    public void An_erasure_is_requested_and_cancelled_and_the_choice_about_advertisements_is_noted()
    {
        using var device = new CloudDevice(server);
        List<RequestStatus> heard = [];
        device.Do(() =>
        {
            GDPRController.Instance.UserGDPR_Data.ads_personalized_status = false;
            Cloud.UpdatePersonalizeData();
            Cloud.UpdateDeleteReqData_Userprofile(true, "200", "100", heard.Add);
            Cloud.UpdateDeleteReqData_DeleteTable("2040-01-08 11:59:00", heard.Add);
        });
        var (row, request) = (device.Row, Assert.Single(server.Rows(Wire.Tables.DeleteRequests)));
        Assert.Equal((false, true), (row["ads_personalized_status"].BOOL, row["delete_request_status"].BOOL));
        Assert.Equal(("200", "100"), (row["delete_request_timestamp"].S, row["delete_request_current_timestamp"].S));
        Assert.Equal((device.Id, "Windlings", "2040-01-08 11:59:00"),
            (request["Unique_Id"].S, request["GameName"].S, request["Delete_Time"].S));

        device.Do(() => Cloud.DeleteRecordFrom_DeleteReqTable(heard.Add));
        Assert.Empty(server.Rows(Wire.Tables.DeleteRequests));
        server.Stop();
        device.Do(() => Cloud.DeleteRecordFrom_DeleteReqTable(heard.Add));
        Assert.Equal([RequestStatus.Success, RequestStatus.Success, RequestStatus.Success, RequestStatus.Exception], heard);
    }

    [Fact]
    public void The_first_letter_arrives_also_if_the_server_was_away_at_the_consent()
    {
        server.Stop();
        using var device = new CloudDevice(server);
        server.Start();
        bool? sent = null;
        device.Do(() => DataBaseManager.Instance.SendSupportDataToAWS("a@example.org", "Help!", "Coins", success => sent = success));
        Assert.Equal((true, device.Id), (sent, Assert.Single(server.Rows(Wire.Tables.SupportData))["Unique_Id"].S));
    }

    [Fact]
    public void Letters_reach_the_makers()
    {
        using var device = new CloudDevice(server);
        device.Game.SetClock(new DateTime(2030, 1, 2, 15, 5, 9) - device.Game.World.UtcNow);
        bool? sent = null;
        device.Do(() =>
        {
            DataBaseManager.Instance.SendSupportDataToAWS("a+b@example.org", "Help!", "Coins", success => sent = success);
            DataBaseManager.Instance.SendFeedbackDataToAWS("", "Lovely", "Anna");
            DataBaseManager.Instance.SubmitUserQuery("a@example.org", "Idea", "More ice & snow");
        });
        var letter = Assert.Single(server.Rows(Wire.Tables.SupportData));
        Assert.Equal((true, "2030-01-02 03:05:09", "a+b@example.org", "50"),
            (sent, letter["RegisterDate"].S, letter["Email"].S, letter["Coins"].S));
        var feedback = server.Rows(Wire.Tables.FeedbackData);
        Assert.Equal(["Lovely", "a@example.org ## Idea ## More ice & snow"], feedback.Select(row => row["Comment"].S).Order());
        Assert.DoesNotContain(feedback, row => row.ContainsKey("Mail"));
    }
}
