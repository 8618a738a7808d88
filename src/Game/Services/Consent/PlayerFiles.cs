using System.Text.RegularExpressions;
using Windlings.Game.Ads;
using Windlings.Game.Cloud;

namespace Windlings.Game.Services;

/// <summary>
/// All that the game stores in its data folder, beside the preferences. An erasure takes these and nothing else: the folder may be any,
/// and "Services.json" and "RemoteValues.json" were written by a person.
/// </summary>
public static partial class PlayerFiles
{
    static readonly string[] Files =
    [
        "UserData.xml", "AchievementData.xml", "CategoryLevelData.xml", "DownloadData.xml", "RemoteConfigData.json",
        ReportsFile.FileName, CoinRequests.FbData_XML_Name, ShareScreen.FileName,
    ];

    /// <summary>With all that lies below them.</summary>
    static readonly string[] Folders =
    [
        "LevelData/", "WeeklyLevel/LevelData/", "Multiplayer/LevelData/", "CategoryIcon/", "ZipDataCsv/", "Update/",
        "NativeShareBanners/", AbsentPlayers.Folder, NativeShareController.Folder, SpotAdController.Folder,
    ];

    /// <summary>The name of a folder ends with "/".</summary>
    public static bool Contains(string name) =>
        Files.Contains(name) || ForOneServer().IsMatch(name) || Levels().IsMatch(name)
        || Folders.Any(folder => Begins(name, folder) || name.EndsWith('/') && Begins(folder, name));

    static bool Begins(string name, string start) => name.StartsWith(start, StringComparison.Ordinal);

    /// <summary>Device key and login, with or without a server's suffix.</summary>
    [GeneratedRegex(@"^(DeviceKey|Login)\.txt(-[0-9a-f]{8}|-[0-9a-f]{32})?$")]
    private static partial Regex ForOneServer();

    [GeneratedRegex(@"^Levels(-(Enemy|Hard|Slippery|Trap))?/(Level-\d+(-[hb])?\.xml)?$")]
    private static partial Regex Levels();
}
