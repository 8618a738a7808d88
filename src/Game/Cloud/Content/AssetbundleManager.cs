using SkiaSharp;
using Windlings.Engine;

namespace Windlings.Game.Cloud;

/// <summary>Reads installed pictures, anew at each call. None for one that is missing or is no picture.</summary>
public sealed class AssetbundleManager : Singleton<AssetbundleManager>
{
    List<PackedFile>? dailyChallangeBundle;

    public SKImage? LoadCategoryIconFromPersistent(string LoadLevelName) => DataFolder.IsPlainName(LoadLevelName)
        ? StoredPictures.Decode(World.The<DataFolder>().ReadBytes($"CategoryIcon/{LoadLevelName}.png"))
        : null;

    /// <param name="LoadLevelName">The level with its folder, as "12/3".</param>
    public SKImage? LoadSpriteFromPersistent(string LoadLevelName, bool isMultiplayerFlow) =>
        StoredPictures.Decode((isMultiplayerFlow ? ContentFolder.Slots : ContentFolder.Categories).Read($"{LoadLevelName}.jpg"));

    public SKImage? LoadSpriteForDailyChallange(string imageId)
    {
        dailyChallangeBundle ??= World.The<AssetPacks>().Find("dailychallange") is { } pack ? Archive.Read(pack) : [];
        return StoredPictures.Decode(dailyChallangeBundle.Find(asset => asset.Path.Contains(imageId))?.Bytes);
    }
}

/// <summary>Installs a pack of weeks that comes with the game, when it starts.</summary>
public sealed class AssetbundleLoading(string assetName) : Behaviour
{
    public SKImage? thisIMage { get; private set; }

    protected override void OnStarted()
    {
        if (World.The<AssetPacks>().Find(assetName) is { } pack)
            this.Unpack(assetName, pack, assets => ContentFolder.Weeks.InstallAssets(assets ?? []));
    }

    public void LoadImage(string path) => thisIMage = StoredPictures.Decode(World.The<DataFolder>().ReadBytes(path));
}

/// <summary>Where the makers keep levels to try out.</summary>
public sealed class DownloadLevelsFromServer : Singleton<DownloadLevelsFromServer>
{
    public string remoteLocation { get; init; } = "http://localhost/Test-Levels/";
    public string folderName { get; init; } = "Tesselk";
}
