using System.Net;
using System.Text.RegularExpressions;

namespace Windlings.Hosting;

/// <summary>Does on the sign-in page what a player does in their browser.</summary>
public static partial class Browser
{
    /// <summary>Opens the address that the game has made, signs in, and follows the server back to the game's port.</summary>
    public static async Task SignIn(string address, string name, string password = "open sesame")
    {
        using var answer = await Submit(address, name, password);
        (await StockClient.Http.GetAsync(answer.Headers.Location ?? throw new InvalidOperationException("The page asks again."))).Dispose();
    }

    /// <summary>Fills the form in and sends it. The answer leads back to the game, or is the page again.</summary>
    public static async Task<HttpResponseMessage> Submit(string address, string name, string password)
    {
        string page = await StockClient.Http.GetStringAsync(address);
        var fields = Hidden().Matches(page).ToDictionary(field => Decoded(field.Groups[1]), field => Decoded(field.Groups[2]));
        using var form = new FormUrlEncodedContent([.. fields, new("name", name), new("password", password)]);
        return await StockClient.Http.PostAsync(address.Split('?')[0], form);
    }

    static string Decoded(Group text) => WebUtility.HtmlDecode(text.Value);

    [GeneratedRegex("""<input type="hidden" name="([^"]*)" value="([^"]*)">""")]
    private static partial Regex Hidden();
}
