using Windlings.Engine;

namespace Windlings.Game.Cloud;

public enum PackStatus { Pending, Retrieving, Available, Loading, Loaded, Failed, WaitingForWifi }

public enum PackError
{
    NoError, AppUnavailable, BundleUnavailable, NetworkError, AccessDenied, InsufficientStorage = 7, AssetBundleLoadingError, Canceled,
    InternalError, PlayStoreNotFound, NetworkUnrestricted, AppNotOwned,
}

/// <summary>An asset pack on its way.</summary>
public sealed class PackRequest
{
    public PackStatus Status { get; set; }
    public PackError Error { get; private set; }
    public IReadOnlyList<PackedFile> Pack { get; private set; } = [];

    public bool IsDone => Status is PackStatus.Loaded or PackStatus.Failed;

    public void Load(IReadOnlyList<PackedFile> pack) => (Pack, Status) = (pack, PackStatus.Loaded);
    public void Fail(PackError error) => (Error, Status) = (error, PackStatus.Failed);
}

/// <summary>Delivers asset packs. Here a pack is a zip archive in the package, whose entries are its assets.</summary>
public class AssetPacks : Behaviour
{
    /// <summary>A pack's archive; none if the game has no such pack.</summary>
    public virtual byte[]? Find(string name) =>
        DataFolder.IsPlainName(name) && Package.Has($"AssetPacks/{name}") ? Package.Bytes($"AssetPacks/{name}") : null;

    public virtual PackRequest Request(string name)
    {
        var request = new PackRequest { Status = PackStatus.Loading };
        if (Find(name) is not { } archive) request.Fail(PackError.BundleUnavailable);
        else this.Unpack(name, archive, assets =>
        {
            if (assets != null) request.Load(assets);
            else request.Fail(PackError.AssetBundleLoadingError);
        });
        return request;
    }

    /// <summary>Asks whether a pack that waits for Wi-Fi may come over mobile data. A desktop doesn't tell the two apart.</summary>
    public virtual void ConfirmMobileData(Action<bool> answered) => answered(true);
}
