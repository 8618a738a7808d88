using Windlings.Engine;
using Windlings.Game.Cloud;

namespace Windlings.Game.Ads;

/// <summary>The games' pictures: fetched two at a time, stored, and fetched again when their row has another stamp.</summary>
public sealed partial class SpotAdController
{
    const double Pace = 2;

    readonly Shelf icons = new("SpotAdIcons", "Icon"), banners = new("SpotAdBannerGoogle", "Banner");
    readonly Shelf roundIcons = new("RoundIcon", "RoundIcon", TellsRefusal: false);
    readonly Shelf landscapes = new("LandscapeBanner", "LandscapeIcon", TellsRefusal: false);
    readonly Stamps iconStamps = new(Folder + "SpotAdDateAndTime_Icon.csv"), bannerStamps = new(Folder + "SpotAdDateAndTime_Banner.csv");
    readonly HashSet<string> DownloadedIconList_Child = [];
    bool RequiredToDownloadLandscapeIcon;

    public bool IsSpotAdLandscapeIconAvailable { get; private set; }

    DataFolder Files => World.The<DataFolder>();

    /// <summary>One kind of picture: its folder in the bucket, and that on the device.</summary>
    sealed record Shelf(string InBucket, string OnDevice, bool TellsRefusal = true)
    {
        /// <summary>The names that were fetched or found in this run.</summary>
        public HashSet<string> Present { get; } = [];

        public string File(string name) => $"{Folder}{OnDevice}/{name}";
    }

    // ---------- stamps ----------

    /// <summary>Once ever: pictures that are older than the stamps count as current.</summary>
    void DateAndTimePatch()
    {
        iconStamps.Seed(SpotAdDataList);
        bannerStamps.Seed(SpotAdDataList);
    }

    // ---------- fetching ----------

    IEnumerator<Wait> DownloadSpotAdsIcons(string[] ids) =>
        Paced(ids, icons, iconStamps, row => row.IconName, stamp => stamp.Trim(), name =>
        {
            if (SpotAdDataList.Any(row => row.IconName == name && row.IsForChildren)) DownloadedIconList_Child.Add(name);
            CheckAllIconAndBannerDownloaded();
        });

    IEnumerator<Wait> DownloadSpotAdsBanner(string[] ids) =>
        Paced(ids, banners, bannerStamps, row => row.BannerName, stamp => stamp, _ => CheckAllIconAndBannerDownloaded());

    /// <summary>Asks for some games' pictures. It waits before every other one that must be fetched, and never for an answer.</summary>
    /// <param name="compared">What counts of a stamp.</param>
    IEnumerator<Wait> Paced(
        string[] ids, Shelf shelf, Stamps stamps,
        Func<SpotAdDetails, string> pictureOf, Func<string, string> compared, Action<string> present)
    {
        foreach (var (place, id) in ids.Index())
        {
            if (Row(id.Trim()) is not { } row) continue;
            string name = pictureOf(row);
            var owner = SpotAdDataList.First(first => pictureOf(first) == name);       // another list may be in hand when it arrives
            bool changed = row.UpdateDateAndTime == "" || compared(stamps[row.GameId]) != compared(row.UpdateDateAndTime);
            if (place % 2 == 0 && (changed || !Files.Has(shelf.File(name)))) yield return Pace;
            Serve(shelf, name, changed, fetched =>
            {
                if (fetched) stamps.Note(owner);
                present(name);
            });
        }
    }

    public void DownloadRoundIcon(string IconName) =>
        Serve(roundIcons, IconName, RequiredToDownload, _ => CheckAllIconAndBannerDownloaded());

    public IEnumerator<Wait> DownloadSpotAdsLandscapeIcons(string PriorityId)
    {
        foreach (var (place, id) in PriorityId.Split(';').Index())
        {
            if (place % 2 == 0) yield return Pace;
            if (Row(id.Trim()) is { } row)
                Serve(landscapes, LandscapeName(row.IconName), RequiredToDownloadLandscapeIcon, _ => CheckAllLandscapeIconDownloade());
        }
    }

    void CheckAllLandscapeIconDownloade()
    {
        if (landscapes.Present.Count != Awaited(PriorityDataParent)) return;
        IsSpotAdLandscapeIconAvailable = true;
        Preferences.SetString("SpotAdLandscapeLastUpdateDate", version);
    }

    /// <param name="present">Hears that the picture is on the device, and whether it had to be fetched.</param>
    void Serve(Shelf shelf, string name, bool changed, Action<bool> present)
    {
        if (!changed && Files.Has(shelf.File(name))) Shelve(fetched: false);
        else Download(shelf.InBucket, name, data => Compute(() => Stored(data), Store), shelf.TellsRefusal);

        void Store(Outcome<byte[]> stored)
        {
            if (stored.Succeeded)
            {
                Files.Write(shelf.File(name), stored.Answer);
                Shelve(fetched: true);
            }
            else World.Log($"{name} is dropped: {stored.Failure.Message}");
        }

        void Shelve(bool fetched)
        {
            shelf.Present.Add(name);
            present(fetched);
        }
    }

    /// <summary>The bytes to store of a download, which is refused unless it can be shown.</summary>
    static byte[] Stored(byte[] data)
    {
        GamePicture.Decode(data).Dispose();
        return StoredPictures.Reversed(data);
    }

    // ---------- showing: each gives none where there is no file ----------

    public GamePicture? LoadSpotAdIcon(string IconName) => GamePicture.Stored(Files, icons.File(IconName));
    public GamePicture? LoadSpotAdBanner(string BannerName) => GamePicture.Stored(Files, banners.File(BannerName));
    public GamePicture? LoadSpotAdLandScapeIcon(string IconName) => GamePicture.Stored(Files, landscapes.File(LandscapeName(IconName)));
    public GamePicture? LoadSpotAdRoundIcon(string IconName) =>
        IsSpotAdAvailable ? LoadSpotAdIcon(IconName) : LoadSpotAdIcon_Resource(IconName);
    public static GamePicture? LoadSpotAdIcon_Resource(string IconName) => GamePicture.Packaged($"Icons/{IconName.Split('.')[0]}");

    static string LandscapeName(string icon) => icon.Replace(".png", ".jpg", StringComparison.Ordinal);
}
