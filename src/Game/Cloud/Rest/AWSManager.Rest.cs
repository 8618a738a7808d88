using Windlings.Game.Profile;

namespace Windlings.Game.Cloud;

/// <summary>The same operations by way of <see cref="AwsRest"/>: without the gate, and without paging.</summary>
public sealed partial class AWSManager
{
    static AwsRest Rest => AwsRest.Instance;

    public void FetchUserCognitoIdForWindows(Action<RequestStatus> callback)
    {
        if (!CanReach("identity")) callback(RequestStatus.Exception);
        else if (UniqueId != "") callback(RequestStatus.Success);
        else Rest.GetCognito((success, identity) =>
        {
            if (success) UniqueId = identity;
            callback(StatusOf(success));
        });
    }

    /// <summary>A failure is a page without rows that is not the last.</summary>
    public void QueryDataFromAWSPHP(
        string _TableName, IReadOnlyList<QueryConditions> queryConditions, PageHandler? callback,
        string? ProjectionExpression = null, string? IndexName = null) =>
        Rest.QuaryReq(_TableName, [.. queryConditions.Select(Item.Of)], ProjectionExpression ?? "", IndexName ?? "",
            (success, rows) => callback?.Invoke(success ? rows : null, success));

    public void ScanDataFromAWSPHP(string _TableName, IReadOnlyList<QueryConditions>? queryConditions, PageHandler? callback) =>
        Rest.ScanReq(_TableName, queryConditions?.Select(Item.Of).ToList(),
            (success, rows) => callback?.Invoke(success ? rows : null, true));

    public void UpdateDataFromAWSPHP(
        string _TableName, IReadOnlyList<AttributeField> afList, IReadOnlyList<AttributeField> expressionAttributeValues,
        UpdateExpressionType UET, Action<bool>? callback) =>
        Rest.UpdateReq(_TableName, [.. afList.Select(Item.Of)], [.. expressionAttributeValues.Select(Item.Of)],
            UET == UpdateExpressionType.ADD ? AWSUpdateType.add : AWSUpdateType.set, callback);

    public void InsertDataFromAWSPHP(string _TableName, IReadOnlyList<AttributeField> expressionAttributeValues, Action<bool>? callback) =>
        Rest.InsertReq(_TableName, [.. expressionAttributeValues.Select(Item.Of)], callback);

    /// <summary>Calls back after a success only.</summary>
    public void DownLoadDataFromS3_WSA(string BucketName, string FolderInBucket, string FileName, Action<int, byte[]> S3DownloadStatus) =>
        Rest.GetS3Object($"{BucketName}/{FolderInBucket}", FileName, (_, bytes) => S3DownloadStatus(1, bytes));

    public void ListDataFromS3_WSA(string BucketName, Action<int, string> S3ListStatus) =>
        Rest.ListS3Object_Main(BucketName, (success, listing) => S3ListStatus(success ? 1 : 0, listing));
}
