using Windlings.Game.Profile;

namespace Windlings.Game.Ads;

/// <summary>For one kind of picture: the stamp that each game's row had when its picture was fetched. Read at first use.</summary>
sealed class Stamps(string file)
{
    bool changed;

    OrderedDictionary<string, string> All => field ??= Read();

    public string this[string GameId] => All.GetValueOrDefault(GameId, "");

    public void Note(SpotAdDetails row) => (All[row.GameId], changed) = (row.UpdateDateAndTime, true);

    /// <summary>Notes those that have no stamp yet.</summary>
    public void Seed(IEnumerable<SpotAdDetails> rows)
    {
        foreach (var row in rows) All.TryAdd(row.GameId, row.UpdateDateAndTime);
        changed = true;
    }

    public void Save()
    {
        if (changed) StoredFiles.Save(file, string.Concat(All.Select(stamp => $"{stamp.Key};{stamp.Value},")));
        changed = false;
    }

    OrderedDictionary<string, string> Read()
    {
        var stamps = new OrderedDictionary<string, string>();
        foreach (var piece in SpotAdController.ReadStored(file)?.Split(',') ?? [])
            if (piece.Split(';') is [var id, var stamp, ..]) stamps.TryAdd(id, stamp);
        return stamps;
    }
}
