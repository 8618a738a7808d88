using System.Net;
using OpenIddict.Abstractions;
using static OpenIddict.Abstractions.OpenIddictConstants;

namespace Windlings.Server.SignIn;

/// <summary>The one page of the server. Its form sends the game's request back, with a name and a password.</summary>
static class SignInPage
{
    public const string Name = "name", Password = "password";

    /// <summary>What the game's request is made of.</summary>
    static readonly string[] Carried =
    [
        Parameters.ClientId, Parameters.ResponseType, Parameters.ResponseMode, Parameters.Scope, Parameters.RedirectUri, Parameters.State,
        Parameters.Nonce, Parameters.CodeChallenge, Parameters.CodeChallengeMethod,
    ];

    public static IResult Show(HttpResponse response, OpenIddictRequest request, string complaint = "")
    {
        response.Headers.CacheControl = "no-store";
        response.Headers.ContentSecurityPolicy = "default-src 'none'; img-src 'self'; style-src 'unsafe-inline'; frame-ancestors 'none'";

        var carried = Carried.Where(request.HasParameter)
            .Select(name => $"""<input type="hidden" name="{name}" value="{Safe((string?)request[name])}">""");
        return Results.Text($$"""
            <!doctype html>
            <html lang="en">
            <meta charset="utf-8">
            <meta name="viewport" content="width=device-width, initial-scale=1">
            <title>Sign in to Windlings</title>
            <link rel="icon" href="/1/picture">
            <style>
              body { margin: 0; min-height: 100vh; display: grid; place-items: center; font: 17px/1.4 system-ui, sans-serif;
                     color: #2c2545; background: linear-gradient(#bfe4f2, #e6f3d6); }
              form { display: grid; gap: 14px; width: min(300px, 75vw); padding: 32px; border-radius: 24px; background: #fffaf0;
                     box-shadow: 0 8px 24px #2c254530; }
              img, h1, p { margin: 0 auto; text-align: center; }
              img { border-radius: 50%; }
              h1 { font-size: 24px; }
              input, button { box-sizing: border-box; width: 100%; padding: 11px 14px; font: inherit; color: inherit;
                              border: 2px solid #d9cfbd; border-radius: 12px; }
              button { margin-top: 6px; font-weight: bold; border: 0; background: #ffc93f; cursor: pointer; }
              [role=alert] { color: #b3362b; }
            </style>
            <form method="post" action="{{SignInService.Authorize}}">
              <img src="/1/picture" alt="" width="88" height="88">
              <h1>Sign in to Windlings</h1>
              <p>A new name makes a new account. Keep your password well: nobody can tell it to you again.</p>
              <label>Name <input name="{{Name}}" value="{{Safe((string?)request[Name])}}" autocomplete="username" required autofocus
                maxlength="{{Accounts.LongestName}}"></label>
              <label>Password <input name="{{Password}}" type="password" autocomplete="current-password" required
                minlength="{{Accounts.ShortestPassword}}" maxlength="{{Accounts.LongestPassword}}"></label>
              {{(complaint == "" ? "" : $"<p role=\"alert\">{Safe(complaint)}</p>")}}
              <button>Sign in</button>
              {{string.Concat(carried)}}
            </form>
            </html>
            """, "text/html; charset=utf-8");
    }

    static string? Safe(string? text) => WebUtility.HtmlEncode(text);
}
