using System.Text;
using Windlings.Engine;

namespace Windlings.Game.Ads;

/// <summary>One game: a row of the catalogue.</summary>
public sealed record SpotAdDetails(
    string GameId, string GameName, string IconName, string BannerName, string IOSAppId, string WindowAppId, string PackageName)
{
    const int LeastFields = 11, LongestName = 200;

    /// <summary>In this game's own row: the ids of the games to show, in their order, with ";" between them.</summary>
    public string GameDispalyPriorityParent { get; init; } = "";
    public string GameDispalyPriorityChild { get; init; } = "";

    public string Plateform { get; init; } = "";
    public string GameType { get; init; } = "";

    /// <summary>In this game's own row: the campaign that its store links name.</summary>
    public string ReferalShuffix { get; init; } = "";

    /// <summary>The version of its pictures, only ever compared. Empty if the row has none.</summary>
    public string UpdateDateAndTime { get; init; } = "";

    public bool IsForThisPlatform => Plateform.Contains("GOOGLE", StringComparison.Ordinal);
    public bool IsForChildren => GameType == "KIDS";

    /// <summary>The names of its pictures come from outside and become paths.</summary>
    public bool HasPlainNames => IsFileName(IconName) && IsFileName(BannerName);

    /// <summary>The rows of the server's list.</summary>
    public static IEnumerable<SpotAdDetails> Read(string csv) => Lines(csv).Select(fields =>
        Row(fields, platformAt: 9) with { GameDispalyPriorityParent = fields[7], GameDispalyPriorityChild = fields[8] });

    /// <summary>The rows of the built-in list, which lacks the two columns of priorities.</summary>
    public static IEnumerable<SpotAdDetails> ReadBuiltIn(string csv) => Lines(csv).Select(fields => Row(fields, platformAt: 7));

    static IEnumerable<string[]> Lines(string csv) =>
        csv.Split('\n').Skip(1).Select(line => line.Split(',')).Where(fields => fields.Length >= LeastFields);

    static SpotAdDetails Row(string[] fields, int platformAt) =>
        new(fields[0].Trim(), fields[1], fields[2], fields[3], fields[4].Trim(), fields[5].Trim(), fields[6].Trim())
        {
            Plateform = fields[platformAt].ToUpperInvariant(),
            GameType = fields[platformAt + 1].ToUpperInvariant(),
            ReferalShuffix = fields.ElementAtOrDefault(platformAt + 2)?.ToUpperInvariant() ?? "",
            UpdateDateAndTime = fields.ElementAtOrDefault(platformAt + 9) is { } stamp && !string.IsNullOrWhiteSpace(stamp) ? stamp : "",
        };

    static bool IsFileName(string name) =>
        DataFolder.IsPlainName(name) && Encoding.UTF8.GetByteCount(name) <= LongestName;
}
