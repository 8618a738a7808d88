using System.Net;
using Amazon.S3;
using Amazon.S3.Model;
using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Cloud;

/// <summary>What storage has answered: an object's bytes, a listing's keys, or why there are none.</summary>
public sealed record StorageResult
{
    public byte[] Bytes { get; init; } = [];
    public IReadOnlyList<string> Keys { get; init; } = [];
    public string? Error { get; init; }

    /// <summary>The service itself has refused, as for a missing object. False if the connection broke or a proxy answered.</summary>
    public bool IsRefusal { get; init; }
}

/// <param name="status">1: done. 0: failed. -1: there is no network, and no result.</param>
public delegate void StorageHandler(int status, StorageResult? responseObject);

/// <summary>
/// Object storage. Each request calls back once, and none waits for the start or for the player's identity. Without a server the
/// buckets are folders of the package, and need no network.
/// </summary>
public sealed partial class AWSManager
{
    CloudClient<IAmazonS3>? _s3ClientSpotAd;

    bool IsStoragePackaged => Settings.Address("storage") == null;

    /// <param name="orPackaged">While storage doesn't answer, the package does.</param>
    public void DownLoadDataFromS3(
        string BucketName, string FolderInBucket, string FileName, StorageHandler S3DownloadStatus, bool orPackaged = false)
    {
        string key = $"{FolderInBucket}/{FileName}";
        Ask(Get(BucketName, key), () => ReadPackaged($"Storage/{BucketName}/{key}"), orPackaged, S3DownloadStatus);
    }

    /// <summary>House advertisements lie in the live region for everybody. Their client keeps the credentials of its first use.</summary>
    public void DownSpotAdLoadDataFromS3(string BucketName, string FolderInBucket, string FileName, StorageHandler S3DownloadStatus) =>
        Ask(_s3ClientSpotAd ??= CloudClients.Storage(this, Now.Credentials, Wire.LiveRegion),
            Get(BucketName, $"{FolderInBucket}/{FileName}"), S3DownloadStatus);

    /// <summary>The first page of the keys that begin with <paramref name="FolderInBucket"/>.</summary>
    /// <param name="orPackaged">While storage doesn't answer, the package does.</param>
    public void ListDataFromS3(string BucketName, string FolderInBucket, StorageHandler S3ListStatus, bool orPackaged = false) =>
        Ask(async (client, cancel) =>
        {
            var listing = await client.ListObjectsV2Async(new() { BucketName = BucketName, Prefix = FolderInBucket }, cancel);
            return new() { Keys = [.. listing.S3Objects?.Select(found => found.Key).OfType<string>() ?? []] };
        }, () => ListPackaged(BucketName, FolderInBucket), orPackaged, S3ListStatus);

    /// <summary>Throws if the file can't be read.</summary>
    public void UploadDataToS3(
        string filePath, string fileName, string BucketName, string FolderInBucket, Action<int, string>? S3UploadStatus = null)
    {
        byte[] bytes = CanReach("storage") ? File.ReadAllBytes(filePath) : [];
        Ask(Now.S3Client, async (client, cancel) =>
        {
            var upload = new PutObjectRequest { BucketName = BucketName, Key = $"{FolderInBucket}/{fileName}" };
            (upload.InputStream, upload.CannedACL) = (new MemoryStream(bytes), S3CannedACL.Private);
            await client.PutObjectAsync(upload, cancel);
            return new();
        }, (status, result) => S3UploadStatus?.Invoke(status, result == null ? "Network Issue" : result.Error ?? "Successful"));
    }

    static Func<IAmazonS3, CancellationToken, Task<StorageResult>> Get(string bucket, string key) => async (client, cancel) =>
    {
        using var found = await client.GetObjectAsync(bucket, key, cancel);
        using var bytes = new MemoryStream();
        await found.ResponseStream.CopyToAsync(bytes, cancel);
        return new() { Bytes = bytes.ToArray() };
    };

    void Ask(Func<IAmazonS3, CancellationToken, Task<StorageResult>> request, Func<StorageResult> packaged, bool orPackaged,
        StorageHandler handler)
    {
        if (IsStoragePackaged) Look();
        else Ask(Now.S3Client, request, (status, result) =>
        {
            if (orPackaged && status != 1 && result is not { IsRefusal: true }) Look();
            else handler(status, result);
        });

        void Look() => Compute(packaged, outcome => Tell(outcome, handler));
    }

    void Ask(CloudClient<IAmazonS3> storage, Func<IAmazonS3, CancellationToken, Task<StorageResult>> request, StorageHandler handler)
    {
        if (CanReach("storage")) storage.Ask(request, outcome => Tell(outcome, handler));
        else handler(-1, null);
    }

    static void Tell(Outcome<StorageResult> outcome, StorageHandler handler)
    {
        if (outcome.Succeeded) handler(1, outcome.Answer);
        else handler(0, new()
        {
            Error = outcome.Failure.Message,
            IsRefusal = outcome.Failure.InnerException is AmazonS3Exception { StatusCode: < HttpStatusCode.InternalServerError },
        });
    }

    static StorageResult ReadPackaged(string path) =>
        DataFolder.IsPlain(path) ? new() { Bytes = Package.Bytes(path) } : throw new RefusedException("That is no key.");

    static StorageResult ListPackaged(string bucket, string prefix)
    {
        string root = $"Storage/{bucket}/";
        var keys = Package.Below(root).Select(path => path[root.Length..]);
        return new() { Keys = [.. keys.Where(key => key.StartsWith(prefix, StringComparison.Ordinal))] };
    }
}
