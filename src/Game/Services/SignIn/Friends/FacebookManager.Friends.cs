using System.Text.Json;
using Windlings.Engine;

namespace Windlings.Game.Services;

/// <summary>The account's friends: those who play, and those who could be invited.</summary>
public sealed partial class FacebookManager
{
    public List<PlayingFriendsData> lstPlayingFriendsData { get; } = [];
    public List<InvitableFriendsData> lstInvitableFriendsData { get; } = [];

    public Signal<List<PlayingFriendsData>> OnFriendsDataFetched { get; } = new();

    /// <summary>With the id of a friend who plays.</summary>
    public Signal<string> OnImageDownloadCompleted { get; } = new();

    void ClearUserAllData()
    {
        lstPlayingFriendsData.Clear();
        lstInvitableFriendsData.Clear();
        lstAppRequestsData.Clear();
        permissionList.Clear();
    }

    public void GetOtherDataAfterVarification()
    {
        if (!isUserFriendsPermission) return;
        GetPlayingFriendsList();
        GetInvitableFriendsList();
        GetAppRequestData();
    }

    public void GetPlayingFriendsList()
    {
        if (lstPlayingFriendsData.Count > 1) OnFriendsDataFetched.Raise(lstPlayingFriendsData);
        else AskForList("/me/friends", entry => (Id: AccountAnswers.Id(entry), Name: AccountAnswers.Name(entry)), friends =>
        {
            if (friends == null) return;
            foreach (var (id, name) in friends.Where(friend => !lstPlayingFriendsData.Exists(known => known.Id == friend.Id)))
            {
                lstPlayingFriendsData.Add(new(id, name, Accounts!.PictureAddress(id)));
                CheckForAppRequestData(lstPlayingFriendsData[^1]);
            }
            OnFriendsDataFetched.Raise(lstPlayingFriendsData);
            FetchImageFromUserId();
        });
    }

    public void GetInvitableFriendsList()
    {
        if (lstInvitableFriendsData.Count == 0) AskForList("/me/invitable_friends", ReadInvitable, friends =>
        {
            lstInvitableFriendsData.AddRange(friends ?? []);
            Run(FetchPictures(lstInvitableFriendsData, passes: 1));
        });
    }

    static InvitableFriendsData ReadInvitable(JsonElement entry)
    {
        var picture = entry.GetProperty("picture").GetProperty("data");
        return new(AccountAnswers.Id(entry), AccountAnswers.Name(entry),
            picture.GetProperty("is_silhouette").GetBoolean(), $"{picture.GetProperty("url")}");
    }

    /// <param name="then">Gets no list after a failure, or if the player has signed out meanwhile.</param>
    void AskForList<T>(string path, Func<JsonElement, T> read, Action<List<T>?> then)
    {
        if (login is not { } proof || Accounts is not { } accounts || !IsOnline) return;
        Send(async cancel => (await accounts.Ask(HttpMethod.Get, path, proof, null, cancel).ConfigureAwait(false))
            .Read(answer => answer.GetProperty("data").EnumerateArray().Select(read).ToList()),
            list => then(login == proof ? list.Answer : null));
    }

    /// <summary>A picture that fails is asked for once more, and then never again.</summary>
    public void FetchImageFromUserId() => Run(FetchPictures(lstPlayingFriendsData, passes: 2));

    IEnumerator<Wait> FetchPictures(IEnumerable<Friend> friends, int passes)
    {
        for (; passes > 0; passes--)
            foreach (var friend in friends.Where(friend => !friend.HasImage).ToArray())
            {
                var download = FetchPicture(friend.Url, picture => friend.ProfilePicture = picture.Answer);
                yield return Until(() => download.Ended);
                if (friend is PlayingFriendsData { HasImage: true }) OnImageDownloadCompleted.Raise(friend.Id);
            }
    }
}
