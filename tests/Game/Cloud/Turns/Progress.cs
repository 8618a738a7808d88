using Windlings.Game.Profile;
using Windlings.Server.Tables;

namespace Windlings.Tests.Game.Turns;

/// <summary>What must never go: levels and looks, of a record or of a row.</summary>
sealed record Progress(int[] Levels, string[] Looks)
{
    static readonly string[] Names =
    [
        "LastUnlockLevel", "LastUnlockLevelEnemy", "LastUnlockLevelSlippery", "LastUnlockLevelTrap", "LastUnlockLevelHard",
        "LastUnlockLevelClassicBonus",
    ];

    public static Progress Of(UserProfileData record) => new(
        [
            record._LastUnlockLevel, record._LastUnlockLevelEnemy, record._LastUnlockLevelSlippery, record._LastUnlockLevelTrap,
            record._LastUnlockLevelHard, record._LastUnlockLevelClassicBonus,
        ],
        AllLooks(record.Enabled));

    public static Progress Of(Item row) => new(
        [.. Names.Select(name => int.Parse(row.GetValueOrDefault(name)?.N ?? "1", null))],
        AllLooks(kind => row.GetValueOrDefault($"{kind}s")?.S?.Split(',') ?? []));

    static string[] AllLooks(Func<LookKind, IEnumerable<string>> owned) =>
        [.. Enum.GetValues<LookKind>().SelectMany(kind => owned(kind).Where(id => id != "").Select(id => $"{kind}{id}"))];

    public Progress With(Progress? other) => other == null ? this
        : new([.. Levels.Zip(other.Levels, Math.Max)], [.. Looks.Union(other.Looks)]);

    /// <summary>What the other has and this has not; empty if there is nothing.</summary>
    public string Lacks(Progress other) => string.Join(", ",
        Names.Index().Where(name => Levels[name.Index] < other.Levels[name.Index])
            .Select(name => $"{name.Item} {Levels[name.Index]} instead of {other.Levels[name.Index]}")
            .Concat(other.Looks.Except(Looks)));
}
