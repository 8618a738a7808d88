using Duende.IdentityModel.OidcClient;
using Windlings.Engine;
using Windlings.Rules;

namespace Windlings.Game.Services;

/// <summary>OpenID Connect in the system's browser: an authorization code with PKCE, answered on a loopback port.</summary>
sealed class OpenIdAccounts(string authority, string accounts, string clientId) : IAccounts
{
    /// <summary>None if the settings name no such service.</summary>
    public static IAccounts? Of(ServiceSettings settings) =>
        (settings.Address("signIn"), settings.Address("accounts"), settings["clientId"]) is ({ } authority, { } accounts, not "" and var id)
            ? new OpenIdAccounts(authority, accounts, id)
            : null;

    public async Task<Login> SignIn(string permission, Action<string> open, string farewell, CancellationToken cancel)
    {
        using var port = new RedirectPort(farewell);
        using var line = Web.NewHandler();
        var client = new OidcClient(new()
        {
            Authority = authority,
            ClientId = clientId,
            Scope = $"openid {permission}",
            RedirectUri = port.Address,
            LoadProfile = false,
            HttpClientFactory = _ => new(line, disposeHandler: false) { MaxResponseContentBufferSize = Web.MostBytes },
        });
        try
        {
            var state = await client.PrepareLoginAsync(cancellationToken: cancel).ConfigureAwait(false);
            if (state.IsError || !ServiceSettings.IsSafe(state.StartUrl)) throw new RefusedException("There is no page to sign in on.");
            open(state.StartUrl);
            string answer = await port.Await(state.State, cancel).ConfigureAwait(false);
            var result = await client.ProcessResponseAsync(answer, state, cancellationToken: cancel).ConfigureAwait(false);
            if (result.IsError || !RememberedLogin.IsToken(result.AccessToken))
                throw new RefusedException($"Not signed in: {result.Error}");
            return new(result.AccessToken, result.TokenResponse?.Scope?.Split(' ') ?? [permission]);
        }
        catch (Exception e) when (e is InvalidOperationException or FormatException or System.Text.Json.JsonException)
        {
            throw new RefusedException("The sign-in service makes no sense.", e);       // the library's way to tell of a dead server
        }
    }

    public Task<WebAnswer> Ask(HttpMethod method, string path, Login login, string? deviceKey, CancellationToken cancel)
    {
        var request = new HttpRequestMessage(method, accounts + path) { Headers = { Authorization = new("Bearer", login.AccessToken) } };
        if (deviceKey != null) request.Headers.Add(Wire.DeviceKey, deviceKey);
        return Web.Send(request, cancel);
    }

    public string PictureAddress(string id) => $"{accounts}/{Uri.EscapeDataString(id)}/picture?type=large";

    public async Task<byte[]> Download(string address, int mostBytes, CancellationToken cancel) =>
        (await Web.Get(address, cancel, mostBytes).ConfigureAwait(false)).Body;

    /// <summary>A desktop has no such dialog.</summary>
    public Task<string[]?> Show(FriendsDialog dialog, CancellationToken cancel) => Task.FromResult<string[]?>(null);
}
