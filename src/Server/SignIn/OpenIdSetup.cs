using System.Net;
using System.Security.Cryptography;
using Microsoft.IdentityModel.Tokens;
using static OpenIddict.Abstractions.OpenIddictConstants;
using static OpenIddict.Server.OpenIddictServerEvents;

namespace Windlings.Server.SignIn;

/// <summary>
/// OpenID Connect for one client, the game: a code with PKCE, sent back to a port on the player's own machine. OpenIddict runs
/// without a store, so the client is checked here.
/// </summary>
static class OpenIdSetup
{
    /// <summary>For so long the game remembers a login.</summary>
    static readonly TimeSpan LoginLasts = TimeSpan.FromDays(365);

    public static void Apply(OpenIddictServerBuilder server, ServerOptions options)
    {
        var folder = new ServerFolder(options.Data);
        string client = Frame.Settings.Read(folder).ClientId;

        server.EnableDegradedMode().AllowAuthorizationCodeFlow().RequireProofKeyForCodeExchange()
            .Configure(all => all.CodeChallengeMethods.Remove(CodeChallengeMethods.Plain))
            .SetAuthorizationEndpointUris(SignInService.Authorize).SetTokenEndpointUris("/connect/token")
            .SetUserInfoEndpointUris(Wire.Paths.Me)
            .RegisterScopes(Scopes.Profile, Wire.PublicProfile).SetAccessTokenLifetime(LoginLasts)
            .AddSigningKey(SigningKey(folder)).AddEncryptionKey(EncryptionKey(folder));
        if (options.Public != null) server.SetIssuer(options.Public);

        // The server listens on loopback only. Where others reach it, the proxy holds the certificate.
        server.UseAspNetCore().DisableTransportSecurityRequirement().EnableAuthorizationEndpointPassthrough()
            .EnableUserInfoEndpointPassthrough();

        Demand<ValidateAuthorizationRequestContext>(server, request => request.ClientId == client && IsLoopback(request.RedirectUri));
        Demand<ValidateTokenRequestContext>(server, request => request.ClientId == client);
    }

    static bool IsLoopback(string? address) => Uri.TryCreate(address, UriKind.Absolute, out var url)
        && url is { Scheme: "http", UserInfo: "" }
        && (url.Host == "localhost" || (IPAddress.TryParse(url.Host, out var host) && IPAddress.IsLoopback(host)));

    static void Demand<T>(OpenIddictServerBuilder server, Func<T, bool> holds) where T : BaseValidatingContext =>
        server.AddEventHandler<T>(handler => handler.UseInlineHandler(request =>
        {
            if (!holds(request)) request.Reject(Errors.InvalidRequest, "Only the game signs in here, and only on loopback.");
            return default;
        }));

    static ECDsaSecurityKey SigningKey(ServerFolder folder)
    {
        var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        key.ImportFromPem(File.ReadAllText(folder.Kept("sign-in.pem", key.ExportPkcs8PrivateKeyPem)));
        return new(key);
    }

    static SymmetricSecurityKey EncryptionKey(ServerFolder folder) =>
        new(Convert.FromHexString(File.ReadAllText(folder.Kept("sign-in.key", () => RandomNumberGenerator.GetHexString(64)))));
}
