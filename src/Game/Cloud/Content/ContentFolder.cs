using Windlings.Engine;
using Windlings.Game.Frame;

namespace Windlings.Game.Cloud;

/// <summary>
/// A folder of installed content, with a folder in it for each category, week or slot. Names come from outside: one that is empty or
/// isn't plain is never there, and nothing happens to it.
/// </summary>
sealed class ContentFolder(string path)
{
    public static readonly ContentFolder Categories = new("LevelData"), Weeks = new("WeeklyLevel/LevelData"),
        Slots = new("Multiplayer/LevelData");

    static DataFolder Data => World.Current.The<DataFolder>();

    /// <summary>The paths of all files, as the data folder knows them.</summary>
    public string[] FilesOf(string name) => DataFolder.IsPlainName(name) ? Data.Below($"{path}/{name}") : [];

    public bool Has(string name) => FilesOf(name).Length > 0;

    public IEnumerable<string> Names => Data.Below(path).Select(file => file[(path.Length + 1)..].Split('/')[0]).Distinct();

    public byte[]? Read(string file) => DataFolder.IsPlain(file) ? Data.ReadBytes($"{path}/{file}") : null;

    public void Write(string name, string file, byte[] bytes) => Data.Write($"{path}/{name}/{file}", bytes);

    public void Delete(string name)
    {
        if (DataFolder.IsPlainName(name)) Data.DeleteFolder($"{path}/{name}");
    }

    /// <summary>Installs an archive's top folders in one step: "12_new" as "12". What is installed already stays as it is.</summary>
    public void Install(IEnumerable<PackedFile> files)
    {
        var fresh = files.Where(file => file.Parts.Length > 1).GroupBy(file => file.Parts[0])
            .Select(folder => (Name: folder.Key.Split('_')[0], Files: folder)).DistinctBy(folder => folder.Name)
            .Where(folder => DataFolder.IsPlainName(folder.Name) && !Has(folder.Name)).ToList();
        Data.Together(() =>
        {
            foreach (var (name, folder) in fresh)
                foreach (var file in folder) Write(name, file.Path[(folder.Key.Length + 1)..], file.Stored);
        });
    }

    /// <summary>Installs an asset pack: "a/b/folder/file" as "folder/file", replacing what is there. A shorter name ends it.</summary>
    public void InstallAssets(IEnumerable<PackedFile> assets) => Data.Together(() =>
    {
        foreach (var asset in assets.TakeWhile(asset => asset.Parts.Length >= 4))
            Write(asset.Parts[2], asset.Parts[3], (asset with { Path = asset.Parts[3] }).Stored);
    });

    /// <summary>What was waited for has come.</summary>
    public static void CloseDownloadWindow()
    {
        if (StackManager.Instance.Find<LevelDownloadingPopup>() is not { } window) return;
        window.Close();
        InputController.Instance.EnableInput(true);
    }
}
