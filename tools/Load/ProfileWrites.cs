using System.Diagnostics;
using Amazon.DynamoDBv2.Model;
using Windlings.Hosting;
using Windlings.Rules;

namespace Windlings.Load;

/// <summary>Players who upload their progress again and again: signed, through the game's client, in a row of the game's size.</summary>
sealed class ProfileWrites(TestServer server, StockClient[] players)
{
    static readonly string[] Names = [.. Enumerable.Range(0, 34).Select(number => $"Attribute{number}")];
    static readonly string Expression = "SET " + string.Join(',', Names.Select(name => $"{name} = :{name}"));

    public static async Task<ProfileWrites> Of(TestServer server, int players) =>
        new(server, await Task.WhenAll(Enumerable.Range(0, players).Select(number => StockClient.Player(server, $"key {number}"))));

    /// <summary>Writes a second, and the milliseconds within which half and 99 of 100 were answered.</summary>
    /// <param name="perSecond">None: each player sends again as soon as it has its answer.</param>
    public async Task<(double Rate, double Half, double Most)> Run(int seconds, int? perSecond)
    {
        var watch = Stopwatch.StartNew();
        double[] waits = [.. (await Task.WhenAll(players.Select(Play))).SelectMany(own => own).Order()];
        return (waits.Length / watch.Elapsed.TotalSeconds, 1000 * waits[waits.Length / 2], 1000 * waits[waits.Length * 99 / 100]);

        async Task<List<double>> Play(StockClient player, int number)
        {
            List<double> own = [];
            while (true)
            {
                // A write that can't leave on time has waited since it was due: a slow server mustn't slow its own test down.
                double now = watch.Elapsed.TotalSeconds, due = (double)(own.Count * players.Length + number) / perSecond ?? now;
                if (Math.Max(due, now) >= seconds && own.Count > 0) break;
                if (due > now) await Task.Delay(TimeSpan.FromSeconds(due - now));
                await player.Tables.UpdateItemAsync(Upload(player, own.Count));
                own.Add(watch.Elapsed.TotalSeconds - due);
            }
            return server.Row(player.Id)![Names[^1]].N == $"{own.Count - 1}" ? own : throw new InvalidDataException("A write is lost.");
        }
    }

    static UpdateItemRequest Upload(StockClient player, int value) => new()
    {
        TableName = Wire.Tables.UserProfile,
        Key = new() { ["UniqueId"] = new(player.Id) },
        UpdateExpression = Expression,
        ExpressionAttributeValues = Names.ToDictionary(name => ":" + name, _ => new AttributeValue { N = $"{value}" }),
    };
}
