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
    const int LongestTime = 200;

    /// <summary>The player waits for the server.</summary>
    Routine? waiting;

    static GDPRController Consent => GDPRController.Instance;
    static AWSManager Cloud => AWSManager.Instance;

    /// <summary>Of a player without an identity the cloud knows nothing, and the device decides alone.</summary>
    static bool NeedsCloud => Cloud.UniqueId != "" || IsElsewhere;

    /// <summary>The request lies on another server.</summary>
    static bool IsElsewhere => Consent.OwnErasureEnd != null && Consent.ErasedRow is not "" and var row && row != Cloud.UniqueId;

    string? Api => World.The<ServiceSettings>().Address("api");

    /// <summary>After each synchronisation the table of requests tells whether one is pending for the row, whoever has asked.</summary>
    protected override void OnStarted() => DataBaseManager.Instance.OnDataInsertTedInAws.Tell(this, _ =>
    {
        string row = Cloud.UniqueId;
        Cloud.QueryDataFromAWS(Wire.Tables.DeleteRequests, [new("Unique_Id", row)], (requests, _) =>
        {
            if (requests == null || row != Cloud.UniqueId || waiting != null) return;
            bool wasPending = Consent.ErasureEnd != null;
            if (Consent.KeptRow == row) TellKept(requests is []);
            else if (requests is []) IsGone(row);
            else if (EndOf(requests[0]) is { } end) Stands(row, end);
            if (wasPending != (Consent.ErasureEnd != null)) Consent.OnErasureHeard.Raise(true);
        });
    });

    /// <summary>
    /// The device's row has been erased, or is out of its reach for good. If this machine had asked for that and the day has come, it begins
    /// again and wipes itself. Else its request will be filed for the next row.
    /// </summary>
    internal void RowIsGone(Action goOn)
    {
        if (Consent.ErasedRow != Cloud.UniqueId) goOn();
        else IfDue(Consent.Fulfil, () =>
        {
            Consent.ErasedRow = "";
            goOn();
        });
    }

    void Stands(string row, DateTime end)
    {
        if (!HasAskedFor(row)) Consent.Hear(end);
        else
        {
            Consent.ErasedRow = row;
            Consent.SetDeleteReqTime(GDPRController.GetCurrentTimestampServer(Consent.OwnErasureEnd ?? end));
            if (Consent.OwnErasureEnd <= World.UtcNow) IfDue(Consent.Fulfil, () => { });
        }
    }

    /// <summary>The server's day counts, as this machine's clock may be wrong.</summary>
    void IfDue(Action due, Action notYet)
    {
        if (Consent.OwnErasureEnd is not { } end) notYet();
        else this.Fetch(Api + Wire.Paths.ServerTime, time =>
        {
            if (end <= (Read(time.Answer) ?? World.UtcNow)) due();
            else notYet();
        }, mostBytes: LongestTime);
    }

    /// <summary>The player wanted to keep their data while the server was away.</summary>
    static void TellKept(bool isWithdrawn)
    {
        if (isWithdrawn) Consent.KeptRow = "";
        else Clear(World.Current.UtcNow, () => Consent.KeptRow = "");
    }

    /// <summary>
    /// Who had asked for this row finds the request withdrawn. One that isn't filed for any row is filed for this one: it is the player's
    /// first, or has taken the place of an erased one.
    /// </summary>
    static void IsGone(string row)
    {
        Consent.Hear(null);
        if (Consent.ErasedRow == row) Consent.CancelDataDeleteReq();
        else if (HasAskedFor(row)) Enter(Consent.OwnErasureEnd!.Value, () => Consent.ErasedRow = row);
    }

    /// <summary>This machine has, for that row or before it had any.</summary>
    static bool HasAskedFor(string row) => Consent.ErasedRow == row || Consent.ErasedRow == "" && Consent.OwnErasureEnd != null;

    /// <summary>The day's last minute: the table's form of a time has twelve hours and doesn't say which.</summary>
    static DateTime? EndOf(CloudRow request) =>
        DateTime.TryParseExact(request.Text("Delete_Time")?.Split(' ')[0], "yyyy-MM-dd", CultureInfo.InvariantCulture, default, out var day)
            ? day + GDPRController.LastMinute
            : null;

    bool CanDecide => !NeedsCloud || (Api != null && World.The<ServiceSettings>().Address("tables") != null && !IsElsewhere
        && UserProfile.Instance.isInternetAvailable(false));

    /// <summary>If not, the player is told.</summary>
    public bool CheckConnection()
    {
        if (!CanDecide) StackManager.Instance.SpawnUIScreen("ConnectionLostPopup");
        return CanDecide;
    }

    /// <summary>All that anybody knows of the player goes. What another account, server or key holds may stay.</summary>
    public bool IsWhole => !DataBaseManager.Instance.HasLeftAccount && World.The<PerServer>() is { HasLostKey: false } names && !names.Others.Any();

    /// <param name="granted">The request stands.</param>
    public void Request(Action granted) => Begin(GiveUp, now => DataBaseManager.Instance.LeaveAccount(() =>
    {
        Consent.KeptRow = "";
        string end = Consent.GetDataErasureTimestampServer(now), current = GDPRController.GetCurrentTimestampServer(now);
        Consent.UserGDPR_Data.DeleteReqCurretTimeStamp = current;
        Consent.ErasedRow = Cloud.UniqueId;         // before it is written, since only the answer may be lost
        if (NeedsCloud)
            Cloud.UpdateDeleteReqData_Userprofile(true, end, current, Then(() => Enter(Consent.GetDataErasureTimeServer(now), Done)));
        else Done();

        void Done()
        {
            Consent.SetDeleteReqTime(end);
            ErasureElsewhere.Ask(this, Consent.OwnErasureEnd);
            End();
            granted();
        }
    }));

    static void Enter(DateTime end, Action done) => Cloud.UpdateDeleteReqData_DeleteTable(TableTime(end), Then(done));

    internal static string TableTime(DateTime end) => end.ToString("yyyy-MM-dd hh:mm:ss", CultureInfo.InvariantCulture);

    /// <param name="kept">The request is withdrawn, on this machine at least.</param>
    public void Withdraw(Action kept)
    {
        Begin(KeepHere, now =>
        {
            if (NeedsCloud) Clear(now, Done);
            else Done();
        });

        void KeepHere()
        {
            Consent.KeptRow = Consent.ErasedRow is not "" and var row ? row : Cloud.UniqueId;
            Done();
            var words = new Words("txtKeptHere");
            AchievementNotification.Show(words.Heading, words.Note, "save");
        }

        void Done()
        {
            Consent.CancelDataDeleteReq();
            ErasureElsewhere.Ask(this, null);
            End();
            kept();
        }
    }

    static void Clear(DateTime now, Action done) =>
        Cloud.UpdateDeleteReqData_Userprofile(false, GDPR_Data.Never, GDPRController.GetCurrentTimestampServer(now),
            Then(() => Cloud.DeleteRecordFrom_DeleteReqTable(Then(done))));

    static Action<RequestStatus> Then(Action next) => status =>
    {
        if (status == RequestStatus.Success) next();
    };

    /// <param name="unheard">The server can't be reached, or doesn't answer in time.</param>
    /// <param name="go">Gets the time that counts: the server's.</param>
    void Begin(Action unheard, Action<DateTime> go) => Call(() =>
    {
        if (!NeedsCloud) go(World.UtcNow);
        else if (!CanDecide) unheard();
        else
        {
            DataBaseManager.Instance.EnableCommonSyncWithLayer(false, (float)Patience);
            waiting?.Stop();
            waiting = Run(Await(unheard));
            this.Fetch(Api + Wire.Paths.ServerTime, time => { if (Read(time.Answer) is { } now) go(now); }, Patience, mostBytes: LongestTime);
        }
    }, Pause);

    static DateTime? Read(WebAnswer? answer) =>
        DateTime.TryParse(answer?.Text.Trim(), CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out var time) && time.Year is >= 2000 and < 9999 ? time : null;

    IEnumerator<Wait> Await(Action unheard)
    {
        yield return Patience;
        End();
        unheard();
    }

    void End()
    {
        if (waiting == null) return;
        waiting.Stop();
        waiting = null;
        DataBaseManager.Instance.DisableCommonSync();
    }

    static void GiveUp() => StackManager.Instance.SpawnUIScreen("GDPRConnectionError");
}
