using System.Security.Cryptography;
using System.Text;
using Windlings.Engine;

namespace Windlings.Game.Cloud;

/// <summary>
/// The names under which the game stores what only one server may know: device key, identity, login, linked account and notes. The first
/// server that a folder meets has the plain names, any other one a suffix. Without a server they are the last one's.
/// </summary>
public sealed class PerServer
{
    const string First = "FirstServer", Last = "LastServer";

    readonly string suffix = "";

    /// <param name="address">Where the server gives out identities.</param>
    public PerServer(Preferences preferences, string? address)
    {
        if (address != null)
        {
            string server = new Uri(address).GetComponents(UriComponents.SchemeAndServer, UriFormat.Unescaped);
            if (!preferences.HasKey(First)) preferences.SetString(First, server);
            preferences.SetString(Last, server);
        }
        string last = preferences.GetString(Last);
        if (last != preferences.GetString(First))
            suffix = "-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(last)), 0, 4);
    }

    public string this[string name] => name + suffix;
}
