using SkiaSharp;
using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;

namespace Windlings.Game.Challenges;

/// <summary>Knows where the week's document and picture are. Weeks 1 and 2 come with the game; later ones are installed.</summary>
public sealed class WeeklyChallengeDownloadHandler : Singleton<WeeklyChallengeDownloadHandler>
{
    public const int PackagedWeeks = 2;

    /// <summary>A file of the data folder, or else of the package. Empty until a week has been found.</summary>
    public string xmlPath { get; private set; } = "";
    public string imagePath { get; private set; } = "";

    static int Week => WeeklySchedule.Instance.Week.Number;

    protected override void OnCreated() => Run(Start());

    IEnumerator<Wait> Start()
    {
        if (Week <= PackagedWeeks) DataLoad();
        yield return 5;
        yield return Until(() => AWSManager.Instance.isAWSAvailable);
        yield return 2;
        DataLoad();
    }

    /// <summary>Finds the current week, and removes the one before last. If it isn't installed, the paths stay as they are.</summary>
    public void DataLoad()
    {
        if (Week <= PackagedWeeks) LoadDataFromResources();
        else
        {
            LoadDataFromPersistancePath();
            DeleteComplete(Week - 2);
        }
    }

    public void LoadDataFromResources() => xmlPath = imagePath = $"WeeklyLevel/{Week}/{Week}";

    public void LoadDataFromPersistancePath()
    {
        if (ContentFolder.Weeks.Names.FirstOrDefault(name => name.TryParseInt(0) == Week) is not { } folder) return;
        foreach (var file in ContentFolder.Weeks.FilesOf(folder))
        {
            if (file.Split('/') is not [_, _, _, var name]) continue;
            if (name.Contains(".xml")) xmlPath = file;
            if (name.Contains(".jpg") || name.Contains(".png")) imagePath = file;
        }
        if (xmlPath == "" || imagePath == "") World.Log("No Proper data found");
    }

    /// <summary>What stands at one of the two paths; none if nothing does.</summary>
    public byte[]? Read(string path) =>
        path == "" ? null : World.The<DataFolder>().ReadBytes(path) ?? (Package.Has(path) ? Package.Bytes(path) : null);

    /// <summary>The week's picture, read anew at each call. None if it is missing or is no picture.</summary>
    public SKImage? LoadSpriteFromWeekly() => StoredPictures.Decode(Read(imagePath));

    public bool IsLevelDownloaded(int challengeNo) => challengeNo <= PackagedWeeks || ContentFolder.Weeks.Has($"{challengeNo}");

    public void DeleteComplete(int challengeNo) => ContentFolder.Weeks.Delete($"{challengeNo}");

    /// <summary>Installs an archive with a folder for each week.</summary>
    public void DownloadResponse(byte[] data, string fileName) =>
        this.Unpack(fileName, data, files => ContentFolder.Weeks.Install(files ?? []));

    public void DownloadResponseOfPlayAsset(IReadOnlyList<PackedFile> pack) => ContentFolder.Weeks.InstallAssets(pack);
}
