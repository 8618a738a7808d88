using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.WebUtilities;
using Windlings.Server.Identity;
using Windlings.Server.Signing;
using Windlings.Server.Tables;

namespace Windlings.Server.Api;

/// <summary>Small requests: the caller's address, the time, keys for a game without the identity service, reviews.</summary>
sealed class MakerApi : IService
{
    sealed record TokenRequest(string Key1 = "", string Key2 = "", string Game = "");

    public void Map(WebApplication app)
    {
        var settings = app.Services.GetRequiredService<Settings>();

        app.MapGet(Wire.Paths.MyIp, (HttpContext http) => $"{http.Connection.RemoteIpAddress}");
        app.MapGet(Wire.Paths.ServerTime, Now);
        app.MapPost(Wire.Paths.Review, Review);
        foreach (var (path, pool) in new[] { (Wire.Paths.LiveApi, settings.LivePool), (Wire.Paths.TestApi, settings.TestPool) })
        {
            app.MapGet(path + Wire.Paths.TokenTime, () => $"{DateTimeOffset.UtcNow.ToUnixTimeSeconds()}");
            app.MapPost(path + Wire.Paths.Token, async (HttpContext http, Keys keys) =>
                KnowsPhrase(await http.Body(), settings.PassPhrase)
                    ? Results.Json(keys.Issue(IdentityService.Draw(pool)).AsSent, JsonProtocol.Json)
                    : Results.Json(new { error = "The digest is wrong or stale." }, statusCode: 403));
        }
    }

    static string Now(TimeProvider time) => $"{time.GetUtcNow():yyyy-MM-dd HH:mm:ss}";

    /// <summary>"key1" is a time that was told lately, "key2" the digest of the pass phrase and that time.</summary>
    static bool KnowsPhrase(byte[] body, string phrase)
    {
        try
        {
            var request = JsonSerializer.Deserialize<TokenRequest>(body, JsonSerializerOptions.Web);
            if (request is not (var time, { } digest, "Windling") || !uint.TryParse(time, out uint told)) return false;
            string right = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{phrase},{time}")));
            return Signature.IsFresh(DateTimeOffset.FromUnixTimeSeconds(told))
                && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(right), Encoding.UTF8.GetBytes(digest));
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>A review names no player. It lies with the feedback, where the maker reads it.</summary>
    static async Task<IResult> Review(HttpContext http, Database database, TimeProvider time, Growth growth)
    {
        byte[] body = await http.Body();
        var form = QueryHelpers.ParseQuery(Encoding.UTF8.GetString(body));
        if (!form.ContainsKey("Comment")) return Results.BadRequest();
        if (!growth.Allows(Table.Feedback.Name, http.Sender(), body.Length + 500)) return Results.StatusCode(429);

        var review = new Item
        {
            ["Unique_Id"] = $"review:{Guid.NewGuid()}",
            ["RegisterDate"] = Now(time),
        };
        foreach (string name in (string[])["AppVersion", "OS", "platform", "Model", "isPaying", "Comment", "appname"])
            review[name] = form.GetValueOrDefault(name).ToString();
        await database.Run(sql => sql.Put(Table.Feedback, review));
        return Results.Ok();
    }
}
