using Windlings.Server.Frame;
using Windlings.Server.Identity;
using Windlings.Server.Signing;
using Windlings.Server.Storage;
using Windlings.Server.Tables;

namespace Windlings.Hosting;

// What the maker can see and do, without the way over the network. The server must be running; it may be stalled.
public sealed partial class TestServer
{
    public Key MakerKey => Get<Keys>().Maker;

    /// <summary>A player's profile. Its values are read as in <c>row["CoinBalance"].N</c>.</summary>
    public Item? Row(string identity) => Run(sql => sql.Get(Table.Profiles, identity));

    public List<Item> Rows(string table) => Run(sql => sql.Walk(Table.Named(table)).ToList());

    /// <summary>Sets these attributes in the row whose key is among them, and makes that row if need be.</summary>
    public void Set(string table, Item attributes) => Run(sql =>
    {
        var (hash, range) = Table.Named(table).KeyOf(attributes);
        var row = sql.Get(Table.Named(table), hash, range) ?? [];
        foreach (var (name, value) in attributes) row[name] = value;
        sql.Put(Table.Named(table), row);
        return row;
    });

    public void Grant(string identity, int coins) =>
        Set(Table.Profiles.Name, new() { ["UniqueId"] = identity, ["CoinsToAdd"] = (decimal)coins });

    /// <summary>As if the device with this key had signed in to that account.</summary>
    public void Prove(string deviceKey, string account) =>
        Get<Database>().Run(sql => sql.Prove(Devices.WithKey(deviceKey), account)).GetAwaiter().GetResult();

    public void PutObject(string bucket, string key, byte[] bytes) =>
        Task.Run(() => Get<Objects>().Put(bucket, key, new MemoryStream(bytes))).GetAwaiter().GetResult();

    T Run<T>(Func<Sql, T> work) => Task.Run(() => Get<Database>().Run(work)).GetAwaiter().GetResult();
}
