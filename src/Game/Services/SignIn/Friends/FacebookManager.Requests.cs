using System.Globalization;
using System.Text.Json;
using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Services;

/// <summary>Invitations, and coins that friends send and ask for.</summary>
public sealed partial class FacebookManager
{
    bool isAppRequesCalled;

    public List<AppRequestsData> lstAppRequestsData { get; } = [];
    public Signal<List<AppRequestsData>> OnApprequestListReceived { get; } = new();

    static CoinRequests Sent => CoinRequests.Instance;

    // ---------- received ----------

    public void GetAppRequestData()
    {
        if (!IsOnline || isAppRequesCalled || !IsUserLoggedIn())
        {
            OnApprequestListReceived.Raise(lstAppRequestsData);
            return;
        }
        isAppRequesCalled = true;
        AskForList("/me/apprequests", ReadRequest, requests =>
        {
            isAppRequesCalled = false;
            UpdateRequest();
            requests?.ForEach(Receive);
            OnApprequestListReceived.Raise(lstAppRequestsData);
        });
    }

    static AppRequestsData ReadRequest(JsonElement entry)
    {
        var sender = entry.GetProperty("from");
        return new(AccountAnswers.Id(entry), AccountAnswers.Id(sender), $"{entry.GetProperty("data")}", AccountAnswers.Name(sender));
    }

    /// <summary>Of each sender one request of each kind stays, and no invitation.</summary>
    void Receive(AppRequestsData request)
    {
        var alike = lstAppRequestsData.Find(known => (known.sender_uid, known.data) == (request.sender_uid, request.data));
        if (request.data.Contains("invite") || alike != null && alike.request_id != request.request_id)
            DeleteAppRequests(request.request_id);
        else if (alike == null) lstAppRequestsData.Add(request);
    }

    public void DeleteAppRequests(string requestId)
    {
        if (login is { } proof && Accounts is { } accounts && IsOnline)
            Send(cancel => accounts.Ask(HttpMethod.Delete, $"/{Uri.EscapeDataString(requestId)}", proof, null, cancel), _ => { });
    }

    // ---------- sent ----------

    public void NativeInviteFriendsDialog(string title, string message)
    {
        if (!IsOnline || !IsUserLoggedIn()) return;
        isAppRequesCalled = true;
        Show(new(title, message, "", []), _ =>
        {
            isAppRequesCalled = false;
            UpdateRequest();
        });
    }

    /// <param name="recipients">Ids, with commas between them.</param>
    /// <param name="then">Hears whether it was sent, and to whom.</param>
    public void SendAppRequest(string title, string message, string data, string recipients, Action<bool, string[]> then)
    {
        if (!IsUserLoggedIn()) then(false, []);
        else Show(new(title, message, data, recipients.Split(',')), reached =>
        {
            if (reached != null && Stored.GetInt("LifeSentFromMessage") == 0)
                foreach (var friend in lstPlayingFriendsData.Where(friend => reached.Contains(friend.Id))) Note(friend, data);
            then(reached != null, reached ?? []);
            Stored.SetInt("LifeSentFromMessage", 0);
        });
    }

    void Show(FriendsDialog dialog, Action<string[]?> then)
    {
        var accounts = Accounts!;
        Send(cancel => accounts.Show(dialog, cancel), reached => then(reached.Answer), double.PositiveInfinity).WaitsForPlayer = true;
    }

    void Note(PlayingFriendsData friend, string data)
    {
        Sent.Remove_FBAppRequestNode(meId, friend.Id, data);
        if (data == CoinRequests.SendCoins) friend.CanSendCoins = false;
        else if (data == CoinRequests.AskCoins) friend.CanRequestCoins = false;
        else return;
        Sent.Insert_FBAppRequestNode(meId, friend.Id, data, Sent.CurrentTimeStep().ToString(CultureInfo.InvariantCulture));
    }

    // ---------- once a day ----------

    public void CheckForAppRequestData(PlayingFriendsData friend)
    {
        if (meId == Wire.NoAccount) return;
        friend.CanSendCoins = Sent.IsAllowed(meId, friend.Id, CoinRequests.SendCoins);
        friend.CanRequestCoins = Sent.IsAllowed(meId, friend.Id, CoinRequests.AskCoins);
    }

    /// <summary>Records of earlier days go.</summary>
    public void UpdateRequest()
    {
        foreach (var friend in lstPlayingFriendsData.Where(friend => friend.Id != meId))
        {
            CheckForAppRequestData(friend);
            if (friend.CanSendCoins) Sent.Remove_FBAppRequestNode(meId, friend.Id, CoinRequests.SendCoins);
            if (friend.CanRequestCoins) Sent.Remove_FBAppRequestNode(meId, friend.Id, CoinRequests.AskCoins);
        }
    }
}
