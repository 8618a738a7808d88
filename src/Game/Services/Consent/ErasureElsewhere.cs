using System.Text;
using System.Text.Json.Nodes;
using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Rules;

namespace Windlings.Game.Services;

/// <summary>
/// Other servers where this machine has played keep a row of its player, too. A request for erasure goes to all of them, each with the key
/// that it knows. One that doesn't answer can't be asked again after the wipe, so nothing is promised for them.
/// </summary>
static class ErasureElsewhere
{
    /// <param name="end">When the rows shall go; none withdraws the request.</param>
    public static void Ask(Behaviour owner, DateTime? end)
    {
        var world = owner.World;
        string pool = $"CognitoIdentity:{world.The<ServiceSettings>()["livePool"]}";
        foreach (var (address, names) in world.The<PerServer>().Others)
        {
            string own = Stored(pool), row = Stored(FacebookManager.Left) == "" ? Stored("UserUniqueId") : own;
            if (own == "" || row == "" || !ServiceSettings.IsSafe(address)) continue;
            var key = new DeviceKey(world.The<DataFolder>(), names[DeviceKey.FileName]);
            owner.Send(async cancel =>
            {
                var keys = await CloudIdentity.FetchKeys(address, own, key, cancel);
                return (await Web.Send(Request(address, row, end).Sign(keys, DateTime.UtcNow), cancel)).Read(_ => true);
            }, _ => { });

            string Stored(string name) => world.The<Preferences>().GetString(names[name]);
        }
    }

    static SignedRequest Request(string address, string row, DateTime? end)
    {
        var key = new JsonObject { ["Unique_Id"] = Text(row) };
        if (end is { } time)
        {
            key["GameName"] = Text(GDPRController.GameName);
            key["Delete_Time"] = Text(Erasure.TableTime(time));
        }
        var body = new JsonObject { ["TableName"] = Wire.Tables.DeleteRequests, [end == null ? "Key" : "Item"] = key };
        return SignedRequest.ToTables(address, Wire.LiveRegion, end == null ? "DeleteItem" : "PutItem", Encoding.UTF8.GetBytes(body.ToJsonString()));

        static JsonObject Text(string text) => new() { ["S"] = text };
    }
}
