using SkiaSharp;

namespace Windlings.Game.Services;

/// <param name="Url">Where the picture is.</param>
public abstract record Friend(string Id, string Name, string Url)
{
    public SKImage? ProfilePicture { get; set; }
    public bool HasImage => ProfilePicture != null;
}

public sealed record PlayingFriendsData(string Id, string Name, string Url) : Friend(Id, Name, Url)
{
    public bool CanSendCoins { get; set; }
    public bool CanRequestCoins { get; set; }
    public int ProfileRank { get; init; }
    public string UniqueId { get; set; } = "";
}

public sealed record InvitableFriendsData(string Id, string Name, bool Is_Silhouette, string Url) : Friend(Id, Name, Url);

/// <param name="data">What is asked, as "send_coins".</param>
public sealed record AppRequestsData(string request_id, string sender_uid, string data, string senderName)
{
    public string requestType => data;
    public string dataValue => data;
}
