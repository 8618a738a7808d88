using Windlings.Engine;

namespace Windlings.Game.Services;

/// <summary>What proves that the player has signed in, and what they have allowed.</summary>
public sealed record Login(string AccessToken, string[] Permissions);

/// <summary>What a player asks of friends. Without recipients it invites those who don't play yet.</summary>
public sealed record FriendsDialog(string Title, string Message, string Data, string[] Recipients);

/// <summary>The service where players have their accounts. Each call is the work of an errand.</summary>
public interface IAccounts
{
    /// <summary>Lasts as long as the player takes in their browser.</summary>
    /// <param name="open">Shows the page, from any thread.</param>
    /// <param name="farewell">What the browser says when that is over.</param>
    Task<Login> SignIn(string permission, Action<string> open, string farewell, CancellationToken cancel);

    /// <param name="deviceKey">By it our own server knows which device has proved the account.</param>
    Task<WebAnswer> Ask(HttpMethod method, string path, Login login, string? deviceKey, CancellationToken cancel);

    string PictureAddress(string id);

    Task<byte[]> Download(string address, int mostBytes, CancellationToken cancel);

    /// <summary>Those to whom the request went; none if the player has cancelled.</summary>
    Task<string[]?> Show(FriendsDialog dialog, CancellationToken cancel);
}
