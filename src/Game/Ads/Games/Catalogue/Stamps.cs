using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>For one kind of picture: the stamp that each game's row had when its picture was fetched. Read at first use.</summary>
sealed class Stamps(string file)
{
    OrderedDictionary<string, string> All => field ??= Read();

    public string this[string GameId] => All.GetValueOrDefault(GameId, "");

    /// <summary>Stored at once: however the game ends, no picture is fetched twice.</summary>
    public void Note(SpotAdDetails row)
    {
        All[row.GameId] = row.UpdateDateAndTime;
        Save();
    }

    /// <summary>Notes those that have no stamp yet.</summary>
    public void Seed(IEnumerable<SpotAdDetails> rows)
    {
        foreach (var row in rows) All.TryAdd(row.GameId, row.UpdateDateAndTime);
        Save();
    }

    void Save() => StoredFiles.Save(file, string.Concat(All.Select(stamp => $"{stamp.Key};{stamp.Value},")));

    OrderedDictionary<string, string> Read()
    {
        var stamps = new OrderedDictionary<string, string>();
        foreach (var piece in SpotAdController.ReadStored(file)?.Split(',') ?? [])
            if (piece.Split(';') is [var id, var stamp, ..]) stamps.TryAdd(id, stamp);
        return stamps;
    }
}
