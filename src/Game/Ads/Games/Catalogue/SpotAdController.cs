using System.Buffers.Text;
using System.Text;
using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Profile;
using Windlings.Game.Services;

namespace Windlings.Game.Ads;

/// <summary>
/// Our other games. One list comes with the game; the server's takes its place once all its pictures are on the device.
/// This game's own row in the server's list says which games are shown, and in which order.
/// </summary>
public sealed partial class SpotAdController : Singleton<SpotAdController>
{
    public const string PackageId = "example.windlings", Folder = "SpotAdData/", FileName = "SpotAd_GameDetails.csv";
    public const string CacheFile = Folder + "CSV/" + FileName;

    /// <summary>What the server's version is taken for until it has told one, and that of a device that has completed none.</summary>
    const string FirstVersion = "2020-07-04 06:51:46", NoVersion = "2020-07-04 06:54:46";
    const int LargestList = 1 << 20;

    readonly List<SpotAdDetails> parents = [], children = [];
    string[] PriorityDataParent = [], PriorityDataChild = [];
    bool RequiredToDownload, IsListFill;

    /// <summary>The rows of the server's list.</summary>
    public IReadOnlyList<SpotAdDetails> SpotAdDataList { get; private set; } = [];

    /// <summary>The rows of the built-in list.</summary>
    public IReadOnlyList<SpotAdDetails> SpotAdDataList_Local { get; private set; } = [];

    /// <summary>The games to show to everyone, and to children. Each is filled once a run.</summary>
    public IReadOnlyList<SpotAdDetails> ParentGameList => parents;
    public IReadOnlyList<SpotAdDetails> ChildGameList => children;

    /// <summary>All icons and banners of both lists are there.</summary>
    public bool IsSpotAdAvailable { get; private set; }
    public bool IsKidsIconDownloaded { get; private set; }

    /// <summary>The menu may show one of the games.</summary>
    public bool IsSpotAdShow { get; private set; }

    /// <summary>The campaign that store links name.</summary>
    public string ReferalShuffix { get; private set; } = "";

    /// <summary>This game's id in the Windows store, if it has one.</summary>
    public string? WindowsAppId { get; init; }

    /// <summary>There are games to show, or more than before.</summary>
    public Signal<bool> SpotAdStart { get; } = new();

    Preferences Preferences => World.The<Preferences>();
    string ServerVersion => Preferences.GetString("SpotAdDataUpdate", FirstVersion);

    /// <summary>What the server's version was when the list in hand was asked for. A newer one may have been told since.</summary>
    string version = NoVersion;

    bool HasPlayedEnough => SessionManager.Instance.Sessions >= Preferences.GetInt("SpotAd_Download_Start_SessionCount", 3);
    bool IsWanted => HasPlayedEnough || Preferences.GetInt("MoreGamesOpen") == 1;

    protected override void OnStarted()
    {
        if (IsFirstTime("SpotAdDataReset")) Preferences.DeleteKey("SpotAdDataUpdateDate");
        CSVReading_Offline(Package.Text(FileName));
        LoadSpotAd();
        if (Preferences.GetInt("KidsIconDownloade") == 0 && !MoreGamesMainMenu.RemembersChildren) Call(ShowButtonCall, .3);
    }

    bool IsFirstTime(string key)
    {
        if (Preferences.GetInt(key) != 0) return false;
        Preferences.SetInt(key, 1);
        return true;
    }

    void ShowButtonCall()
    {
        IsSpotAdShow = true;
        SpotAdStart.Raise(true);
    }

    // ---------- the list ----------

    /// <summary>Loads the server's list and its pictures, if the player has agreed and knows the game. Several loads may overlap.</summary>
    public void LoadSpotAd()
    {
        if (!GDPRController.Instance.HasAgreed || !IsWanted) return;
        IsSpotAdAvailable = false;
        Call(LoadSpotAdData, .5);
    }

    void LoadSpotAdData()
    {
        string asked = ServerVersion;
        RequiredToDownload = asked.Trim() != Preferences.GetString("SpotAdDataUpdateDate", NoVersion).Trim();
        if (!RequiredToDownload && ReadStored(CacheFile) is { } cached) Take(cached, asked);
        else Download("SpotAdCsv", FileName, data => DownloadCSVResponse(data, asked));
    }

    void Take(string csv, string asked)
    {
        version = asked;
        Run(CSVReading(csv));
    }

    /// <summary>None if it is missing, damaged or out of reach: all that is stored here can be fetched again.</summary>
    internal static string? ReadStored(string file)
    {
        try { return StoredFiles.Load(file, Deciphered, isEncrypted: false); }
        catch (StorageException) { return null; }

        // Unlike the player's files these were never plain, so one that looks plain is damaged.
        static string Deciphered(string text) =>
            Base64.IsValid(text) ? DataEncryptor.Instance.Decrypt(text) : throw new FormatException("It isn't enciphered.");
    }

    void DownloadCSVResponse(byte[] data, string asked)
    {
        if (data.Length > LargestList)
        {
            World.Log($"{FileName} is dropped: It has more than 1 MB.");
            return;
        }
        string csv = Encoding.UTF8.GetString(data).TrimStart('\uFEFF');
        StoredFiles.Save(CacheFile, csv);
        Take(csv, asked);
    }

    void Download(string folder, string file, Action<byte[]> arrived, bool tellsRefusal = true)
    {
        bool inHouse = IpAddressManager.Instance.gameUserType == GameUser.Local;
        string bucket = World.The<ServiceSettings>()[inHouse ? "testAdBucket" : "liveAdBucket"];
        AWSManager.Instance.DownSpotAdLoadDataFromS3(bucket, folder, file, (status, result) =>
        {
            if (status == 1) arrived(result!.Bytes);
            else if (tellsRefusal && result is { IsRefusal: true })
                World.Log($"Errro in download./..==Purpose===={result.Error}===={file}");
        });
    }

    void CSVReading_Offline(string csv)
    {
        SpotAdDetails[] rows = [.. SpotAdDetails.ReadBuiltIn(csv)];
        ReferalShuffix = rows.LastOrDefault()?.ReferalShuffix ?? "";
        SpotAdDataList_Local = [.. rows.Where(row => row.IsForThisPlatform && IsAnotherGame(row)).DistinctBy(row => row.GameId)];
    }

    /// <summary>Reads the server's list, and asks for its pictures: first those that the window without banners can show.</summary>
    IEnumerator<Wait> CSVReading(string csv)
    {
        SpotAdDetails[] rows = [.. SpotAdDetails.Read(csv)];
        SpotAdDataList = [.. rows.Where(row => row.IsForThisPlatform && IsSafe(row)).DistinctBy(row => row.GameId)];
        if (rows.Length == 0) yield break;
        if (rows.LastOrDefault(row => row.PackageName == PackageId) is { } own)
        {
            PriorityDataParent = own.GameDispalyPriorityParent.Split(';');
            PriorityDataChild = own.GameDispalyPriorityChild.Split(';');
            ReferalShuffix = own.ReferalShuffix;
        }
        PriorityDataParent = Known(PriorityDataParent, SpotAdDataList.Where(IsAnotherGame));
        PriorityDataChild = Known(PriorityDataChild, SpotAdDataList);
        if (IsFirstTime("DateAndTimePatch")) DateAndTimePatch();

        if (!IsWanted) yield break;
        yield return Run(DownloadSpotAdsIcons(PriorityDataChild));
        if (!HasPlayedEnough) yield break;
        yield return Run(DownloadSpotAdsIcons(PriorityDataParent));
        yield return Run(DownloadSpotAdsBanner(PriorityDataParent));
        yield return Run(DownloadSpotAdsBanner(PriorityDataChild));
    }

    bool IsAnotherGame(SpotAdDetails row) => row.PackageName != PackageId && row.WindowAppId != WindowsAppId;

    bool IsSafe(SpotAdDetails row)
    {
        if (!row.HasPlainNames) World.Log($"The game {row.GameId} is dropped: The names of its pictures are no plain file names.");
        return row.HasPlainNames;
    }

    /// <summary>The ids that have a row. They count only in capitals.</summary>
    static string[] Known(string[] ids, IEnumerable<SpotAdDetails> rows)
    {
        var known = rows.Select(row => row.GameId.ToUpperInvariant()).ToHashSet();
        return [.. ids.Where(known.Contains)];
    }

    public SpotAdDetails? Row(string GameId) => SpotAdDataList.FirstOrDefault(row => row.GameId == GameId);

    IEnumerable<SpotAdDetails> Rows(string[] ids) => ids.Select(Row).OfType<SpotAdDetails>().Where(row => row.PackageName != PackageId);

    // ---------- when it is complete ----------

    /// <summary>An empty list still waits for one picture, so a catalogue with only one list is never shown.</summary>
    static int Awaited(string[] ids) => Math.Max(1, ids.Length);

    void CheckAllIconAndBannerDownloaded()
    {
        if (DownloadedIconList_Child.Count == Awaited(PriorityDataChild))
        {
            if (!IsKidsIconDownloaded) FillChildren();
            IsKidsIconDownloaded = true;
            Preferences.SetInt("KidsIconDownloade", 1);
            Complete();
        }
        int all = Awaited(PriorityDataParent) + Awaited(PriorityDataChild);
        if (icons.Present.Count != all || banners.Present.Count != all) return;
        if (!IsListFill)
        {
            parents.AddRange(Rows(PriorityDataParent));
            FillChildren();
            RequiredToDownloadLandscapeIcon = Preferences.GetString("SpotAdLandscapeLastUpdateDate", NoVersion) != version;
        }
        IsListFill = IsSpotAdAvailable = true;
        Complete();
    }

    void FillChildren() => children.AddRange([.. Rows(PriorityDataChild).ExceptBy(children.Select(row => row.GameId), row => row.GameId)]);

    /// <summary>The next start reads the stored list instead of the server's.</summary>
    void Complete()
    {
        Preferences.SetString("SpotAdDataUpdateDate", version);
        ShowButtonCall();
    }
}
