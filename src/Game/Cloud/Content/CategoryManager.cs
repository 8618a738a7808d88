using System.Text;
using System.Xml.Linq;
using Windlings.Engine;
using Windlings.Game.Frame;
using Windlings.Game.Profile;

namespace Windlings.Game.Cloud;

/// <summary>Keeps the list of categories and installs what it is handed: their list, icons, archives, asset packs and updates.</summary>
public sealed partial class CategoryManager : Singleton<CategoryManager>
{
    internal const string Lists = "ZipDataCsv";
    const double LongestDownload = 150;

    bool doneUpdate;

    public IReadOnlyList<MainCategoryDownloadedDataList> inGameCategoryDataList { get; init; } = [];

    /// <summary>Those of the game, then those of the stored list.</summary>
    public List<MainCategoryDownloadedDataList> _MainCategoryDownloadedDataList { get; } = [];

    /// <summary>An asset pack is on its way.</summary>
    public bool IsDownloadRunning { get; private set; }

    DataFolder Data => World.The<DataFolder>();

    protected override void OnCreated()
    {
        _MainCategoryDownloadedDataList.AddRange(inGameCategoryDataList);
        Call(StoreLevelXMLDataIntoList, 1);
    }

    // ---------- the list ----------

    /// <summary>The first category of an id wins. One that makes no sense ends the list.</summary>
    public void StoreLevelXMLDataIntoList()
    {
        var stored = StoredFiles.Load($"{Lists}/Category.xml", XDocument.Parse)?.Descendants("Category") ?? [];
        var read = stored.Select(MainCategoryDownloadedDataList.Read).TakeWhile(category => category != null).Select(category => category!);
        _MainCategoryDownloadedDataList.Clear();
        _MainCategoryDownloadedDataList.AddRange(inGameCategoryDataList.Concat(read).DistinctBy(category => category.CategoryId));
    }

    public void DownloadResponseForZipDataCsv(byte[] data, string fileName)
    {
        StoreList(data, fileName);
        StoreLevelXMLDataIntoList();
    }

    static void StoreList(byte[] data, string fileName)
    {
        if (DataFolder.IsPlainName(fileName)) StoredFiles.Save($"{Lists}/{fileName}", Encoding.UTF8.GetString(data).TrimStart('\uFEFF'));
    }

    // ---------- icons ----------

    public IEnumerator<Wait> CategoryIcon()
    {
        foreach (var category in _MainCategoryDownloadedDataList.ToArray())
            if (AssetbundleManager.Instance.LoadCategoryIconFromPersistent(category.PhotoId) is { } icon) category.CategoryIcon = icon;
            else yield return .3;
    }

    public void DownloadResponseCategoryIcon(byte[] data, string fileName)
    {
        if (!DataFolder.IsPlainName(fileName)) return;
        Data.Write($"CategoryIcon/{fileName}", StoredPictures.Reversed(data));
        if (_MainCategoryDownloadedDataList.Find(category => category.PhotoId == fileName.Split('.')[0]) is { } pictured)
            pictured.CategoryIcon = AssetbundleManager.Instance.LoadCategoryIconFromPersistent(pictured.PhotoId);
    }

    // ---------- levels ----------

    /// <param name="categoryName">Three letters and the category's number.</param>
    public static bool isCategoryDownloaded(string categoryName) =>
        string.Concat(categoryName.Skip(3)).TryParseInt(0) <= Constants.TotalInGameCategory || ContentFolder.Categories.Has(categoryName);

    public static void categoryDelete(string CategoryId) => ContentFolder.Categories.Delete(CategoryId);

    /// <summary>Installs an archive with a folder for each category.</summary>
    public void DownloadResponse(byte[] data, string fileName) => this.Unpack(fileName, data, files =>
    {
        if (files == null) return;
        ContentFolder.Categories.Install(files);
        UserDataManager.Instance.InsertLevelDataIntoXml([]);
        ContentFolder.CloseDownloadWindow();
    });

    /// <summary>Each asset pack holds three categories.</summary>
    public IEnumerator<Wait> DownloadPlayAssetBundle(int categoryId)
    {
        IsDownloadRunning = UserProfile.Instance.isInternetAvailable(false);
        if (IsDownloadRunning) Call(SetDownloadVariableFalseIfTakeLongTime, LongestDownload);
        string name = $"assetbundle{Math.Max(0, (categoryId - Constants.TotalInGameCategory + 2) / 3)}";
        yield return Run(GoogleAssetBundleManager.Instance.WaitForPack(World.The<AssetPacks>().Request(name), name, (request, success) =>
        {
            IsDownloadRunning = false;
            Cancel(SetDownloadVariableFalseIfTakeLongTime);
            if (success) DownloadResponseOfPlayAsset(request.Pack);
        }));
    }

    public static void DownloadResponseOfPlayAsset(IReadOnlyList<PackedFile> pack)
    {
        ContentFolder.Categories.InstallAssets(pack);
        ContentFolder.CloseDownloadWindow();
    }

    void SetDownloadVariableFalseIfTakeLongTime() => IsDownloadRunning = false;

    // ---------- updates ----------

    /// <param name="FolderInBucket">As "Update/Version-3".</param>
    public void UpdateDownloadResponse(byte[] data, string fileName, string FolderInBucket)
    {
        if (FolderInBucket.Split('/') is ["Update", var version] && DataFolder.IsPlainName(version) && DataFolder.IsPlainName(fileName))
            Data.Write($"{FolderInBucket}/{fileName}", data);
    }

    /// <summary>Installs the stored updates in their order, once in a run.</summary>
    public IEnumerator<Wait> DoneDownloadingUpdate(int maxversion)
    {
        if (doneUpdate) yield break;
        doneUpdate = true;
        yield return .5;
        for (int version = 1; version <= maxversion; version++) yield return Run(ManageFolderExtractAndCSVMove(version));
        AfterDoneUpdate();
        World.The<Preferences>().SetInt("LastXmlVersion", maxversion);
    }

    /// <summary>An update replaces files, and reaches installed categories only.</summary>
    public IEnumerator<Wait> ManageFolderExtractAndCSVMove(int versionNo)
    {
        foreach (var archive in Data.Below($"Update/Version-{versionNo}").Where(file => file.Contains(".zip")))
        {
            List<PackedFile>? files = null;
            this.Unpack(archive, Data.ReadBytes(archive) ?? [], unpacked => files = unpacked ?? []);
            yield return Until(() => files != null);
            var installed = ContentFolder.Categories.Names.ToHashSet();
            Data.Together(() =>
            {
                foreach (var file in files!)
                    if (file.Parts is [var id, var name] && installed.Contains(id)) ContentFolder.Categories.Write(id, name, file.Stored);
            });
        }
    }

    public void AfterDoneUpdate() => Data.DeleteFolder("Update");
}
