using System.Security.Cryptography;
using System.Text.RegularExpressions;
using Microsoft.IdentityModel.Tokens;
using static OpenIddict.Abstractions.OpenIddictConstants;
using static OpenIddict.Server.OpenIddictServerEvents;

namespace Windlings.Server.SignIn;

/// <summary>
/// OpenID Connect for one client, the game: a code with PKCE, sent back to a port on the player's own machine. OpenIddict runs
/// without a store, so the client is checked here.
/// </summary>
static partial class OpenIdSetup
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

        Demand<ValidateAuthorizationRequestContext>(
            server, request => request.ClientId == client && request.Request?.ResponseType == ResponseTypes.Code
                && OwnMachine().IsMatch(request.RedirectUri ?? ""));
        Demand<ValidateTokenRequestContext>(server, request => request.ClientId == client);
        server.AddEventHandler<ValidateTokenRequestContext>(handler => handler.UseSingletonHandler<UsedCodes>());
    }

    /// <summary>
    /// Where the browser may take the code. It is the text that is checked: in an odd address <see cref="Uri"/> and browsers find
    /// different hosts.
    /// </summary>
    [GeneratedRegex(@"^http://(127\.0\.0\.1|\[::1\]|localhost):[0-9]{1,5}/[A-Za-z0-9/._~-]*\z")]
    private static partial Regex OwnMachine();

    static void Demand<T>(OpenIddictServerBuilder server, Func<T, bool> holds) where T : BaseValidatingContext =>
        server.AddEventHandler<T>(handler => handler.UseInlineHandler(request =>
        {
            if (!holds(request)) request.Reject(Errors.InvalidRequest, "Only the game signs in here, and only on loopback.");
            return default;
        }));

    static ECDsaSecurityKey SigningKey(ServerFolder folder) =>
        folder.Key("sign-in.pem", () => ECDsa.Create(ECCurve.NamedCurves.nistP256).ExportPkcs8PrivateKeyPem(), pem =>
        {
            var key = ECDsa.Create();
            key.ImportFromPem(pem);
            key.SignHash(new byte[32]);     // a public key can't
            return new ECDsaSecurityKey(key);
        });

    static SymmetricSecurityKey EncryptionKey(ServerFolder folder) => new(Convert.FromHexString(folder.Secret("sign-in.key")));
}
