using System.Globalization;
using Windlings.Engine;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Rules;

namespace Windlings.Game.Services;

/// <summary>
/// Asks the cloud to erase the player's data, or to keep them. The device notes either only when the cloud has. A step that fails says
/// nothing: the time-out tells the player, and a success that comes after it still counts.
/// </summary>
public sealed class Erasure : Singleton<Erasure>
{
    const double Pause = .3, Patience = 45;

    static GDPRController Consent => GDPRController.Instance;
    static AWSManager Cloud => AWSManager.Instance;

    /// <summary>Of a player without an identity the cloud knows nothing, and the device decides alone.</summary>
    static bool NeedsCloud => Cloud.UniqueId != "";

    string? Api => World.The<ServiceSettings>().Address("api");

    /// <summary>
    /// A row that the player gets while an erasure is pending must go with the rest: their first, or one that a game which is still
    /// running has put in the place of the erased one. A withdrawal that is under way isn't undone.
    /// </summary>
    protected override void OnStarted() => DataBaseManager.Instance.OnDataInsertTedInAws.Tell(this, _ =>
    {
        if (!IsPending(GiveUp) && Consent.ErasureEnd is { } end) Enter(end, () => { });
    });

    /// <summary>If not, the player is told.</summary>
    public bool CheckConnection()
    {
        bool hasAddresses = Api != null && World.The<ServiceSettings>().Address("tables") != null;
        if (!NeedsCloud || hasAddresses && UserProfile.Instance.isInternetAvailable(false)) return true;
        StackManager.Instance.SpawnUIScreen("ConnectionLostPopup");
        return false;
    }

    /// <param name="granted">The request stands.</param>
    public void Request(Action granted) => Begin(now =>
    {
        string end = Consent.GetDataErasureTimestampServer(now), current = GDPRController.GetCurrentTimestampServer(now);
        Consent.UserGDPR_Data.DeleteReqCurretTimeStamp = current;
        if (NeedsCloud)
            Cloud.UpdateDeleteReqData_Userprofile(true, end, current, Then(() => Enter(Consent.GetDataErasureTimeServer(now), Done)));
        else Done();

        void Done()
        {
            Consent.SetDeleteReqTime(end);
            End();
            granted();
        }
    });

    /// <summary>The table's form of a time has twelve hours and doesn't say which.</summary>
    static void Enter(DateTime end, Action done) =>
        Cloud.UpdateDeleteReqData_DeleteTable(end.ToString("yyyy-MM-dd hh:mm:ss", CultureInfo.InvariantCulture), Then(done));

    /// <param name="kept">The request is withdrawn.</param>
    public void Withdraw(Action kept) => Begin(now =>
    {
        string current = GDPRController.GetCurrentTimestampServer(now);
        if (!NeedsCloud) Done();
        else Cloud.UpdateDeleteReqData_Userprofile(false, GDPR_Data.Never, current,
            Then(() => Cloud.DeleteRecordFrom_DeleteReqTable(Then(Done))));

        void Done()
        {
            Consent.CancelDataDeleteReq();
            End();
            kept();
        }
    });

    static Action<RequestStatus> Then(Action next) => status =>
    {
        if (status == RequestStatus.Success) next();
    };

    /// <param name="go">Gets the time that counts: the server's.</param>
    void Begin(Action<DateTime> go) => Call(() =>
    {
        if (!NeedsCloud) go(World.UtcNow);
        else if (CheckConnection())
        {
            DataBaseManager.Instance.EnableCommonSyncWithLayer(false, (float)Patience);
            Cancel(GiveUp);
            Call(GiveUp, Patience);
            this.Fetch(Api + Wire.Paths.ServerTime, time => { if (Read(time.Answer) is { } now) go(now); }, Patience, mostBytes: 200);
        }
    }, Pause);

    static DateTime? Read(WebAnswer? answer) =>
        DateTime.TryParse(answer?.Text.Trim(), CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out var time) && time.Year is >= 2000 and < 9999 ? time : null;

    void End()
    {
        if (!IsPending(GiveUp)) return;
        Cancel(GiveUp);
        DataBaseManager.Instance.DisableCommonSync();
    }

    void GiveUp()
    {
        DataBaseManager.Instance.DisableCommonSync();
        StackManager.Instance.SpawnUIScreen("GDPRConnectionError");
    }
}
