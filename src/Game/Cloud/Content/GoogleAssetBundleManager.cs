using Windlings.Engine;

namespace Windlings.Game.Cloud;

/// <summary>Watches a request for an asset pack until it ends.</summary>
public sealed class GoogleAssetBundleManager : Singleton<GoogleAssetBundleManager>
{
    const string Fault = "AssetBundle Download Error : ";

    /// <summary>Calls back once, unless the player declines to fetch the pack over mobile data.</summary>
    public IEnumerator<Wait> WaitForPack(PackRequest request, string assetBundleName, Action<PackRequest, bool> callback)
    {
        while (!request.IsDone)
        {
            yield return Until(() => request.IsDone || request.Status == PackStatus.WaitingForWifi);
            if (request.IsDone) break;
            bool? allowed = null;
            World.The<AssetPacks>().ConfirmMobileData(answer => allowed = answer);
            yield return Until(() => allowed != null);
            if (allowed == false) yield break;
            yield return Until(() => request.Status != PackStatus.WaitingForWifi);
        }
        if (request.Error != PackError.NoError) World.Log($"{Fault}{nameof(WaitForPack)} {assetBundleName}:{request.Error}");
        callback(request, request.Error == PackError.NoError);
    }

    public void GetErrorDataForAssetBundle(PackRequest request)
    {
        if (Explain(request.Error) is { } text) World.Log(Fault + text);
    }

    /// <summary>Packs lie in the package, so nothing has to be downloaded.</summary>
    public static long CheckAssetBundleDownloadSize(string assetBundleName) => 0;

    static string? Explain(PackError error) => error switch
    {
        PackError.NoError => " No error has occurred",
        PackError.BundleUnavailable => " Error finding the requested bundle on Play. Verify you are using the correct bundle name, " +
            "the requested is associated with this version/package of the game, and that you have access to such bundle ",
        PackError.NetworkError => "Network error - check network status and try again (if possible)",
        PackError.AccessDenied => "Download not permitted due to device circumstances (e.g. in background)",
        PackError.InsufficientStorage => "Not enough storage on device to hold the ABs. Prompt user and try again",
        PackError.AssetBundleLoadingError => " AssetBundle cannot be loaded from disk. This could be because the file cannot be " +
            "deserialized, or if there was already an AssetBundle loaded with such name. More info on loading API here. ",
        PackError.Canceled =>
            "The download was canceled, either by calling AttemptCancel(), or by the user canceling the download notification.",
        PackError.InternalError => "  Unknown error installing AssetBundle. Should be considered unrecoverable.",
        PackError.PlayStoreNotFound => " The Play Store app is not on the users device or it is not an official version",
        PackError.NetworkUnrestricted =>
            "PlayAssetDelivery.ShowCellularDataConfirmation was called, but there are no Asset Packs waiting for wifi",
        _ => null,
    };
}
