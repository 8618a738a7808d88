using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Rules;
using static Windlings.Game.Cloud.Attributes;

namespace Windlings.Game.Cloud;

/// <summary>The player's choices about their data. These may never call back, so callers keep a time-out.</summary>
public sealed partial class AWSManager
{
    public void UpdatePersonalizeData()
    {
        var consent = GDPRController.Instance.UserGDPR_Data;
        Set(Wire.Tables.UserProfile, "UniqueId", null,
            Flag("ads_personalized_modified", consent.ads_personalized_modified),
            Flag("ads_personalized_status", consent.ads_personalized_status),
            new("ads_personalized_timeStamp", consent.ads_personalized_timeStamp));
    }

    /// <summary>Notes in the player's row that an erasure is requested, or no longer is.</summary>
    public void UpdateDeleteReqData_Userprofile(
        bool DeleteStatus, string Delete_Req_TimeStamp, string Delete_ReqCurrent_TimeStamp, Action<RequestStatus> callback) =>
        Set(Wire.Tables.UserProfile, "UniqueId", callback,
            Flag("delete_request_status", DeleteStatus),
            new("delete_request_timestamp", Delete_Req_TimeStamp),
            new("delete_request_current_timestamp", Delete_ReqCurrent_TimeStamp));

    /// <param name="Delete_Req_TimeStamp">When the erasure is due.</param>
    public void UpdateDeleteReqData_DeleteTable(string Delete_Req_TimeStamp, Action<RequestStatus> callback) =>
        Set(Wire.Tables.DeleteRequests, "Unique_Id", callback,
            new("GameName", GDPRController.GameName), new("Delete_Time", Delete_Req_TimeStamp));

    /// <summary>Needs nothing but a network, and succeeds also if there is no such request.</summary>
    public void DeleteRecordFrom_DeleteReqTable(Action<RequestStatus> callback)
    {
        if (!CanReach("tables")) return;
        var request = TableRequests.Delete(Wire.Tables.DeleteRequests, [new("Unique_Id", UniqueId)]);
        Write(Wire.Tables.DeleteRequests, (client, cancel) => client.DeleteItemAsync(request, cancel),
            success => callback(StatusOf(success)));
    }

    void Set(string table, string key, Action<RequestStatus>? callback, params AttributeField[] values) =>
        UpdateDataInAWS(table, [new(key, UniqueId)], values, UpdateExpressionType.SET, success => callback?.Invoke(StatusOf(success)));

    static RequestStatus StatusOf(bool success) => success ? RequestStatus.Success : RequestStatus.Exception;
}
